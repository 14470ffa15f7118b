// Ranges that game data sets once and then asks: is a value inside, how far has it come?
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/basics/geometry.hpp"

namespace Dorrik {

// Both ends belong to the range. Questions are asked and answered in single precision.
template <class Number>
struct NumberThreshold {
    Number Min{};
    Number Max{};

    NumberThreshold() = default;
    NumberThreshold(Number min, Number max) : Min(min), Max(max) { Validate(); }

    // A range whose ends are the wrong way round holds Max alone.
    void Validate() {
        if (Min > Max) Min = Max;
    }
    bool InRange(float v) const { return Lower() <= v && v <= Upper(); }
    // What is no number becomes Min. Min also wins in a stored range whose ends are the wrong way round.
    float Clamp(float v) const { return !(v >= Lower()) ? Lower() : v > Upper() ? Upper() : v; }
    // 0 at Min, 1 at Max, and on beyond them.
    float Progress(float v) const { return (v - Lower()) / static_cast<float>(Max - Min); }
    float Progress01(float v) const { return v >= Upper() ? 1 : v <= Lower() ? 0 : Progress(v); }

    bool operator==(const NumberThreshold&) const = default;
    static void Members(auto& self, auto&& v) { v("Min", self.Min), v("Max", self.Max); }

private:
    float Lower() const { return static_cast<float>(Min); }
    float Upper() const { return static_cast<float>(Max); }
};

struct Threshold : NumberThreshold<float> {
    using NumberThreshold::NumberThreshold;
    Threshold(platform::Vec2 ends) : NumberThreshold(ends.x, ends.y) {}
    // "1.5,2.5", also in parentheses. An end that is no number is 0, and both are where there aren't exactly two.
    Threshold(std::string_view str, std::string_view separator);

    float Random() const;
    std::string ToString() const { return ToString("({0:F4},{1:F4})"); }
    // {0} is Min and {1} is Max.
    std::string ToString(std::string_view format) const;
};

template <class Integer>
struct IntegerThreshold : NumberThreshold<Integer> {
    using NumberThreshold<Integer>::NumberThreshold;
    // "1,5" without parentheses. An end that is no integer is 0; a text without the separator is an error.
    IntegerThreshold(std::string_view s, std::string_view separator);

    std::string ToString() const { return ToString("({0},{1})"); }
    std::string ToString(std::string_view format) const;
};

struct IntThreshold : IntegerThreshold<std::int32_t> {
    using IntegerThreshold::IntegerThreshold;
    std::int32_t Random() const;  // without Max, unless that is all there is
};

struct LongThreshold : IntegerThreshold<std::int64_t> {
    using IntegerThreshold::IntegerThreshold;
};

// Two directions in degrees. An angle is in range when it is no further from either than they are from each other.
struct AngleThreshold {
    float Angle1{};
    float Angle2{};

    AngleThreshold() = default;
    AngleThreshold(float angle1, float angle2) : Angle1(angle1), Angle2(angle2) {}
    AngleThreshold(platform::Vec2 angles) : Angle1(angles.x), Angle2(angles.y) {}

    bool InRange(float angle) const;
    bool operator==(const AngleThreshold&) const = default;
    static void Members(auto& self, auto&& v) { v("Angle1", self.Angle1), v("Angle2", self.Angle2); }
};

}  // namespace Dorrik
