// The compact binary form of records: what the client exchanges with the game servers, and keeps as bytes.
//
// A record is a byte with its member count, then the members in the order of its list, little-endian and without names. It grows
// only at its end: members that were not sent are zero or absent in a record that the reader makes, whatever its constructor
// gives, and keep their values in one that it fills. More members than are known are refused. Once a record is read, its
// `OnDeserialized()` runs if it has one.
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
inline constexpr bool canBeAbsent = IsOptional<T> || IsSmartPointer<T>;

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

template <class T>
constexpr void CheckHasForm() {
    constexpr bool isOtherMap = requires { typename T::mapped_type; };
    static_assert(!isOtherMap, "A map in a record has to be an OrderedMap: its order is part of the bytes.");
    static_assert(isOtherMap || Record<T>, "This type has no record form.");
}

PLATFORM_HOOK(OnDeserialized)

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

// The members that travel.
template <class T, class F>
void ForEachMember(T& record, const F& visit) {
    T::Members(record, [&]<class M, class... Options>(std::string_view, M&& member, Options...) {
        if constexpr (!HasOption<NotInRecords, Options...>) visit(std::forward<M>(member));
    });
}

struct Layout {
    unsigned Members = 0;
    std::size_t FixedWidth = 0;  // of all members together
    bool IsFixed = true;         // they all have one
};

// Constant once it is compiled.
template <class T>
Layout LayoutOf(T& record) {
    Layout layout;
    ForEachMember(record, [&]<class M>(M&&) {
        ++layout.Members;
        if constexpr (Fixed<std::remove_cvref_t<M>>) layout.FixedWidth += sizeof(M);
        else layout.IsFixed = false;
    });
    return layout;
}

// As if nothing had been sent: 0, false, empty or absent.
template <class T>
void Clear(T& value) {
    if constexpr (Described<T>) {
        ForEachMember(value, []<class M>(M&& member) {
            if constexpr (!ComputedMember<M>) Clear(member);
        });
    } else {
        value = T();
    }
}

template <class T>
T New() {
    T value = MemberAccess::Make<T>();
    Clear(value);
    return value;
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
            CheckHasForm<T>();
            std::size_t size = 1;
            ForEachMember(value, [&](const auto& member) { size += Size(member); });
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
            const unsigned count = LayoutOf(value).Members;
            if (count > mostMembers) FailTooManyMembers(count);
            Put(static_cast<std::uint8_t>(count));
            ForEachMember(value, [&](const auto& member) { Put(member); });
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
            CheckHasForm<T>();
            std::uint8_t count;
            Read(count);
            if (count == absentRecord) value = New<T>();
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

    template <class T>
    void ReadMembers(T& record, unsigned count) {
        const Layout known = LayoutOf(record);
        if (count > known.Members) FailVersion(TypeName<T>(), known.Members, count);
        if (known.IsFixed && count == known.Members) {
            Need(known.FixedWidth);
            const char* at = _at;
            ForEachMember(record, [&]<class M>(M&& member) {
                if constexpr (Fixed<std::remove_cvref_t<M>>) {
                    if constexpr (!ComputedMember<M>) GetImage(at, member);
                    at += sizeof(M);
                }
            });
            _at = at;
        } else {
            ForEachMember(record, [&]<class M>(M&& member) {
                if (count == 0) return;
                --count;
                if constexpr (ComputedMember<M>) {
                    M ignored{};
                    Read(ignored);
                } else {
                    Read(member);
                }
            });
        }
        if constexpr (HasOnDeserialized<T>) MemberAccess::AfterRead(record);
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
            if constexpr (!std::is_default_constructible_v<Held>) Emplace(value, value ? Held(*value) : New<Held>());
            else if (!value) Emplace(value, New<Held>());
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
            for (std::size_t i = 0; i < size; ++i) Read(list.emplace_back(New<T>()));
        }
    }

    template <class K, class V>
    void ReadPairs(OrderedMap<K, V>& map, std::int32_t count) {
        if (count <= 0) return;
        map.reserve(std::min(static_cast<std::size_t>(count), Left() / sizeof(std::pair<K, V>) + 1));
        for (std::int32_t i = 0; i < count; ++i) {
            K key = New<K>();
            V value = New<V>();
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
            if (!added) throw DuplicateKeyError(KeyText(place->first));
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

// Into an existing value; members that were not sent keep theirs. After an error the value is partly read.
template <class T>
void Deserialize(std::string_view bytes, T& value) {
    records::Reader(bytes).Read(value);
}

template <class T>
T Deserialize(std::string_view bytes) {
    T value = records::New<T>();
    Deserialize(bytes, value);
    return value;
}

}  // namespace platform
