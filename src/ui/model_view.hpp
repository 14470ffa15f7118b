// The regions of a page or of a list's item: each has a model behind it, and the bindings that connect the two.
//
// A binding belongs to the nearest model view above it. BindModel connects all bindings of a view with a model.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/scene/scene.hpp"
#include "ui/contexts.hpp"
#include "ui/model_members.hpp"

namespace Dorrik::UIBinding {

class ModelView;

// Connects one element of the screen with members of a model.
class BaseBinding : public platform::Component {
public:
    platform::Handle<::Dorrik::UIBinding::ModelView> ModelView;

    // Whether model values reach the element always on the main thread, wherever they were set.
    bool NeedDispatchToMainThread() const { return needDispatchToMainThread; }

    // Takes from the model what the binding's paths name. False when that is missing, or when the binding is bound already.
    virtual bool Connect(const ModelMembers& model) = 0;
    virtual void OnBinding() = 0;
    virtual void OnUnBinding() = 0;
    // A binding that overrides this calls it too.
    void WhenDestroyed() override { OnUnBinding(); }

    // Registers with the nearest model view.
    void FindModelView();

    static void Members(auto& self, auto&& v) {
        v("needDispatchToMainThread", self.needDispatchToMainThread), v("ModelView", self.ModelView, platform::JsonIgnored{});
    }

protected:
    void SetNeedDispatchToMainThread(bool needed) { needDispatchToMainThread = needed; }

    bool needDispatchToMainThread = false;
};

class ModelView : public platform::Component {
public:
    platform::Handle<ComponentContext> Model;
    std::vector<platform::Handle<BaseBinding>> Bindings;
    std::string ModelClassFullName;

    // The context on the same object, and its class. Without one the class name stays.
    virtual void FindModel();
    // Registers all bindings here and below, each with the view nearest to it.
    void FindBindings();

    static void Members(auto& self, auto&& v) {
        v("ModelClassFullName", self.ModelClassFullName);
        v("Model", self.Model, platform::JsonIgnored{}), v("Bindings", self.Bindings, platform::JsonIgnored{});
    }
};

class RootModelView : public ModelView {};

class ItemModelView : public ModelView {
public:
    platform::Handle<ItemModelView> GenAppointItemModelView;  // also registers every binding that registers with this one

    static void Members(auto& self, auto&& v) {
        ModelView::Members(self, v), v("GenAppointItemModelView", self.GenAppointItemModelView);
    }
};

// Connects the view's bindings with the members that their paths name, but for those that are bound already. A page calls it when
// it is created, an item each time it gets a view:
//
//     void OnCreate() override { BindModel(*this, Owner().Get<UIBinding::ModelView>()); }
//     void OnBinding() override { BindModel(*this, ModelView()); }
//
// Without a view there is an error on the console.
void BindModel(const ModelMembers& model, ModelView* view);
template <class T>
void BindModel(T& model, ModelView* view) {
    BindModel(ModelMembers(model), view);
}

// Ends the connections of all its bindings, so that the view can show another model.
void UnbindModel(ModelView& view);

}  // namespace Dorrik::UIBinding
