/*
 * Collects the bindings of a view and connects them with a model or ends their connections.
 * BindModel gathers them afresh: the object tree is walked, each binding registers with its
 * nearest view, then Connect and OnBinding run on those in this view's list. UnbindModel goes by
 * the list as last gathered.
 */
#include "ui/model_view.hpp"

#include <algorithm>

#include "platform/basics/console.hpp"
#include "platform/scene/component_registry.hpp"

namespace Dorrik::UIBinding {

namespace {

void Register(ModelView& view, BaseBinding& binding) {
    // The view may hold the binding already: FindBindings empties its own view's list, but not
    // those of views below it.
    if (std::ranges::find(view.Bindings, &binding) == view.Bindings.end()) view.Bindings.emplace_back(&binding);
}

void FindModelViews(const platform::SceneObject& object) {
    for (const auto& component : object.Components())
        if (auto* binding = platform::CastTo<BaseBinding>(component.get())) binding->FindModelView();
    for (const auto& child : object.Children()) FindModelViews(*child);
}

}  // namespace

void BaseBinding::FindModelView() {
    ModelView = Owner().GetHereOrAbove<class ModelView>();
    if (!ModelView) return platform::Console::Error("ModelView 没有找到");
    if (auto* item = platform::CastTo<ItemModelView>(ModelView.Get()); item && item->GenAppointItemModelView)
        Register(*item->GenAppointItemModelView, *this);
    Register(*ModelView, *this);
}

void ModelView::FindModel() {
    Model = Owner().Get<ComponentContext>();
    if (Model) ModelClassFullName = Model->Type().Name;
}

void ModelView::FindBindings() {
    Bindings.clear();
    FindModelViews(Owner());
}

void BindModel(const ModelMembers& model, ModelView* view) {
    if (!view) return platform::Console::Error(model.ModelType() + " has no model view to bind.");
    view->FindBindings();
    const auto bindings = view->Bindings;  // a list that fills itself brings new ones
    // Handles are tested in the loop since an earlier binding's handler may have destroyed a later
    // one. Where Connect returns false, OnBinding is left out.
    for (const auto& binding : bindings)
        if (binding && binding->Connect(model)) binding->OnBinding();
}

void UnbindModel(ModelView& view) {
    const auto bindings = view.Bindings;
    for (const auto& binding : bindings)
        if (binding) binding->OnUnBinding();
}

static const platform::RegisterComponents<ModelView, RootModelView, ItemModelView> registered;

}  // namespace Dorrik::UIBinding
