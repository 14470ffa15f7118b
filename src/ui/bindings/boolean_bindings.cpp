/*
 * Makes a yes or no of a model value and shows it. Each change first brings the references up to
 * date, then GetCurrentValue does the check, and Invert is applied last, on the way to the
 * element.
 */
#include "ui/bindings/boolean_bindings.hpp"

#include <algorithm>
#include <cmath>

#include "platform/basics/approximately.hpp"
#include "platform/basics/text.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding {

namespace {

void Take(const std::shared_ptr<Property<>>& source, double& reference) {
    if (!source) return;
    const double value = source->GetValue<double>();
    // Tiny differences leave the reference alone, and so does NaN, for which the comparison is
    // false.
    if (std::abs(value - reference) > platform::SmallestFloat()) reference = value;
}

}  // namespace

void BooleanBinding::OnChange(bool forceChange) {
    Take(ReferenceMinRef, ReferenceMin);
    Take(ReferenceMaxRef, ReferenceMax);
    if (PropertyType != BindingPropertyType::StringType) Take(ReferenceRef, Reference);
    else if (ReferenceRef && StringReference) StringReference = ReferenceRef->GetValue<std::optional<std::string>>();
    // With Invert set, a check that says true is shown as false, while GetCurrentValue still says
    // true.
    PropertyBinding::ApplyNewValue(*this, GetCurrentValue(), forceChange, [this](bool value) { ApplyNewValue(value != Invert); });
}

bool BooleanBinding::GetCurrentValue() const {
    if (!Property) return false;
    const auto number = [this] { return Property->GetValue<double>(); };
    const auto text = [this] { return Property->GetValue<std::optional<std::string>>(); };
    switch (CheckType) {
        using enum CHECK_TYPE;
        case Boolean: return Property->GetValue<bool>();
        case EqualToReference: return std::abs(number() - Reference) < platform::SmallestFloat();
        case GreaterThanReference: return number() > Reference;
        case LessThanReference: return number() < Reference;
        // With 1 and 5 as limits, 2 passes, but 1 and 5 don't.
        case Between: return ReferenceMin < number() && number() < ReferenceMax;
        // No text equals only a missing reference, not an empty one; IsEmpty treats both alike.
        case EqualToString: return text() == StringReference;
        case IsEmpty: return text().value_or("").empty();
        case IsEven: return Property->GetValue<std::int32_t>() % 2 == 0;
        case BitTrue: {
            // The bit number wraps at 32, so a Reference of 33 tests bit 1: for the value 6 that
            // is 6 & 2, which is 2, hence true.
            const auto bit = static_cast<std::uint32_t>(platform::SaturatedInt32(Reference)) % 32;
            return (platform::SaturatedInt32(number()) & (std::int32_t(1) << bit)) > 0;  // never so for the sign
        }
        case In: return std::ranges::any_of(InReference, [value = number()](double each) { return detail::IsSame(each, value); });
    }
    return false;
}

void ActivePositionBinding::ApplyNewValue(bool val) {
    const platform::Vec3 position = val ? ActivePosition : DeactivePosition;
    // Self places the object relative to its parent, anything else in the world.
    if (Space == ::Dorrik::UIBinding::Space::Self) Owner().Transform().SetLocalPosition(position);
    else Owner().Transform().SetPosition(position);
}

static const platform::RegisterComponents<ActiveBinding, ActivePositionBinding, ActiveScaleBinding> registered;

}  // namespace Dorrik::UIBinding
