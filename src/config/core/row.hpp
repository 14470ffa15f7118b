// The rows of configuration tables and the records inside them: a member list, and what follows from it.
//
//     struct TaskMiscCfgItem : Row<TaskMiscCfgItem> {
//         std::int32_t Id{};
//         ::Dorrik::PageNo PageId{};
//         static void Members(auto& self, auto&& v) { v("id", self.Id), v("pageId", self.PageId); }
//     };
//
// The list has the members of the blob in their order, each with the label it has in the row's text. What else a row holds
// (caches, rows of other tables) is declared beside them. Two hooks, where a row has them, derive such things: `PostInit()`
// runs when the row was read, `PostResolve(const Tables&)` when all tables are there (see FindRow in tables.hpp).
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "config/core/hooks.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

class Tables;

// An option of a member whose label in the text differs from its name elsewhere.
struct Label {
    std::string_view Text;
};

// "{ level:3,storeSlot:[1,2],}"
class RowText {
public:
    template <platform::Described T>
    static std::string Of(const T& record) {
        RowText text;
        text.PutMembers(record);
        return std::move(text._text);
    }

private:
    template <class T>
    void PutMembers(const T& record) {
        _text += "{ ";
        T::Members(record, [&]<class M, class... Options>(std::string_view name, M&& member, Options... options) {
            if constexpr (!platform::ComputedMember<M>) {
                (
                    [&] {
                        if constexpr (std::is_same_v<Options, Label>) name = options.Text;
                    }(),
                    ...);
                _text.append(name) += ':';
                Put(member);
                _text += ',';
            }
        });
        _text += '}';
    }

    void Put(bool value) { _text += value ? "True" : "False"; }
    void Put(std::int32_t value) { _text += std::to_string(value); }
    void Put(std::int64_t value) { _text += std::to_string(value); }
    void Put(float value) { _text += platform::NumberText(value); }
    void Put(const std::string& value) { _text += value; }
    void Put(platform::Vec2 value) { _text += platform::Value(value).ToText(); }
    void Put(platform::Vec3 value) { _text += platform::Value(value).ToText(); }
    template <platform::DescribedEnum E>
    void Put(E value) {
        _text += platform::EnumText(value);
    }
    template <class T>
    void Put(const std::optional<T>& value) {
        if (value) Put(*value);
    }
    template <class T>
    void Put(const std::unique_ptr<T>& value) {
        if (value) Put(*value);
    }
    template <class T>
    void Put(const std::vector<T>& list) {
        _text += '[';
        for (std::size_t i = 0; i < list.size(); ++i) {
            if (i > 0) _text += ',';
            Put(list[i]);
        }
        _text += ']';
    }
    template <class K, class V>
    void Put(const platform::OrderedMap<K, V>& map) {
        _text += '{';
        for (const auto& [key, value] : map) {
            Put(key);
            _text += ':';
            Put(value);
            _text += ',';
        }
        _text += '}';
    }
    template <class T>
        requires std::is_class_v<T>
    void Put(const T& record) {
        if constexpr (requires { record.ToString(); }) _text += record.ToString();
        else PutMembers(record);
    }

    std::string _text;
};

// Lets every row inside a value find the rows of other tables that it names.
class RowReferences {
public:
    explicit RowReferences(const Tables& tables) : _tables(tables) {}

    template <class T>
    void Resolve(T& value) const {
        if constexpr (requires { value.ResolveRef(_tables); }) value.ResolveRef(_tables);
    }
    template <class T>
    void Resolve(std::optional<T>& value) const {
        if (value) Resolve(*value);
    }
    template <class T>
    void Resolve(std::unique_ptr<T>& value) const {
        if (value) Resolve(*value);
    }
    template <class T>
    void Resolve(std::vector<T>& list) const {
        if constexpr (std::is_class_v<T>)
            for (T& item : list) Resolve(item);
    }
    template <class K, class V>
    void Resolve(platform::OrderedMap<K, V>& map) const {
        if constexpr (std::is_class_v<V>)
            for (auto at = map.begin(); at != map.end(); ++at) Resolve(at.value());
    }

private:
    const Tables& _tables;
};

// The 32-bit hash of a class name.
constexpr std::int32_t TypeIdOf(std::string_view className) {
    std::uint32_t hash = 0;
    for (const char c : className) hash = 31 * hash + static_cast<std::uint8_t>(c);
    return static_cast<std::int32_t>(hash);
}

// The root of a family: rows of several classes in one list, each with its type id in front of it. Its rows derive
// from Row<TheirClass, Root>, and its function `ReadFamily(TableBuffer&)` names them to `TableBuffer::ReadOneOf`.
class FamilyRow {
public:
    virtual ~FamilyRow() = default;
    virtual std::string ToString() const = 0;
    virtual std::int32_t GetTypeId() const = 0;
    virtual void ResolveRef(const Tables& tables) = 0;
};

// Of every row its own, so that rows inside rows take no extra space.
template <class T>
struct NoFamily {};

template <class T, class Family = NoFamily<T>>
struct Row : Family {
    static constexpr std::int32_t RowTypeId = TypeIdOf(platform::SimpleName(platform::TypeName<T>()));

    std::int32_t GetTypeId() const { return T::RowTypeId; }
    std::string ToString() const { return RowText::Of(static_cast<const T&>(*this)); }
    void ResolveRef(const Tables& tables) {
        T& row = static_cast<T&>(*this);
        T::Members(row, [references = RowReferences(tables)]<class M>(std::string_view, M&& member, auto...) {
            if constexpr (!platform::ComputedMember<M>) references.Resolve(member);
        });
        if constexpr (detail::HasPostResolve<T>) row.PostResolve(tables);
    }
};

}  // namespace Dorrik
