// The compact binary form of records: what the client exchanges with the game servers, and keeps as bytes.
//
// A record is a byte with its member count, then the members in the order of its list, little-endian and without names. It grows
// only at its end: a reader fills members that were not written with their defaults and refuses more than it knows.
//
// What can be absent (a count byte of 255, a length of -1) is held as std::optional or a smart pointer. An absent text, list, map
// or record that is read into a plain member leaves that member empty.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/basics/errors.hpp"
#include "platform/basics/members.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/type_name.hpp"
#include "platform/basics/value.hpp"

namespace platform {

// How texts are written; readers take both.
enum class TextForm { Utf8, Utf16 };

namespace records {

static_assert(std::endian::native == std::endian::little, "Numbers are copied as they lie in memory.");

// Of fixed width: written as its bytes with nothing around it.
template <class T>
inline constexpr bool isByteArray = false;
template <std::size_t N>
inline constexpr bool isByteArray<std::array<std::uint8_t, N>> = true;

template <class T>
concept Fixed = std::is_arithmetic_v<T> || std::is_enum_v<T> || isByteArray<T> || ValueStructure<T>;

template <class T>
inline constexpr bool canBeAbsent = false;
template <class T>
inline constexpr bool canBeAbsent<std::optional<T>> = true;
template <class T>
inline constexpr bool canBeAbsent<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool canBeAbsent<std::unique_ptr<T>> = true;

template <class T>
inline constexpr bool isList = false;
template <class T>
inline constexpr bool isList<std::vector<T>> = true;

template <class T>
inline constexpr bool isMap = false;
template <class K, class V>
inline constexpr bool isMap<OrderedMap<K, V>> = true;

template <class T>
concept Record = Described<T> && !ValueStructure<T>;

constexpr std::uint8_t absentRecord = 255;
constexpr std::uint8_t mostMembers = 249;

// A key and value of fixed width lie together like a structure of two.
template <class K, class V>
struct PairImage {
    K Key;
    V Value;
};

template <class T, class M>
std::size_t OffsetIn(const T& structure, const M& member) {
    return static_cast<std::size_t>(reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&structure));
}

template <class T>
unsigned MemberCount(const T& record) {
    unsigned count = 0;
    T::Members(record, [&](std::string_view, const auto&, auto...) { ++count; });
    return count;
}

[[noreturn]] void FailTooManyMembers(unsigned count);
[[noreturn]] void FailVersion(std::string_view type, unsigned known, unsigned found);
[[noreturn]] void FailLength(std::int64_t length);
[[noreturn]] void FailEnd();

// Counts the bytes first, so that the writer never checks for space.
class Writer {
public:
    explicit Writer(TextForm form) : _form(form) {}

    template <class T>
    std::string Whole(const T& value) {
        std::string bytes(Size(value), '\0');
        _at = bytes.data();
        Put(value);
        return bytes;
    }

private:
    template <class T>
    std::size_t Size(const T& value) const {
        if constexpr (Fixed<T>) {
            return sizeof(T);
        } else if constexpr (canBeAbsent<T>) {
            return value ? Size(*value) : AbsentSize<std::remove_cvref_t<decltype(*value)>>();
        } else if constexpr (std::is_same_v<T, std::string>) {
            return value.empty() ? 4 : _form == TextForm::Utf8 ? 8 + value.size() : 4 + 2 * ToUtf16(value).size();
        } else if constexpr (isList<T>) {
            if constexpr (Fixed<typename T::value_type>) return 4 + value.size() * sizeof(typename T::value_type);
            std::size_t size = 4;
            for (const auto& item : value) size += Size(item);
            return size;
        } else if constexpr (isMap<T>) {
            using K = typename T::key_type;
            using V = typename T::mapped_type;
            if constexpr (Fixed<K> && Fixed<V>) return 4 + value.size() * sizeof(PairImage<K, V>);
            std::size_t size = 4;
            for (const auto& [key, item] : value) size += Size(key) + Size(item);
            return size;
        } else {
            static_assert(Record<T>, "This type has no record form.");
            std::size_t size = 1;
            T::Members(value, [&](std::string_view, const auto& member, auto...) { size += Size(member); });
            return size;
        }
    }

    template <class T>
    static constexpr std::size_t AbsentSize() {
        return Record<T> ? 1 : 4;
    }

    template <class T>
    void Put(const T& value) {
        if constexpr (Fixed<T>) {
            PutImage(_at, value);
            _at += sizeof(T);
        } else if constexpr (canBeAbsent<T>) {
            using Held = std::remove_cvref_t<decltype(*value)>;
            if (value) Put(*value);
            else if constexpr (Record<Held>) Put(absentRecord);
            else Put(std::int32_t(-1));
        } else if constexpr (std::is_same_v<T, std::string>) {
            PutText(value);
        } else if constexpr (isList<T>) {
            Put(static_cast<std::int32_t>(value.size()));
            using Item = typename T::value_type;
            if constexpr (std::is_arithmetic_v<Item> && !std::is_same_v<Item, bool>) {
                if (!value.empty()) std::memcpy(_at, value.data(), value.size() * sizeof(Item));
                _at += value.size() * sizeof(Item);
            } else {
                for (const Item& item : value) Put(item);
            }
        } else if constexpr (isMap<T>) {
            using K = typename T::key_type;
            using V = typename T::mapped_type;
            Put(static_cast<std::int32_t>(value.size()));
            for (const auto& [key, item] : value) {
                if constexpr (Fixed<K> && Fixed<V>) {
                    using Pair = PairImage<K, V>;
                    PutImage(_at, key);
                    PutImage(_at + offsetof(Pair, Value), item);
                    _at += sizeof(Pair);
                } else {
                    Put(key);
                    Put(item);
                }
            }
        } else {
            const unsigned count = MemberCount(value);
            if (count > mostMembers) FailTooManyMembers(count);
            Put(static_cast<std::uint8_t>(count));
            T::Members(value, [&](std::string_view, const auto& member, auto...) { Put(member); });
        }
    }

    // Structures go member by member, so that the bytes between them stay zero.
    template <class T>
    static void PutImage(char* at, const T& value) {
        if constexpr (ValueStructure<T>) {
            T::Members(value,
                       [&](std::string_view, const auto& member, auto...) { PutImage(at + OffsetIn(value, member), member); });
        } else {
            std::memcpy(at, &value, sizeof(T));
        }
    }

    void PutText(const std::string& text);

    char* _at = nullptr;
    TextForm _form;
};

class Reader {
public:
    explicit Reader(std::string_view bytes) : _at(bytes.data()), _end(bytes.data() + bytes.size()) {}

    template <class T>
    void Read(T& value) {
        if constexpr (Fixed<T>) {
            Need(sizeof(T));
            Copy(value);
        } else if constexpr (canBeAbsent<T>) {
            ReadOptional(value);
        } else if constexpr (std::is_same_v<T, std::string>) {
            if (!ReadText(value)) value.clear();
        } else if constexpr (isList<T>) {
            value.clear();
            ReadItems(value, ReadCount());
        } else if constexpr (isMap<T>) {
            value.clear();
            ReadPairs(value, ReadCount());
        } else {
            static_assert(Record<T>, "This type has no record form.");
            std::uint8_t count;
            Read(count);
            if (count == absentRecord) value = MemberAccess::Make<T>();
            else ReadMembers(value, count);
        }
    }

private:
    std::size_t Left() const { return static_cast<std::size_t>(_end - _at); }
    void Need(std::size_t size) const {
        if (size > Left()) FailEnd();
    }

    template <class T>
    void Copy(T& value) {
        GetImage(_at, value);
        _at += sizeof(T);
    }

    // A bool may be any byte; 0 alone is false.
    template <class T>
    static void GetImage(const char* at, T& value) {
        if constexpr (ValueStructure<T>) {
            T::Members(value, [&](std::string_view, auto& member, auto...) { GetImage(at + OffsetIn(value, member), member); });
        } else if constexpr (std::is_same_v<T, bool>) {
            value = *at != 0;
        } else {
            std::memcpy(&value, at, sizeof(T));
        }
    }

    // Members of fixed width that follow each other are read with one look at the space left.
    template <class T>
    void ReadMembers(T& record, unsigned count) {
        const unsigned known = MemberCount(record);
        if (count > known) FailVersion(TypeName<T>(), known, count);
        unsigned index = 0;
        std::size_t checked = 0;
        T::Members(record, [&](std::string_view, auto&& member, auto...) {
            using M = std::remove_cvref_t<decltype(member)>;
            const unsigned at = index++;
            if (at >= count) return;
            if constexpr (!std::is_lvalue_reference_v<decltype(member)>) {
                M ignored{};  // a computed member is only written
                checked = 0;
                Read(ignored);
            } else if constexpr (Fixed<M>) {
                if (checked == 0) Need(checked = RunWidth(record, at, count));
                Copy(member);
                checked -= sizeof(M);
            } else {
                Read(member);
            }
        });
    }

    template <class T>
    static std::size_t RunWidth(T& record, unsigned from, unsigned count) {
        std::size_t width = 0;
        unsigned index = 0;
        bool ended = false;
        T::Members(record, [&](std::string_view, auto&& member, auto...) {
            using M = std::remove_cvref_t<decltype(member)>;
            const unsigned at = index++;
            if (at < from || at >= count) return;
            ended |= !Fixed<M> || !std::is_lvalue_reference_v<decltype(member)>;
            if (!ended) width += sizeof(M);
        });
        return width;
    }

    template <class T>
    void ReadOptional(T& value) {
        using Held = std::remove_cvref_t<decltype(*value)>;
        if constexpr (Record<Held>) {
            std::uint8_t count;
            Read(count);
            if (count == absentRecord) {
                value = {};
                return;
            }
            // Records that only their values can make are replaced, others are updated where they are.
            if constexpr (!std::is_default_constructible_v<Held>)
                Emplace(value, value ? Held(*value) : MemberAccess::Make<Held>());
            else if (!value) Emplace(value, Held());
            ReadMembers(*value, count);
        } else if constexpr (std::is_same_v<Held, std::string>) {
            if (!value) Emplace(value, std::string());
            if (!ReadText(*value)) value = {};
        } else {
            const std::int32_t count = ReadCount();
            if (count < 0) {
                value = {};
                return;
            }
            Emplace(value, Held());  // a shared one may still be in use elsewhere
            if constexpr (isMap<Held>) ReadPairs(*value, count);
            else ReadItems(*value, count);
        }
    }

    template <class Holder, class Held>
    static void Emplace(Holder& holder, Held&& held) {
        if constexpr (requires { holder.emplace(std::forward<Held>(held)); }) holder.emplace(std::forward<Held>(held));
        else holder = Holder(new std::remove_cvref_t<Held>(std::forward<Held>(held)));
    }

    // -1 for absent.
    std::int32_t ReadCount();
    // False for an absent text.
    bool ReadText(std::string& text);

    template <class T>
    void ReadItems(std::vector<T>& list, std::int32_t count) {
        if (count <= 0) return;
        const auto size = static_cast<std::size_t>(count);
        if constexpr (Fixed<T>) {
            if (size > Left() / sizeof(T)) FailEnd();
            list.resize(size);
            if constexpr (std::is_same_v<T, bool>) {
                for (auto item : list) item = *_at++ != 0;
            } else if constexpr (std::is_arithmetic_v<T>) {
                std::memcpy(list.data(), _at, size * sizeof(T));
                _at += size * sizeof(T);
            } else {
                for (T& item : list) Copy(item);
            }
        } else {
            list.reserve(std::min(size, Left() / sizeof(T) + 1));
            for (std::size_t i = 0; i < size; ++i) Read(list.emplace_back(MemberAccess::Make<T>()));
        }
    }

    template <class K, class V>
    void ReadPairs(OrderedMap<K, V>& map, std::int32_t count) {
        if (count <= 0) return;
        map.reserve(std::min(static_cast<std::size_t>(count), Left() / sizeof(std::pair<K, V>) + 1));
        for (std::int32_t i = 0; i < count; ++i) {
            K key = MemberAccess::Make<K>();
            V value = MemberAccess::Make<V>();
            if constexpr (Fixed<K> && Fixed<V>) {
                using Pair = PairImage<K, V>;
                Need(sizeof(Pair));
                GetImage(_at, key);
                GetImage(_at + offsetof(Pair, Value), value);
                _at += sizeof(Pair);
            } else {
                Read(key);
                Read(value);
            }
            const auto [place, added] = map.try_emplace(std::move(key), std::move(value));
            if (!added) throw DuplicateKeyError(Value(place->first).ToText());
        }
    }

    const char* _at;
    const char* _end;
};

}  // namespace records

template <class T>
std::string Serialize(const T& value, TextForm form = TextForm::Utf8) {
    return records::Writer(form).Whole(value);
}

// Into an existing value; members that were not written keep theirs. After an error the value is partly read.
template <class T>
void Deserialize(std::string_view bytes, T& value) {
    records::Reader(bytes).Read(value);
}

template <class T>
T Deserialize(std::string_view bytes) {
    T value = MemberAccess::Make<T>();
    Deserialize(bytes, value);
    return value;
}

}  // namespace platform
