// Walks two objects of one type together: visit(name, member, the same member of the other).
#pragma once

#include <string_view>

#include "platform/data/records.hpp"

namespace Dorrik {

template <class T, class F>
void ForEachMemberOfBoth(T& one, const T& other, const F& visit) {
    T::Members(one, [&]<class M>(std::string_view name, M&& member, auto...) {
        if constexpr (!platform::ComputedMember<M>) {
            // It lies at the same place in the other.
            const char* const place = reinterpret_cast<const char*>(&other) + platform::records::OffsetIn(one, member);
            visit(name, member, *reinterpret_cast<const std::remove_reference_t<M>*>(place));
        }
    });
}

}  // namespace Dorrik
