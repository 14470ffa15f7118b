/*
 * Passes a view to the model it shows and takes it back. A cell hands its view on to its item,
 * which stores it and calls OnBinding; unbinding empties the stored handle and ends the view's
 * bindings through UnbindModel.
 */
#include "ui/contexts.hpp"

#include <utility>

#include "ui/model_view.hpp"

namespace Dorrik::UIBinding {

ModelView* ComponentContext::ModelView() const { return _modelView.Get(); }
void ComponentContext::Binding(class ModelView* modelView) { _modelView = modelView; }
void ComponentContext::Unbinding() {
    if (const auto view = std::exchange(_modelView, nullptr)) UnbindModel(*view);
}

ModelView* ItemContext::ModelView() const { return _modelView.Get(); }

void ItemContext::Binding(class ModelView* modelView) {
    _modelView = modelView;
    OnBinding();
}

void ItemContext::Unbinding() {
    // The handle is emptied first, so OnUnBinding already finds ModelView() null.
    if (const auto view = std::exchange(_modelView, nullptr)) UnbindModel(*view);
    OnUnBinding();
}

bool ItemContext::ClickItem() {
    const auto self = std::static_pointer_cast<ItemContext>(shared_from_this());  // a handler may take it off its list
    if (!PreClickCheck()) return false;
    OnItemClick(self);
    Click();
    return true;
}

void LoopItemDataContext::Binding(ModelView* modelView, std::shared_ptr<class ItemContext> itemContext) {
    if (!itemContext) throw platform::ArgumentNullError("itemContext");
    if (modelView) UnbindModel(*modelView);  // from an item that the cell showed until now
    _itemContext = std::move(itemContext);
    _modelView = modelView;
    _itemContext->Binding(modelView);
}

void LoopItemDataContext::UnBinding() {
    if (!_itemContext || !_itemContext->ModelView()) return;
    const auto item = std::exchange(_itemContext, nullptr);
    // Say one cell shows an item and then a second cell binds the same item, which now holds the
    // second cell's view. The first cell ends its own view's bindings and leaves the item bound.
    if (item->ModelView() != _modelView.Get()) {  // another cell shows it now
        if (_modelView) UnbindModel(*_modelView);
        return;
    }
    item->Unbinding();
    item->OnItemClick.Clear();
}

}  // namespace Dorrik::UIBinding
