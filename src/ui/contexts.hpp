// The models behind what is on the screen: a component for a whole page, a plain shared object for one entry of a list.
#pragma once

#include <cstdint>
#include <memory>

#include "platform/basics/delegate.hpp"
#include "platform/basics/object.hpp"
#include "platform/scene/scene.hpp"

namespace Dorrik::UIBinding {

class ModelView;

class IContext {
public:
    virtual ~IContext() = default;
    // The region of the screen that shows the model; null while there is none.
    virtual class ModelView* ModelView() const = 0;
    virtual void Binding(class ModelView* modelView) = 0;
};

class ComponentContext : public platform::Component, public IContext {
public:
    class ModelView* ModelView() const final;
    void Binding(class ModelView* modelView) override;
    virtual void Unbinding();  // also ends what BindModel connected

protected:
    ComponentContext() = default;

private:
    platform::Handle<class ModelView> _modelView;
};

// One entry of a list. It is made with std::make_shared.
class ItemContext : public platform::Object, public IContext {
public:
    platform::Event<const std::shared_ptr<ItemContext>&> OnItemClick;
    std::int32_t PositionIndex = 0;  // where it was last inserted into a list

    class ModelView* ModelView() const final;
    void Binding(class ModelView* modelView) override;
    // Also ends what OnBinding connected with BindModel, so that the view is free for another item.
    virtual void Unbinding();

    // The player clicked what shows it. False when the item doesn't take the click.
    bool ClickItem();

    virtual void OnPreSetup() {}  // each time UIBindingHelper hands it out to be filled
    virtual void PageUpdate(float /*deltaTime*/) {}
    virtual void PageUpdatePerSec() {}

protected:
    ItemContext() = default;
    virtual bool PreClickCheck() { return true; }
    virtual void Click() {}  // after the handlers of OnItemClick
    virtual void OnBinding() {}
    virtual void OnUnBinding() {}

private:
    platform::Handle<class ModelView> _modelView;
};

// A cell of a list that is used again for other items while the player scrolls.
class LoopItemDataContext : public platform::Object {
public:
    std::int32_t PositionIndex = 0;  // of the cell

    // What the cell shows. Another item may take its place without an UnBinding.
    const std::shared_ptr<class ItemContext>& ItemContext() const { return _itemContext; }
    virtual void Binding(ModelView* modelView, std::shared_ptr<class ItemContext> itemContext);
    // Also takes every handler off the item's OnItemClick, unless another cell shows the item by now. Nothing happens when the view
    // that shows the item is gone.
    virtual void UnBinding();

protected:
    LoopItemDataContext() = default;

private:
    std::shared_ptr<class ItemContext> _itemContext;
    platform::Handle<ModelView> _modelView;
};

}  // namespace Dorrik::UIBinding
