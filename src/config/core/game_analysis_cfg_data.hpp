// The settings of game analysis: texts by their keys, from the file "gameAnalysis".
#pragma once

#include <optional>
#include <string>

#include "core/texts/text_configuration.hpp"

namespace Dorrik {

class GameAnalysisCfgData : public TextCfgData {
public:
    platform::OrderedMap<std::string, std::string> DataDic;

    std::optional<std::string> ConfigFileName() const override { return "gameAnalysis"; }
    // None for an unknown key.
    std::optional<std::string> GetKeyForValue(const std::string& key) const;
    bool TryGetValue(const std::string& key, std::optional<std::string>& result) const;

protected:
    void Load(const platform::Value& data) override;
};

}  // namespace Dorrik
