// A type lists its members once:
//
//     struct IdWithScore {
//         std::int64_t Id{};
//         std::int32_t Score{};
//         static void Members(auto& self, auto&& v) { v("Id", self.Id), v("Score", self.Score); }
//     };
//
// and everything that walks a type (records, JSON, log capture, settings, copies) is a visitor over that list. `self` is const
// for visitors that only read. A derived type calls its base's list first. What one member has of its own follows it as options:
//
//     v("Password", self.Password, NotLogged{});
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>

namespace platform {

// The member's name in JSON where it differs.
struct JsonName {
    std::string_view Text;
};
// Left out of JSON, both ways.
struct JsonIgnored {};
// Not written to JSON while it is empty: none, false or 0.
struct JsonOmittedWhenEmpty {};
// Free-form JSON that is read into it keeps the digits of its fractions: they are ExactNumbers, not doubles.
struct JsonExactNumbers {};
// Left out of the binary form of records, both ways.
struct NotInRecords {};
// Left out when a log captures the structure.
struct NotLogged {};
// Kept for data and callers of old; left out of dumps for debugging.
struct Obsolete {};

namespace detail {
struct IgnoreMembers {
    template <class M, class... Options>
    void operator()(std::string_view, M&&, Options...) const {}
};
}  // namespace detail

template <class T>
concept Described = std::is_class_v<T> && requires(T& object) {
    T::Members(object, detail::IgnoreMembers{});
};

// A structure whose members are all of fixed width and whose record form is its memory image.
template <class T>
concept ValueStructure = Described<T> && requires {
    requires T::IsValueStructure;
};

// A method that is listed so that it can be called by name, or an object that others watch (it says so with a member IsLive):
// no data, so it is neither stored nor copied nor logged.
template <class M>
concept LiveMember = std::is_member_function_pointer_v<std::remove_cvref_t<M>> || requires {
    std::remove_cvref_t<M>::IsLive;
};

// The list gives fields by reference. What it gives by value is computed: it is written, but never read or copied. M is as
// deduced from M&&.
template <class M>
concept ComputedMember = !std::is_lvalue_reference_v<M>;

template <class T>
inline constexpr bool IsOptional = false;
template <class T>
inline constexpr bool IsOptional<std::optional<T>> = true;

template <class T>
inline constexpr bool IsSmartPointer = false;
template <class T>
inline constexpr bool IsSmartPointer<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool IsSmartPointer<std::unique_ptr<T>> = true;

template <class Option, class... Options>
inline constexpr bool HasOption = (std::is_same_v<Option, Options> || ...);

// PLATFORM_HOOK(PostInit) is the concept HasPostInit: whether a class has something of that name. The answer is yes also for a
// private hook or one with other parameters: running it then fails to compile, where it would otherwise be skipped without a word.
// (A name that a class and the structure here both have is ambiguous in a class derived from the two.)
#define PLATFORM_HOOK(hook)                 \
    struct Named##hook {                    \
        int hook;                           \
    };                                      \
    template <class T>                      \
    struct Probe##hook : T, Named##hook {}; \
    template <class T>                      \
    concept Has##hook = !requires {         \
        &Probe##hook<T>::hook;              \
    };

// Where the type keeps its default constructor to itself because callers must give its values, or its after-read step, it names
// this as friend.
struct MemberAccess {
    template <class T>
    static T Make() {
        return T();
    }
    template <class T>
    static void AfterRead(T& record) {
        record.OnDeserialized();
    }
};

}  // namespace platform
