// Forgiving conversions for tables and the downloaded logic: separated lists, values of loosely typed maps, vectors and rewards
// in their text forms. Most go on with a default where something doesn't read.
#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "config/core/res_amount.hpp"
#include "platform/basics/value.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

class DataUtil {
    using ValueMap = platform::ValueMap;
    using ValueList = platform::ValueList;
    using Text = std::optional<std::string_view>;

public:
    // The pieces between the separators, 0 for what is no number. An empty text has none.
    static std::vector<std::int32_t> ParseIntList(Text str, char split);
    static std::vector<float> ParseFloatList(Text str, char split);
    // Here an empty text has one piece.
    static std::vector<std::string> ParseStringList(std::string_view str, char split);
    template <class T>
    static std::string CombineList(const std::vector<T>& list, char split) {
        std::string text;
        for (std::size_t i = 0; i < list.size(); ++i) {
            if (i > 0) text += split;
            text += platform::Value(list[i]).ToText();
        }
        return text;
    }

    static std::int64_t Max(std::integral auto a, std::integral auto b) { return std::max<std::int64_t>(a, b); }
    static std::int64_t Min(std::integral auto a, std::integral auto b) { return std::min<std::int64_t>(a, b); }
    static double Max(double a, double b) { return std::max(a, b); }
    static double Min(double a, double b) { return std::min(a, b); }

    // Reads from a map, which may be null. A value of another type counts by its text. The default stands for an absent key, an
    // empty value and a text that does not read.
    static std::int32_t TryGetInt(const ValueMap* dic, const std::string& key, std::int32_t defaultVal);
    static std::int64_t TryGetLong(const ValueMap* dic, const std::string& key, std::int64_t defaultVal);
    static float TryGetFloat(const ValueMap* dic, const std::string& key, float defaultVal);
    static double TryGetDouble(const ValueMap* dic, const std::string& key, double defaultVal);
    static std::string TryGetString(const ValueMap* dic, const std::string& key, const std::string& defaultVal);
    static platform::Vec3 TryGetVector3(const ValueMap* dic, const std::string& key, platform::Vec3 defaultVal);
    // With 0 as the third component.
    static platform::Vec3 TryGetVector2(const ValueMap* dic, const std::string& key, platform::Vec2 defaultVal);
    // Null for any other value.
    static const ValueMap* TryGetDictionary(const ValueMap* dic, const std::string& key);
    static const ValueList* TryGetList(const ValueMap* dic, const std::string& key);
    // Up to the first element that is no whole number.
    static std::vector<std::int32_t> TryGetIntList(const ValueMap* dic, const std::string& key);
    // By a member's name in any letter case, or by number; else 0.
    template <platform::DescribedEnum T>
    static T TryGetEnum(const ValueMap* dic, const std::string& key) {
        const platform::Value* value = Find(dic, key);
        if (!value) return T{};
        const auto number = EnumNumber(platform::EnumInfo<T>::Table, value->ToText());
        if (number && std::in_range<std::underlying_type_t<T>>(*number)) return static_cast<T>(*number);
        platform::Log::Error("TryGetEnum error");
        return T{};
    }

    // "(1,2,3)", also without the parentheses. Too few components are zero; for a pair that is an error as well.
    static platform::Vec3 ParseVector3(Text valStr);
    static platform::Vec2 ParseVector2(Text valStr);

    // The nearest whole number if it is that close, halves being nearest to the even one.
    static float SnapToIntIfClose(float value, double tolerance);
    static double SnapToIntIfClose(double value, double tolerance);

    // These put the entries whose keys are whole numbers into the second map. A value that does not convert is an error.
    static void ParserIntVector3Dic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, platform::Vec3>* outputDic);
    static void ParseIntStringDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, std::string>* outputDic);
    static void ParseIntFloatDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, float>* outputDic);
    static void ParserIntIntDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, std::int32_t>* outputDic);

private:
    // Null where the key is absent or its value empty.
    static const platform::Value* Find(const ValueMap* dic, const std::string& key);
    static std::optional<std::int64_t> EnumNumber(const platform::EnumTable& table, std::string_view text);
};

class ConfUtil {
    using Text = std::optional<std::string_view>;

public:
    // The default stands for an absent key and an empty text; any other text must be a whole number.
    static std::int32_t TryGetInt(const platform::ValueMap& rawDic, const std::string& key, std::int32_t defaultValue);

    // The first three components, or zero where there are fewer. One that is no number is a FormatError.
    static platform::Vec3 ParseVector3(Text strVal);
    // Three components, 0 for one that is no number; with another number of them the result is zero.
    static platform::Vec3 ToVector3(Text str);

    // With two decimals at most, or three, and no zeros at the end: "1.5", "(1.5,2,0.33)".
    static std::string FormatFloat(float val);
    static std::string FormatFloat_D3(float val);
    static std::string FormatVector3ToStr(platform::Vec3 v);
    static std::string Vector3ToStr(platform::Vec3 v);

    static std::optional<std::vector<std::string>> Convert2StringList(const platform::ValueList* rawList);
    // Names the values of a row by its head, as far as both go.
    static platform::ValueMap CombineRow2Dic(const std::vector<std::string>& headRow, const platform::ValueList& valueRow);
};

class CfgDataUtils {
public:
    static constexpr std::int32_t SecondsPerMonth = 2592000;  // of 30 days
    static constexpr std::int32_t SecondsPerWeek = 604800;
    static constexpr std::int32_t SecondsPerDay = 86400;

    // "gold:5,wood:3" as one amount for each resource, in the order of their first appearance. What is no such pair, or has no
    // positive count, is left out.
    static std::vector<ResAmount> ParseReward(std::optional<std::string_view> rwd);
    static std::vector<ResAmount> ParseReward(const std::vector<std::string>& rewards);
};

}  // namespace Dorrik
