// An enumeration for tests of generic code.
#pragma once

#include "platform/basics/enums.hpp"

enum class Fruit : std::uint8_t { Apple = 1, Pear = 2 };

template <>
struct platform::EnumInfo<Fruit> : platform::PlainEnumInfo<Fruit> {};
