// Bindings that change how a widget looks: between two states by a yes or no, among several by an index, or in one respect by a
// number or a colour.
#pragma once

#include <string>
#include <vector>

#include "ui/bindings/boolean_bindings.hpp"
#include "ui/bindings/text_bindings.hpp"
#include "ui/bindings/value_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

// Fades a whole canvas group between two alphas. They are written as given, without the limit to 0
// and 1 that UiCanvasGroupAlphaBinding applies.
class UiActiveAlphaBinding : public ShowOn<BooleanBinding, HasCanvasGroup> {
public:
    float ActiveAlpha = 1, DeactiveAlpha = 0;

    // Hands the base's fields and then its own to the visitor, each with its name. A new field has
    // to be added here or the visitor won't reach it. Since self is deduced, one body serves const
    // and mutable objects.
    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v), v("ActiveAlpha", self.ActiveAlpha), v("DeactiveAlpha", self.DeactiveAlpha);
    }

protected:
    void ApplyNewValue(bool val) override {
        if (IsThere(CanvasGroup, "CanvasGroup Is Null")) CanvasGroup->Alpha = val ? ActiveAlpha : DeactiveAlpha;
    }
};

// Moves the object itself between two anchored positions, so it needs no widget beside its own
// transform.
class UiActiveAnchorPositionBinding : public ShowOn<BooleanBinding> {
public:
    platform::Vec2 ActivePosition, DeactivePosition;

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v), v("ActivePosition", self.ActivePosition), v("DeactivePosition", self.DeactivePosition);
    }

protected:
    void ApplyNewValue(bool val) override {
        // Null if the transform isn't a UiRectangle, and then the object stays where it is.
        auto* rectangle = dynamic_cast<platform::UiRectangle*>(&Owner().Transform());
        if (rectangle) rectangle->SetAnchoredPosition(val ? ActivePosition : DeactivePosition);
    }
};

class UiActiveColorBinding : public ShowOn<BooleanBinding, HasGraphic> {
public:
    // With both left white, either value turns the graphic white, so at least one has to be set
    // for a visible difference.
    platform::Color ActiveColor = platform::Color::White(), DeactiveColor = platform::Color::White();

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v), v("ActiveColor", self.ActiveColor), v("DeactiveColor", self.DeactiveColor);
    }

protected:
    void ApplyNewValue(bool val) override {
        if (IsThere(Graphic, "Graphic Is Null")) Graphic->SetColor(val ? ActiveColor : DeactiveColor);
    }
};

// Changes only the alpha of a graphic. Red, green and blue stay what they were when the binding was created, or first applied.
template <class Base>
class GraphicAlphaBinding : public ShowOn<Base, HasGraphic> {
public:
    void WhenCreated() override { Remember(); }

protected:
    // Graphic must be set, since it is used here without a check; the derived classes test it
    // before they call. Out of range alphas are limited, so 1.5 is shown as 1.
    void SetAlpha(float alpha) {
        // Does nothing if WhenCreated came first. For a value that arrives earlier it fetches the
        // colour, without which red, green and blue would be those of a default Color.
        Remember();
        _color.a = std::clamp(alpha, 0.0f, 1.0f);
        // The base depends on the template parameter, so without this-> the compiler wouldn't look
        // for Graphic there.
        this->Graphic->SetColor(_color);
    }

private:
    // Reads the colour on the first call only. If other code recolours the graphic afterwards, the
    // next SetAlpha puts the remembered red, green and blue back.
    void Remember() {
        if (!_inited && this->Graphic) _color = this->Graphic->Color();
        _inited = true;
    }

    // What SetAlpha writes: the remembered red, green and blue with the latest alpha.
    platform::Color _color;
    bool _inited = false;
};

// Fades one graphic between two alphas. Both pass through SetAlpha and so are limited, unlike
// those of UiActiveAlphaBinding.
class UiActiveGraphicAlphaBinding : public GraphicAlphaBinding<BooleanBinding> {
public:
    float ActiveAlpha = 1, DeactiveAlpha = 0;

    static void Members(auto& self, auto&& v) {
        // GraphicAlphaBinding has no Members of its own, so this call reaches the one inherited
        // from ShowOn.
        GraphicAlphaBinding::Members(self, v), v("ActiveAlpha", self.ActiveAlpha), v("DeactiveAlpha", self.DeactiveAlpha);
    }

protected:
    void ApplyNewValue(bool val) override {
        if (IsThere(Graphic, "Graphic Is Null")) SetAlpha(val ? ActiveAlpha : DeactiveAlpha);
    }
};

class UiGraphicAlphaBinding : public GraphicAlphaBinding<NumericBinding> {
protected:
    void ApplyNewValue(double val) override {
        // The test keeps to what SetAlpha requires; without a graphic the value is dropped.
        if (Graphic) SetAlpha(static_cast<float>(val));
    }
};

// Both texts may have keys between dollar signs. They are translated once.
class UiActiveTextBinding : public ShowOn<BooleanBinding, HasLabel> {
public:
    std::string ActiveText, DeactiveText;

    // Done on creation, so that a later change of the value only has to pick a finished text.
    void WhenCreated() override { Localize(); }

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v), v("ActiveText", self.ActiveText), v("DeactiveText", self.DeactiveText);
    }

protected:
    void ApplyNewValue(bool val) override;

private:
    void Localize();

    // Empty until Localize fills them. Once filled they are kept, so assigning another ActiveText
    // or DeactiveText afterwards doesn't change what is shown.
    std::string _localizedActiveText, _localizedDeactiveText;
};

// One value sets both the colour and whether the button reacts. The two handles are tested
// separately, so the binding also works with only one of them.
class UiButtonColorInteractableBinding : public ShowOn<BooleanBinding, HasGraphic, HasButton> {
public:
    platform::Color ActiveColor = platform::Color::White(), DeactiveColor = platform::Color::White();

    static void Members(auto& self, auto&& v) {
        ShowOn::Members(self, v), v("ActiveColor", self.ActiveColor), v("DeactiveColor", self.DeactiveColor);
    }

protected:
    void ApplyNewValue(bool val) override {
        if (Graphic) Graphic->SetColor(val ? ActiveColor : DeactiveColor);
        if (Button) Button->SetInteractable(val);
    }
};

class UiInteractableBinding : public ShowOn<BooleanBinding, HasSelectable> {
protected:
    void ApplyNewValue(bool val) override {
        if (IsThere(Selectable, "Selectable Is Null")) Selectable->SetInteractable(val);
    }
};

// The object and what is below it stay active.
class UiVisibleBinding : public ShowOn<BooleanBinding, HasGraphic> {
protected:
    void ApplyNewValue(bool val) override {
        if (IsThere(Graphic, "Graphic Is Null")) Graphic->SetEnabled(val);
    }
};

class UiCanvasGroupAlphaBinding : public ShowOn<NumericBinding, HasCanvasGroup> {
protected:
    void ApplyNewValue(double val) override {
        // Converted before limiting, because std::clamp wants its three arguments to be of one
        // type. A value of 2.5 becomes 1, and -0.2 becomes 0.
        if (CanvasGroup) CanvasGroup->Alpha = std::clamp(static_cast<float>(val), 0.0f, 1.0f);
    }
};

// Writes the model's colour with its alpha. Together with a GraphicAlphaBinding on the same
// graphic the last write wins, as that one sets all four channels too.
class UiColorBinding : public ShowOn<ColorBinding, HasGraphic> {
protected:
    void ApplyNewValue(platform::Color value) override {
        if (IsThere(Graphic, "Graphic Is Null")) Graphic->SetColor(value);
    }
};

class UiIndexActiveColorBinding : public ShowOn<IndexActiveBinding, HasGraphic> {
public:
    std::vector<platform::Color> Colors;

    static void Members(auto& self, auto&& v) { ShowOn::Members(self, v), v("Colors", self.Colors); }

protected:
    void ApplyNewValue(std::int32_t index) override {
        // Pick can return null, and then the graphic keeps the colour it has.
        if (const auto* color = Pick(Colors, index); color && Graphic) Graphic->SetColor(*color);
    }
};

// The texts may have keys between dollar signs.
class UiIndexActiveTextBinding : public ShowOn<IndexActiveBinding, HasLabel> {
public:
    std::vector<std::string> Texts;

    static void Members(auto& self, auto&& v) { ShowOn::Members(self, v), v("Texts", self.Texts); }

protected:
    void ApplyNewValue(std::int32_t index) override {
        // Translated anew on each change rather than kept as in UiActiveTextBinding, so an entry
        // replaced in Texts counts from the next change on.
        if (const auto* text = Pick(Texts, index); text && Label)
            Label->SetText(TextBinding::LocalizeFormat(*text, TextBinding::I18NModifier));
    }
};

}  // namespace Dorrik::UIBinding::Widgets
