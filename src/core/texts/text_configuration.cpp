/*
 * Turns a JSON text into a head line, an index of column names and a call to the derived class's
 * Load. LoadConfig runs these steps in order and remembers the text, so that the same one isn't
 * parsed twice.
 */
#include "core/texts/text_configuration.hpp"

#include "platform/data/json.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

using platform::Log;
using platform::Value;
using platform::ValueList;
using platform::ValueMap;

namespace {

// No text and malformed JSON both end as an empty Value, which ParseHeadLine logs as an error.
Value ParseOrNone(const std::optional<std::string>& json) {
    try {
        return json ? platform::ParseJson(*json) : Value();
    } catch (const platform::JsonError&) { return {}; }
}

std::optional<ValueList> AsList(const Value& value) {
    const auto* list = value.TryGet<ValueList>();
    return list ? std::optional(*list) : std::nullopt;
}

}  // namespace

void TextCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
    // A missing text never counts as loaded, so it goes through the steps below each time.
    if (cfgDataContent && cfgDataContent == CfgDataContent) return;
    CfgDataContent = cfgDataContent;
    HeadLineIdxDic.clear();
    try {
        const Value data = ParseOrNone(cfgDataContent);
        // The index has to stand before Load, which may look up columns with GetHeadKeyIndex.
        HeadLineIdxDic = ParseHeadLine(data);
        Load(data);
    } catch (...) {
        CfgDataContent.reset();  // so that the same text fails again instead of counting as loaded
        throw;
    }
}

platform::OrderedMap<std::string, std::int32_t> TextCfgData::ParseHeadLine(const Value& data) {
    if (auto* rows = data.TryGet<ValueList>()) {
        if (rows->empty()) throw platform::IndexOutOfRangeError("The configuration has no head line.");
        headLine = AsList(rows->front());
        // The row is erased in place, so the data that LoadConfig hands to Load begins with the
        // first real row.
        rows->erase(rows->begin());
    } else if (auto* members = data.TryGet<ValueMap>()) {
        const auto found = members->find("headLine");
        if (found != members->end()) {
            headLine = AsList(found->second);
            members->erase(found);
        }
    } else {
        Log::Error("配置文件错误 {ConfigFileName}", ConfigFileName());
    }

    platform::OrderedMap<std::string, std::int32_t> indexes;
    if (!headLine) return indexes;
    for (std::size_t i = 0; i < headLine->size(); ++i) {
        const auto* name = (*headLine)[i].TryGet<std::string>();
        // An entry that isn't a string gets no name but still takes up its place: ["id", 5,
        // "name"] gives id 0 and name 2.
        if (name && !indexes.emplace(*name, static_cast<std::int32_t>(i)).second) throw platform::DuplicateKeyError(*name);
    }
    return indexes;
}

std::int32_t TextCfgData::GetHeadKeyIndex(const std::string& headKey) const {
    const auto found = HeadLineIdxDic.find(headKey);
    if (found != HeadLineIdxDic.end()) return found->second;
    Log::Error("{HeadKey} 不存在,请检查配置文件", headKey);
    return 0;
}

}  // namespace Dorrik
