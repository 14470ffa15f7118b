// Bindings that make a text of the model's values. Their formats have holes for the values, "{0}", and between dollar signs the
// keys of translated texts: "$level$ {0}", or with the value in the key "$item_{0}$". "$$" is a single dollar sign.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "enums/UIBinding/BindingPropertyType.hpp"
#include "enums/UIBinding/Modifier.hpp"
#include "ui/bindings.hpp"

namespace Dorrik::UIBinding {

using TextCallback = std::function<std::string(const std::string&)>;

// A format whose keys are translated once, when it is first filled; but with each value where a key has a hole.
class LocalizedFormat {
public:
    std::string Fill(const std::string& format, std::span<const platform::Value> values);

private:
    bool _formatTextProcessed = false;
    std::optional<std::string> _localizedFormat;
};

class TextBinding : public SingleBinding {
public:
    // For all texts; the game sets them at its start.
    static inline TextCallback I18NModifier;    // from a key to its text
    static inline TextCallback CustomModifier;  // of every TextBinding whose modifier is Custom

    BindingPropertyType PropertyType = BindingPropertyType::StringType;  // of the model's member
    std::string Format = "{0}";
    ::Dorrik::UIBinding::Modifier Modifier = ::Dorrik::UIBinding::Modifier::None;

    virtual std::string GetValue() = 0;

    // With every key replaced by its text, or by itself without a callback. A dollar sign without another one after it ends the
    // text.
    static std::string LocalizeFormat(std::string_view text, const TextCallback& I18N);
    static std::string ModifierText(::Dorrik::UIBinding::Modifier modifier, std::string value,
                                    const TextCallback& customModifier);

    static void Members(auto& self, auto&& v) {
        SingleBinding::Members(self, v);
        v("PropertyType", self.PropertyType), v("Format", self.Format), v("Modifier", self.Modifier);
    }

protected:
    void OnChange(bool forceChange) override;
    virtual void ApplyNewValue(const std::string& newValue) = 0;

private:
    LocalizedFormat _format;
};

// One hole for each path.
class MultiTextBinding : public MultiBinding {
public:
    std::string Format;
    ::Dorrik::UIBinding::Modifier Modifier = ::Dorrik::UIBinding::Modifier::None;
    TextCallback CustomModifier;

    static void Members(auto& self, auto&& v) {
        MultiBinding::Members(self, v), v("Format", self.Format), v("Modifier", self.Modifier);
    }

protected:
    void OnChange(bool forceChange) override;
    virtual void ApplyNewValue(const std::string& newValue) = 0;

private:
    LocalizedFormat _format;
};

// Shows a translated text that no value belongs to, once it is created.
class LocalizeBinding : public platform::Component {
public:
    TextCallback CustomModifier;
    std::string Format;
    ::Dorrik::UIBinding::Modifier Modifier = ::Dorrik::UIBinding::Modifier::None;

    void WhenCreated() override;
    virtual void ApplyValue(const std::string& newValue) = 0;

    static void Members(auto& self, auto&& v) { v("Format", self.Format), v("Modifier", self.Modifier); }
};

}  // namespace Dorrik::UIBinding
