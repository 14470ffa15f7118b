/*
 * Ties bindings to the observable properties of a model. Connect looks up the properties by path,
 * Binding subscribes to their changes and UnBinding ends that. SetValue writes to the model with
 * ignoreChanges set, so the change coming back is not shown unless it is forced.
 */
#include "ui/bindings.hpp"

#include "platform/basics/flag_scope.hpp"

namespace Dorrik::UIBinding {

bool SingleBinding::Connect(const ModelMembers& model) {
    if (Property) return false;
    Property = model.FindProperty(Path);
    if (!Property) return false;
    // These are optional: a path that isn't found leaves null, which Follow skips, and the binding
    // still connects. An empty path keeps what was assigned.
    for (const FurtherValue& value : FurtherValues())
        if (!value.Path.empty()) value.Property = model.FindProperty(value.Path);
    return true;
}

void SingleBinding::Binding() {
    Follow(Property, {this, &SingleBinding::OnChange});
    for (const FurtherValue& value : FurtherValues()) Follow(value.Property, {this, &SingleBinding::OnChange});
}

void SingleBinding::UnBinding() {
    Unfollow(Property, {this, &SingleBinding::OnChange});
    // Connect refuses while a property is set, so it is let go here to allow the next one.
    Property = nullptr;
    for (const FurtherValue& value : FurtherValues()) Unfollow(value.Property, {this, &SingleBinding::OnChange});
}

void SingleBinding::SetValue(const platform::Value& value) {
    const platform::FlagScope ignoring(ignoreChanges);
    if (const auto property = Property) property->SetValue(value);  // a handler may end this binding
}

bool MultiBinding::Connect(const ModelMembers& model) {
    if (_bound || Paths.empty()) return false;
    // Collected aside, so a failure changes nothing: with two of three paths found, Properties
    // stays as it was.
    std::vector<std::shared_ptr<Property<>>> found;
    for (const std::string& path : Paths)
        if (auto property = model.FindProperty(path)) found.push_back(std::move(property));
    if (found.size() != Paths.size()) return false;
    Properties = std::move(found);
    return true;
}

void MultiBinding::Binding() {
    ReadValues();
    if (Properties.size() != Paths.size()) return;
    for (const auto& property : Properties) Follow(property, {this, &MultiBinding::Changed});
    _bound = true;
}

void MultiBinding::UnBinding() {
    for (const auto& property : Properties) Unfollow(property, {this, &MultiBinding::Changed});
    _bound = false;
}

void MultiBinding::Changed(bool forceChange) {
    // _vals must be current before OnChange, which may read it.
    ReadValues();
    OnChange(forceChange);
}

void MultiBinding::ReadValues() {
    _vals.resize(Paths.size());
    for (std::size_t i = 0; i < _vals.size(); ++i)
        if (const auto* property = GetProperty(static_cast<std::int32_t>(i))) _vals[i] = property->GetValue<platform::Value>();
}

Property<>* MultiBinding::GetProperty(std::int32_t index) const {
    // The sign is tested before the cast, which would make a huge number of -1. With two
    // properties, 0 and 1 are valid.
    return index >= 0 && static_cast<std::size_t>(index) < Properties.size() ? Properties[index].get() : nullptr;
}

void MultiBinding::SetValue(std::int32_t index, const platform::Value& value) {
    const platform::FlagScope ignoring(ignoreChanges);
    if (index < 0 || static_cast<std::size_t>(index) >= Properties.size()) return;
    const auto property = Properties[index];
    property->SetValue(value);
}

}  // namespace Dorrik::UIBinding
