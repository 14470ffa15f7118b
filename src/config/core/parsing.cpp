/*
 * Turns loosely typed configuration values and separated texts into numbers, vectors, lists and
 * rewards. The map readers of DataUtil start with Find, which makes one null of a null map, an
 * absent key and an empty value, and then convert what is there, mostly through the value's text.
 * The templates at the top do the shared work, while the public methods pick the type and decide
 * what a failure means. DataUtil tends to log or fall back to a default, where ConfUtil tends to
 * throw. Nothing is kept between calls, so they need no order.
 */
#include "config/core/parsing.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "core/values/extensions.hpp"
#include "platform/basics/letter_case.hpp"

namespace Dorrik {

using platform::Value;
using platform::ValueList;
using platform::ValueMap;
using platform::Vec2;
using platform::Vec3;

namespace {

template <class T>
std::optional<T> ParseAs(std::string_view text) {
    if constexpr (std::is_integral_v<T>) {
        return platform::ParseInteger<T>(text);
    } else {
        const auto number = platform::ParseNumber(text);
        return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
    }
}

// A piece that does not read still takes its place, so the positions stay in step with the text:
// "1,x,3" gives 1, 0, 3.
template <class T>
std::vector<T> ParseList(std::optional<std::string_view> str, char split) {
    std::vector<T> numbers;
    // Split makes one empty piece of an empty text, which would otherwise become a list of one
    // number.
    if (!str || str->empty()) return numbers;
    for (const std::string_view piece : platform::Split(*str, split)) numbers.push_back(ParseAs<T>(piece).value_or(T{}));
    return numbers;
}

// T comes from the type of defaultVal alone, so the callers choose the width and the parser by the
// default they pass.
template <class T>
T ReadNumber(const Value* value, T defaultVal) {
    if (!value) return defaultVal;
    if (auto* number = value->TryGet<T>()) return *number;
    return ParseAs<T>(value->ToText()).value_or(defaultVal);
}

// An empty value counts 0.
std::int32_t ToInt(const Value& value) {
    if (value.IsNone()) return 0;
    const auto number = value.ToInt64();
    if (!number) throw platform::FormatError("'" + value.ToText() + "' is no whole number.");
    // Tested before the cast, which would wrap: 3000000000 fits 64 bits but is above 2147483647,
    // so it throws.
    if (!std::in_range<std::int32_t>(*number)) throw platform::OverflowError("'" + value.ToText() + "' is beyond 32 bits.");
    return static_cast<std::int32_t>(*number);
}

std::string_view WithoutParentheses(std::string_view text) {
    // For a text of parentheses only, the search finds nothing and min cuts the prefix to the
    // whole text. The search on the next line then gives npos, and npos + 1 wraps to 0, which
    // leaves an empty result. "(1,2)" first becomes "1,2)" and then "1,2".
    text.remove_prefix(std::min(text.find_first_not_of("()"), text.size()));
    return text.substr(0, text.find_last_not_of("()") + 1);
}

// The caller must pass at least Count pieces, as the size is not tested here. Further pieces are
// ignored, and a single one that does not read fails the whole.
template <std::size_t Count>
std::optional<std::array<float, Count>> ReadComponents(std::span<const std::string_view> pieces) {
    std::array<float, Count> components;
    for (std::size_t i = 0; i < Count; ++i) {
        const auto component = ParseAs<float>(pieces[i]);
        if (!component) return std::nullopt;
        components[i] = *component;
    }
    return components;
}

template <class T>
T Snapped(T value, double tolerance) {
    const double nearest = std::nearbyint(double{value});
    // With a tolerance of 0.001, 2.9996 is 0.0004 from 3 and becomes 3, while 2.99 is 0.01 away
    // and stays as it is.
    return std::abs(value - nearest) <= tolerance ? static_cast<T>(platform::SaturatedInt32(nearest)) : value;
}

// The common loop of the four map converters. It adds to what outputDic already holds and
// overwrites equal keys. When convert throws, the entries written before stay, but the failing one
// adds none, since the right side of the assignment is evaluated first.
template <class T>
void ConvertEntries(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, T>* outputDic, auto convert) {
    if (!rawDic || !outputDic) {
        platform::Log::Error("参数不能为空!");
        return;
    }
    for (const auto& [key, value] : *rawDic) {
        const auto number = platform::ParseInteger<std::int32_t>(key);
        if (!number) continue;
        // This comes before convert, so the 0 that ToInt gives for an empty value does not apply
        // to these maps.
        if (value.IsNone()) throw platform::NullReferenceError("'" + key + "' has no value.");
        (*outputDic)[*number] = convert(value);
    }
}

std::string VectorText(Vec3 v, std::string (*format)(float)) {
    return "(" + format(v.x) + "," + format(v.y) + "," + format(v.z) + ")";
}

// Adds to the amounts already in the list, which lets a caller merge several texts.
// "gold:5,wood:3,gold:2" gives gold 7 and wood 3.
void AddRewards(std::vector<ResAmount>& rewards, std::string_view text) {
    for (const std::string_view pair : platform::Split(text, ',')) {
        const auto colon = pair.find(':');
        if (colon == pair.npos) continue;
        // Only the first colon separates, so in "a:b:3" the count would be "b:3", which does not
        // read, becomes 0 and is dropped below.
        const std::int32_t count = ParseAs<std::int32_t>(pair.substr(colon + 1)).value_or(0);
        if (count <= 0) continue;
        const std::optional<std::string> resId(pair.substr(0, colon));
        const auto same = std::ranges::find(rewards, resId, &ResAmount::ResId);
        if (same == rewards.end()) rewards.emplace_back(resId, count);
        else same->Num += count;
    }
}

}  // namespace

std::vector<std::int32_t> DataUtil::ParseIntList(Text str, char split) { return ParseList<std::int32_t>(str, split); }
std::vector<float> DataUtil::ParseFloatList(Text str, char split) { return ParseList<float>(str, split); }
std::vector<std::string> DataUtil::ParseStringList(std::string_view str, char split) {
    const auto pieces = platform::Split(str, split);
    // The pieces are views into str, so they are copied into strings that can outlive it.
    return {pieces.begin(), pieces.end()};
}

// The result points into the map, so it must not be used after the map or that entry is gone.
const Value* DataUtil::Find(const ValueMap* dic, const std::string& key) {
    if (!dic) return nullptr;
    const auto found = dic->find(key);
    return found == dic->end() || found->second.IsNone() ? nullptr : &found->second;
}

std::int32_t DataUtil::TryGetInt(const ValueMap* dic, const std::string& key, std::int32_t defaultVal) {
    return ReadNumber(Find(dic, key), defaultVal);
}
std::int64_t DataUtil::TryGetLong(const ValueMap* dic, const std::string& key, std::int64_t defaultVal) {
    return ReadNumber(Find(dic, key), defaultVal);
}
float DataUtil::TryGetFloat(const ValueMap* dic, const std::string& key, float defaultVal) {
    return ReadNumber(Find(dic, key), defaultVal);
}
double DataUtil::TryGetDouble(const ValueMap* dic, const std::string& key, double defaultVal) {
    return ReadNumber(Find(dic, key), defaultVal);
}
std::string DataUtil::TryGetString(const ValueMap* dic, const std::string& key, const std::string& defaultVal) {
    const Value* value = Find(dic, key);
    return value ? value->ToText() : defaultVal;
}
Vec3 DataUtil::TryGetVector3(const ValueMap* dic, const std::string& key, Vec3 defaultVal) {
    const Value* value = Find(dic, key);
    // defaultVal stands in only where Find gives null. A text that does not read gives the zero
    // vector of ParseVector3 instead.
    return value ? ParseVector3(value->ToText()) : defaultVal;
}
Vec3 DataUtil::TryGetVector2(const ValueMap* dic, const std::string& key, Vec2 defaultVal) {
    const Value* value = Find(dic, key);
    const Vec2 pair = value ? ParseVector2(value->ToText()) : defaultVal;
    return {pair.x, pair.y, 0};
}

const ValueMap* DataUtil::TryGetDictionary(const ValueMap* dic, const std::string& key) {
    const Value* value = Find(dic, key);
    // The result is a pointer into dic, not a copy, so dic must outlive its use.
    return value ? value->TryGet<ValueMap>() : nullptr;
}
const ValueList* DataUtil::TryGetList(const ValueMap* dic, const std::string& key) {
    const Value* value = Find(dic, key);
    return value ? value->TryGet<ValueList>() : nullptr;
}

std::vector<std::int32_t> DataUtil::TryGetIntList(const ValueMap* dic, const std::string& key) {
    // Declared outside the try, so the numbers converted before a throw are still returned: 1,
    // "x", 3 gives just 1.
    std::vector<std::int32_t> numbers;
    try {
        if (const ValueList* list = TryGetList(dic, key))
            for (const Value& element : *list) numbers.push_back(ToInt(element));
    } catch (const platform::Exception&) { platform::Log::Error(std::current_exception(), "TryGetIntList error"); }
    return numbers;
}

std::optional<std::int64_t> DataUtil::EnumNumber(const platform::EnumTable& table, std::string_view text) {
    // Numbers go first and are not looked up in the table, so one that belongs to no member is
    // returned too. TryGetEnum then tests only that it fits the underlying type.
    if (const auto number = platform::ParseInteger<std::int64_t>(text)) return number;
    for (const platform::EnumMember& member : table.Members)
        if (platform::EqualIgnoringCase(member.Name, text)) return member.Value;
    return std::nullopt;
}

Vec3 DataUtil::ParseVector3(Text valStr) {
    if (valStr && !valStr->empty()) {
        // Parentheses are taken off only when the text starts with one.
        const auto pieces = platform::Split(valStr->starts_with('(') ? WithoutParentheses(*valStr) : *valStr, ',');
        // Too few components return zero without a log entry, while a null or empty text and a
        // component that does not read reach the error below.
        if (pieces.size() < 3) return {};
        if (const auto read = ReadComponents<3>(pieces)) return {(*read)[0], (*read)[1], (*read)[2]};
    }
    platform::Log::Error("ParseVector3 error");
    return {};
}

Vec2 DataUtil::ParseVector2(Text valStr) {
    if (valStr && !valStr->empty()) {
        const auto pieces = platform::Split(valStr->starts_with('(') ? WithoutParentheses(*valStr) : *valStr, ',');
        if (pieces.size() >= 2)
            if (const auto read = ReadComponents<2>(pieces)) return {(*read)[0], (*read)[1]};
    }
    platform::Log::Error("ParseVector2 error");
    return {};
}

float DataUtil::SnapToIntIfClose(float value, double tolerance) { return Snapped(value, tolerance); }
double DataUtil::SnapToIntIfClose(double value, double tolerance) { return Snapped(value, tolerance); }

void DataUtil::ParserIntVector3Dic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, Vec3>* outputDic) {
    // ParseVector3 logs instead of throwing, so a text that does not read still puts a zero vector
    // under its key.
    ConvertEntries(rawDic, outputDic, [](const Value& value) { return ParseVector3(value.ToText()); });
}
void DataUtil::ParseIntStringDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, std::string>* outputDic) {
    ConvertEntries(rawDic, outputDic, [](const Value& value) { return value.ToText(); });
}
void DataUtil::ParseIntFloatDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, float>* outputDic) {
    ConvertEntries(rawDic, outputDic, [](const Value& value) {
        if (const auto number = ParseAs<float>(value.ToText())) return *number;
        // Ends the whole conversion, unlike TryGetFloat, which would go on with its default.
        throw platform::FormatError("'" + value.ToText() + "' is no number.");
    });
}
void DataUtil::ParserIntIntDic(const ValueMap* rawDic, platform::OrderedMap<std::int32_t, std::int32_t>* outputDic) {
    ConvertEntries(rawDic, outputDic, ToInt);
}

std::int32_t ConfUtil::TryGetInt(const ValueMap& rawDic, const std::string& key, std::int32_t defaultValue) {
    const auto found = rawDic.find(key);
    return found == rawDic.end() || found->second == Value("") ? defaultValue : ToInt(found->second);
}

Vec3 ConfUtil::ParseVector3(Text strVal) {
    const auto pieces = platform::Split(WithoutParentheses(strVal.value_or("")), ',');
    if (pieces.size() < 3) return {};
    if (const auto read = ReadComponents<3>(pieces)) return {(*read)[0], (*read)[1], (*read)[2]};
    // strVal is not null here: null counts as an empty text, which has fewer than three pieces and
    // has returned above.
    throw platform::FormatError("'" + std::string(*strVal) + "' is no vector.");
}
Vec3 ConfUtil::ToVector3(Text str) { return Extensions::ToVector3(str.value_or("")); }

std::string ConfUtil::FormatFloat(float val) { return platform::Format("{0:0.##}", {val}); }
std::string ConfUtil::FormatFloat_D3(float val) { return platform::Format("{0:0.###}", {val}); }
std::string ConfUtil::FormatVector3ToStr(Vec3 v) { return VectorText(v, FormatFloat); }
std::string ConfUtil::Vector3ToStr(Vec3 v) { return VectorText(v, FormatFloat_D3); }

std::optional<std::vector<std::string>> ConfUtil::Convert2StringList(const ValueList* rawList) {
    // Keeps a missing list apart from an empty one, which gives an empty vector.
    if (!rawList) return std::nullopt;
    std::vector<std::string> texts;
    for (const Value& element : *rawList) texts.push_back(element.ToText());
    return texts;
}

ValueMap ConfUtil::CombineRow2Dic(const std::vector<std::string>& headRow, const ValueList& valueRow) {
    ValueMap row;
    // Where a name comes twice in the head, the later column replaces the earlier one.
    for (std::size_t i = 0; i < std::min(headRow.size(), valueRow.size()); ++i) row[headRow[i]] = valueRow[i];
    return row;
}

std::vector<ResAmount> CfgDataUtils::ParseReward(std::optional<std::string_view> rwd) {
    std::vector<ResAmount> rewards;
    AddRewards(rewards, rwd.value_or(""));
    return rewards;
}
std::vector<ResAmount> CfgDataUtils::ParseReward(const std::vector<std::string>& rewards) {
    std::vector<ResAmount> all;
    // All texts add to the same list, so "gold:5" and "gold:2" end as one amount of 7.
    for (const std::string& text : rewards) AddRewards(all, text);
    return all;
}

}  // namespace Dorrik
