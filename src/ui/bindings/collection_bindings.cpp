/*
 * Ties a binding to an observable list. Connect looks the list up, OnBinding subscribes and then
 * replays the items already there, and OnUnBinding takes both back. Collection is the shared
 * state: while it is set, another Connect is refused.
 */
#include "ui/bindings/collection_bindings.hpp"

#include <utility>

namespace Dorrik::UIBinding {

bool CollectionBinding::Connect(const ModelMembers& model) {
    if (Collection) return false;
    Collection = model.FindCollection(Path);
    return Collection != nullptr;
}

void CollectionBinding::OnBinding() {
    if (!Collection) return;
    const auto list = Collection;  // an item that comes may end this binding
    list->OnItemInsert.Add({this, &CollectionBinding::OnItemInsert});
    list->OnItemRemove.Add({this, &CollectionBinding::OnItemRemove});
    list->OnItemsClear.Add({this, &CollectionBinding::OnItemsClear});
    // Collection and the count are read anew on each round, because a handler may unbind this
    // object or change the list.
    for (std::int32_t position = 0; Collection == list && position < list->ItemsCount(); ++position)
        OnItemInsert(position, list->GetBaseItem(position));
}

void CollectionBinding::OnUnBinding() {
    // Emptied first, so a second call returns at once and a replay still running in OnBinding
    // stops.
    const auto list = std::exchange(Collection, nullptr);
    if (!list) return;
    // It may have been bound twice.
    while (list->OnItemInsert.Remove({this, &CollectionBinding::OnItemInsert})) {}
    while (list->OnItemRemove.Remove({this, &CollectionBinding::OnItemRemove})) {}
    while (list->OnItemsClear.Remove({this, &CollectionBinding::OnItemsClear})) {}
    OnItemsClear();
}

}  // namespace Dorrik::UIBinding
