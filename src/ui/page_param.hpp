// What travels with a page: values by name that whoever shows it hands over.
//
//     PageMgr::ShowPopPage("ShopPage", PageParam::Hash("shelf", 3, "title", "Weapons"));
//     ...
//     const int shelf = Param->Get<std::int32_t>("shelf", 0);
//
// A value is read as exactly the type it was put in with; another one is an InvalidCastError, and the default counts only where
// the key is absent. Enumerations and their underlying integers read as each other. Texts, lists, maps and
// objects (read as std::shared_ptr) may be none; reading none as a number, an enumeration or a vector is a NullReferenceError.
#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>
#include <ranges>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

class PageParam;
using PageParamPtr = std::shared_ptr<PageParam>;

class PageParam : public platform::Object {
public:
    using Value = platform::Value;
    using Pair = std::pair<std::string, Value>;

    explicit PageParam(std::int32_t num = 0) { _hash.reserve(static_cast<std::size_t>(std::max(num, 0))); }
    PageParam(platform::ValueMap hash) : _hash(std::move(hash)) {}

    // Keys and values in turn. Keys that are no texts are turned into them, and the later of two equal ones counts. An odd number
    // of arguments is reported, and gives none.
    template <class... A>
    static PageParamPtr Hash(A&&... args) {
        return HashList({Value(std::forward<A>(args))...});
    }
    static PageParamPtr HashList(const platform::ValueList& args);

    // In the operations named so, the key is the name of the value's type, without its namespace: "ShopPageData".
    template <class... T>
    static PageParamPtr HashByTypeName(T... values) {
        auto made = std::make_shared<PageParam>(static_cast<std::int32_t>(sizeof...(T)));
        (made->Add(KeyOf<T>(), std::move(values)), ...);
        return made;
    }

    // None where the key is absent.
    Value operator[](const std::string& key) const;
    template <class T>
    T Get(const std::string& key, T defaultValue) const {
        const auto found = _hash.find(key);
        return found == _hash.end() ? std::move(defaultValue) : As<T>(key, found->second);
    }
    template <class T>
    T GetByTypeName(T defaultValue) const {
        return Get<T>(KeyOf<T>(), std::move(defaultValue));
    }
    // False where the key is absent; the value is then the type's default.
    template <class T>
    bool TryGetValue(const std::string& key, T& value) const {
        value = T{};
        const auto found = _hash.find(key);
        if (found == _hash.end()) return false;
        if constexpr (std::is_same_v<T, Value>) value = found->second;
        else value = As<T>(key, found->second);
        return true;
    }
    // Takes the entry out, also when it turns out to be of another type.
    template <class T>
    T PopGet(const std::string& key, T defaultValue) {
        Value value;
        return Remove(key, value) ? As<T>(key, value) : std::move(defaultValue);
    }
    template <class T>
    T PopGetByTypeName(T defaultValue) {
        return PopGet<T>(KeyOf<T>(), std::move(defaultValue));
    }

    bool ContainsKey(const std::string& key) const { return _hash.contains(key); }
    bool Contains(const Pair& pair) const;
    std::int32_t Count() const { return static_cast<std::int32_t>(_hash.size()); }
    static constexpr bool IsReadOnly() { return false; }
    // Both follow later changes.
    auto Keys() const { return std::views::keys(_hash); }
    auto Values() const { return std::views::values(_hash); }
    auto begin() const { return _hash.begin(); }
    auto end() const { return _hash.end(); }
    void CopyTo(std::span<Pair> array, std::int32_t arrayIndex) const;

    // Replaces what the key had. The two below it don't: for them a key that exists is an error.
    void Add(const std::string& key, Value value) { _hash[key] = std::move(value); }
    void Add(Pair pair);
    template <class T>
    PageParamPtr AddByTypeName(T value) {
        Add(Pair(KeyOf<T>(), std::move(value)));
        return std::static_pointer_cast<PageParam>(shared_from_this());
    }
    bool Remove(const std::string& key) { return _hash.erase(key) > 0; }
    bool Remove(const std::string& key, Value& value);
    // Only with that very value.
    bool Remove(const Pair& pair) { return Contains(pair) && Remove(pair.first); }
    void Clear() { _hash.clear(); }
    // The other's entries replace those of the same keys; the rest stays.
    void MergeStringKeys(const PageParamPtr& addHash);

    // Shares the objects, lists and maps that it holds.
    PageParamPtr Clone() const { return std::make_shared<PageParam>(_hash); }
    std::string ToString() const;  // JSON, for the log

private:
    template <class T>
    static constexpr bool isObject = false;
    template <class T>
    static constexpr bool isObject<std::shared_ptr<T>> = true;

    template <class T>
    static std::string KeyOf() {
        if constexpr (isObject<T>) return KeyOf<typename T::element_type>();
        else return std::string(platform::SimpleName(platform::TypeName<T>()));
    }

    [[noreturn]] static void WrongType(const std::string& key, const Value& value, std::string_view expected);

    template <class T>
    static T As(const std::string& key, const Value& value) {
        const bool none = std::holds_alternative<std::monostate>(value.Held());
        if constexpr (isObject<T>) {
            if (none) return nullptr;
            if (auto object = value.TryGet<typename T::element_type>()) return object;
        } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, std::optional<std::string>>) {
            if (none) return {};
            if (const auto* text = value.TryGet<std::string>()) return *text;
        } else if constexpr (std::is_same_v<T, platform::ValueList> || std::is_same_v<T, platform::ValueMap>) {
            if (none) return {};
            if (const auto* held = value.TryGet<T>()) return *held;
        } else {
            if (const auto held = value.TryGet<T>()) return *held;
            // The width of an enumeration isn't known here, so that the number only has to fit.
            if constexpr (std::is_enum_v<T> || (std::is_integral_v<T> && !std::is_same_v<T, bool>)) {
                using Number =
                    typename std::conditional_t<std::is_enum_v<T>, std::underlying_type<T>, std::type_identity<T>>::type;
                const auto* member = std::get_if<platform::EnumValue>(&value.Held());
                if (member && std::in_range<Number>(member->Number)) return static_cast<T>(member->Number);
                if constexpr (std::is_enum_v<T>)
                    if (const auto* number = value.TryGet<Number>()) return static_cast<T>(*number);
            }
        }
        WrongType(key, value, platform::TypeName<T>());
    }

    platform::ValueMap _hash;
};

}  // namespace Dorrik
