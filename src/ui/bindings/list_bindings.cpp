/*
 * Turns the events of an observable list into things on screen. One binding makes a copy of a
 * template for each item and hands its view to the item; the other fills the options of a
 * dropdown. The copies are found again by their index among the children, so that order must match
 * the list.
 */
#include "ui/bindings/list_bindings.hpp"

#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"
#include "ui/bindings/image_bindings.hpp"

namespace Dorrik::UIBinding::Widgets {

void UiItemCollectionBinding::OnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) {
    // Loaded with the first item and kept for the next ones; a failed load is tried again with the
    // next item.
    if (!_template && !TemplatePath.empty() && TemplateLoader) _template = TemplateLoader(TemplatePath).get();
    if (!_template) return platform::Console::Error("Template is Null");
    platform::SceneObject& view = platform::World::Current().Instantiate(*_template, &Owner());
    view.Transform().SetLocalScale(LocalScale);
    view.Transform().SetLocalPosition({50000, 50000, 0});
    // A new copy has to move to the item's position, because OnItemRemove picks the child by that
    // index.
    view.SetSiblingIndex(position);
    item->Binding(view.Get<class ModelView>());
    view.Name = _template->Name + '_' + std::to_string(position);
}

void UiItemCollectionBinding::OnItemRemove(std::int32_t position) {
    const auto views = Owner().Children();
    if (position < 0 || position >= std::ssize(views)) return;
    platform::World::Current().DestroyNow(*views[static_cast<std::size_t>(position)]);
}

// Relies on DestroyNow taking the child out of the parent at once; with a delayed removal the loop
// would never end.
void UiItemCollectionBinding::OnItemsClear() {
    while (!Owner().Children().empty()) platform::World::Current().DestroyNow(*Owner().Children().front());
}

void UiDropdownValuesBinding::OnItemInsert(std::int32_t, const std::shared_ptr<ItemContext>& item) {
    const auto option = std::dynamic_pointer_cast<DropDataItem>(item);
    if (option && Dropdown && UiImageBinding::SpriteLoader)
        Dropdown->Options.push_back({option->Text, UiImageBinding::SpriteLoader(option->Icon)});
}

void UiDropdownValuesBinding::OnItemRemove(std::int32_t position) {
    if (Dropdown && position >= 0 && position < std::ssize(Dropdown->Options))
        Dropdown->Options.erase(Dropdown->Options.begin() + position);
}

void UiDropdownValuesBinding::OnItemsClear() {
    if (Dropdown) Dropdown->Options.clear();
}

static const platform::RegisterComponents<UiItemCollectionBinding, UiDropdownValuesBinding> registered;

}  // namespace Dorrik::UIBinding::Widgets
