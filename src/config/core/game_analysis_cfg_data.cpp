/*
 * Keeps a flat set of settings as text and looks them up by key; a load replaces the old ones.
 */
#include "config/core/game_analysis_cfg_data.hpp"

namespace Dorrik {

std::optional<std::string> GameAnalysisCfgData::GetKeyForValue(const std::string& key) const {
    const auto found = DataDic.find(key);
    return found == DataDic.end() ? std::nullopt : std::optional(found->second);
}

bool GameAnalysisCfgData::TryGetValue(const std::string& key, std::optional<std::string>& result) const {
    result = GetKeyForValue(key);
    return result.has_value();
}

void GameAnalysisCfgData::Load(const platform::Value& data) {
    DataDic.clear();
    const auto* members = data.TryGet<platform::ValueMap>();
    // Data that is no map leaves the settings empty without an error, while a null value inside
    // the map throws and keeps the entries before it.
    if (!members) return;
    for (const auto& [key, value] : *members) {
        if (value.IsNone()) throw platform::NullReferenceError("'" + key + "' has no value.");
        DataDic[key] = value.ToText();
    }
}

}  // namespace Dorrik
