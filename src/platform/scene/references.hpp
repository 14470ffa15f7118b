// The handles among a component's listed members: what lets a copied tree refer to itself, and a dead one be freed.
#pragma once

#include <cstddef>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>

#include "platform/basics/errors.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/object.hpp"

namespace platform {

namespace detail {
template <class T>
inline constexpr bool isHandle = false;
template <class T>
inline constexpr bool isHandle<Handle<T>> = true;
template <class M>
inline constexpr bool isKept = !ComputedMember<M> && !std::is_const_v<std::remove_reference_t<M>> && !LiveMember<M>;
}  // namespace detail

// Every handle in the member, also those in lists, optional members and structures. Maps hold none.
template <class T, class F>
void VisitHandles(T& member, const F& visit) {
    static_assert(!std::is_pointer_v<T>, "A component refers to others by Handle.");
    if constexpr (detail::isHandle<T>) {
        visit(member);
    } else if constexpr (requires { member.has_value(), *member; }) {
        if (member) VisitHandles(*member, visit);
    } else if constexpr (std::ranges::range<T>) {
        if constexpr (std::is_class_v<std::ranges::range_value_t<T>> && !requires { typename T::mapped_type; })
            for (auto& item : member) VisitHandles(item, visit);
    } else if constexpr (Described<T>) {
        T::Members(member, [&]<class M>(std::string_view, M&& inner, auto...) {
            if constexpr (detail::isKept<M>) VisitHandles(inner, visit);
        });
    }
}

// What each object and component of a copied tree became.
using Copies = std::unordered_map<const Object*, Object*>;

// Both are exactly a T. A handle to something in the copied tree becomes one to its copy.
template <class T>
void CopyMembers(const T& original, T& copy, const Copies& copies) {
    T::Members(copy, [&]<class M>(std::string_view name, M&& member, auto...) {
        if constexpr (detail::isKept<M>) {
            // The same member of the original lies at the same place in it, which spares a second walk in step.
            const auto place = reinterpret_cast<const std::byte*>(&member) - reinterpret_cast<const std::byte*>(&copy);
            if (place < 0 || static_cast<std::size_t>(place) >= sizeof(T))
                throw InvalidOperationError("A listed member lies outside its object: " + std::string(name));
            member = *reinterpret_cast<const std::remove_reference_t<M>*>(reinterpret_cast<const std::byte*>(&original) + place);
        }
    });
    VisitHandles(copy, [&]<class U>(Handle<U>& handle) {
        const auto found = copies.find(handle.Shared().get());
        if (found != copies.end()) handle = static_cast<U*>(found->second);
    });
}

}  // namespace platform
