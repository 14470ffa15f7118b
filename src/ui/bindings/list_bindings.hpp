// Bindings that show the items of an observable list.
#pragma once

#include "ui/bindings/collection_bindings.hpp"
#include "ui/bindings/widget_binding.hpp"

namespace Dorrik::UIBinding::Widgets {

// Gives each item a copy of the template, as a child of the binding's object. All children of that object count as such copies.
// What places them is up to the object: they come into being far outside of the screen.
class UiItemCollectionBinding : public ItemCollectionBinding {
protected:
    void OnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) override;
    void OnItemRemove(std::int32_t position) override;
    void OnItemsClear() override;
};

// Makes options of items that are DropDataItems. New ones always come at the end.
class UiDropdownValuesBinding : public On<DropValuesCollectionBinding, HasDropdown> {
protected:
    void OnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) override;
    void OnItemRemove(std::int32_t position) override;
    void OnItemsClear() override;
};

}  // namespace Dorrik::UIBinding::Widgets
