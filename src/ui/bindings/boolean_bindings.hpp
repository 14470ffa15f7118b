// Bindings that make a yes or no of the model's value, by comparing it with references, and those that show the result on their
// own object.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "enums/UIBinding/BindingPropertyType.hpp"
#include "enums/UIBinding/CHECK_TYPE.hpp"
#include "enums/UIBinding/Space.hpp"
#include "ui/bindings.hpp"

namespace Dorrik::UIBinding {

class BooleanBinding : public SingleBinding {
public:
    using CHECK_TYPE = ::Dorrik::UIBinding::CHECK_TYPE;

    // Of the model's member. A StringType has a text as its reference.
    BindingPropertyType PropertyType = BindingPropertyType::BoolType;
    CHECK_TYPE CheckType = CHECK_TYPE::Boolean;
    bool Invert = false;  // what is shown, not what GetValue tells

    // The references. Where a model member is named or assigned for one, it follows that member.
    std::string ReferencePath, ReferenceMaxPath, ReferenceMinPath;
    std::shared_ptr<::Dorrik::UIBinding::Property<>> ReferenceRef, ReferenceMaxRef, ReferenceMinRef;
    double Reference = 0;                        // of the comparisons, and the bit that BitTrue tests
    double ReferenceMax = 0, ReferenceMin = 0;   // the value is Between them, and neither of them
    std::optional<std::string> StringReference;  // follows its member only when it isn't none
    std::vector<double> InReference;

    // What the check says now; false without a value.
    bool GetCurrentValue() const;
    virtual bool GetValue() { return GetCurrentValue(); }

    static void Members(auto& self, auto&& v) {
        SingleBinding::Members(self, v);
        v("PropertyType", self.PropertyType), v("CheckType", self.CheckType), v("Invert", self.Invert);
        v("ReferencePath", self.ReferencePath), v("ReferenceMaxPath", self.ReferenceMaxPath);
        v("ReferenceMinPath", self.ReferenceMinPath), v("Reference", self.Reference), v("ReferenceMax", self.ReferenceMax);
        v("ReferenceMin", self.ReferenceMin), v("StringReference", self.StringReference), v("InReference", self.InReference);
    }

protected:
    std::vector<FurtherValue> FurtherValues() override {
        return {{ReferencePath, ReferenceRef}, {ReferenceMaxPath, ReferenceMaxRef}, {ReferenceMinPath, ReferenceMinRef}};
    }
    void OnChange(bool forceChange) override;
    virtual void ApplyNewValue(bool val) = 0;  // show it
};

// Shows the result on its own object.
class ObjectStateBinding : public BooleanBinding {
public:
    void WhenValidated() override { BindingDirection = ::Dorrik::UIBinding::BindingDirection::ModelToViewOnly; }
};

// Shows or hides the object.
class ActiveBinding : public ObjectStateBinding {
protected:
    void ApplyNewValue(bool val) override { Owner().SetActive(val); }
};

class ActivePositionBinding : public ObjectStateBinding {
public:
    platform::Vec3 ActivePosition, DeactivePosition;
    ::Dorrik::UIBinding::Space Space = ::Dorrik::UIBinding::Space::Self;

    static void Members(auto& self, auto&& v) {
        BooleanBinding::Members(self, v);
        v("ActivePosition", self.ActivePosition), v("DeactivePosition", self.DeactivePosition), v("Space", self.Space);
    }

protected:
    void ApplyNewValue(bool val) override;
};

class ActiveScaleBinding : public ObjectStateBinding {
public:
    platform::Vec3 ActiveScale{1, 1, 1}, InactiveScale{1, 1, 1};

    static void Members(auto& self, auto&& v) {
        BooleanBinding::Members(self, v), v("ActiveScale", self.ActiveScale), v("InactiveScale", self.InactiveScale);
    }

protected:
    void ApplyNewValue(bool val) override { Owner().Transform().SetLocalScale(val ? ActiveScale : InactiveScale); }
};

}  // namespace Dorrik::UIBinding
