// The bases of bindings that show one element for each item of an observable list.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/basics/type_name.hpp"
#include "ui/collection.hpp"
#include "ui/model_view.hpp"

namespace Dorrik::UIBinding {

class CollectionBinding : public BaseBinding {
public:
    std::shared_ptr<::Dorrik::UIBinding::Collection<>> Collection;  // assigned only while the binding isn't bound
    std::string Path;                                               // the model's member

    bool Connect(const ModelMembers& model) override;
    // Follows the list, after an OnItemInsert for each item that is there already.
    void OnBinding() override;
    // Ends with OnItemsClear.
    void OnUnBinding() override;

    static void Members(auto& self, auto&& v) { BaseBinding::Members(self, v), v("Path", self.Path); }

protected:
    // Before the list changes. The item's PositionIndex is the position.
    virtual void OnItemInsert(std::int32_t position, const std::shared_ptr<ItemContext>& item) = 0;
    virtual void OnItemRemove(std::int32_t position) = 0;
    virtual void OnItemsClear() = 0;
    virtual void OnItemSelect(const std::shared_ptr<ItemContext>& /*itemContext*/) {}
};

// Shows each item in a copy of one template.
class ItemCollectionBinding : public CollectionBinding {
public:
    // Finds a template by its path; the game sets it at its start.
    static inline std::function<std::shared_ptr<platform::SceneObject>(const std::string&)> TemplateLoader;

    platform::Vec3 LocalScale{1, 1, 1};  // of each copy
    std::string TemplatePath;

    static void Members(auto& self, auto&& v) {
        CollectionBinding::Members(self, v), v("LocalScale", self.LocalScale), v("TemplatePath", self.TemplatePath);
    }

protected:
    platform::Handle<platform::SceneObject> _template;  // once it was loaded
};

// One option of a dropdown.
class DropDataItem : public ItemContext {
public:
    std::string Icon;  // the name of a sprite
    std::string Text;
};

// Fills the options of a dropdown.
class DropValuesCollectionBinding : public CollectionBinding {
public:
    // The class its items must have.
    static std::string TemplateType() { return std::string(platform::TypeName<DropDataItem>()); }
};

}  // namespace Dorrik::UIBinding
