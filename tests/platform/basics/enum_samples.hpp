// An enumeration described by hand, for tests of generic code.
#pragma once

#include "platform/basics/enums.hpp"

enum class Fruit : std::uint8_t { Apple = 1, Pear = 2 };

template <>
struct platform::EnumInfo<Fruit> {
    static constexpr EnumMember Members[] = {{"Apple", 1, "Apple"}, {"Pear", 2, "Pear"}};
    static constexpr EnumTable Table{"Fruit", Members};
};
