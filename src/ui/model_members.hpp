// What a model offers to bindings by name: the observable values, observable lists and methods of its member list.
//
//     class ShopPage : public AbstractPage {
//         IntProperty Gold;
//         Collection<Offer> Offers;
//         void Buy();
//         void Open(const platform::ValueList& arguments);  // of a click that brings arguments
//         static void Members(auto& self, auto&& v) {
//             v("Gold", self.Gold), v("Offers", self.Offers), v("Buy", &ShopPage::Buy), v("Open", &ShopPage::Open);
//         }
//     };
//
// An item has its ClickItem without listing it. What is handed out keeps the model alive.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "platform/basics/members.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"
#include "ui/collection.hpp"
#include "ui/property.hpp"

namespace Dorrik::UIBinding {

class ModelMembers {
public:
    using Action = std::function<void()>;
    using ParamsAction = std::function<void(const platform::ValueList&)>;

    template <class T>
    explicit ModelMembers(T& model) : _modelType(platform::TypeName<T>()) {
        const auto owner = std::static_pointer_cast<T>(model.shared_from_this());
        if constexpr (platform::Described<T>)
            T::Members(model, [&]<class M>(std::string_view name, M&& member, auto...) { Add(owner, name, member); });
        const auto clickItem = &ItemContext::ClickItem;
        if constexpr (std::is_base_of_v<ItemContext, T>) Add(owner, "ClickItem", clickItem);
    }

    std::string ModelType() const { return std::string(_modelType); }

    // An empty path names nothing. Of any other that isn't there the console tells. Both give none.
    std::shared_ptr<Property<>> FindProperty(const std::string& path) const;
    std::shared_ptr<Collection<>> FindCollection(const std::string& path) const;
    Action FindAction(const std::string& path) const;
    ParamsAction FindParamsAction(const std::string& path) const;

private:
    using Member = std::variant<std::shared_ptr<Property<>>, std::shared_ptr<Collection<>>, Action, ParamsAction>;

    template <class T, class M>
    void Add(const std::shared_ptr<T>& owner, std::string_view name, M& member) {
        if constexpr (std::is_base_of_v<Property<>, M>) _members.emplace_back(name, std::shared_ptr<Property<>>(owner, &member));
        else if constexpr (std::is_base_of_v<Collection<>, M>)
            _members.emplace_back(name, std::shared_ptr<Collection<>>(owner, &member));
        else if constexpr (std::is_member_function_pointer_v<M> && std::is_invocable_v<M, T&>)
            _members.emplace_back(name, Action([owner, member] { std::invoke(member, *owner); }));
        else if constexpr (std::is_member_function_pointer_v<M> && std::is_invocable_v<M, T&, const platform::ValueList&>)
            _members.emplace_back(name, ParamsAction([owner, member](const platform::ValueList& arguments) {
                                      std::invoke(member, *owner, arguments);
                                  }));
    }
    template <class M>
    M Find(const std::string& path, std::string_view kind) const;

    std::string_view _modelType;
    std::vector<std::pair<std::string_view, Member>> _members;
};

}  // namespace Dorrik::UIBinding
