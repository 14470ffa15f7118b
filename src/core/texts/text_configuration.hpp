// Settings that are read from JSON texts. Where the text is a table, its first line or the key "headLine" names the columns.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/value.hpp"

namespace Dorrik {

class ITextCfgData {
public:
    virtual ~ITextCfgData() = default;
    virtual std::optional<std::string> ConfigFileName() const = 0;
    virtual void LoadConfig(const std::optional<std::string>& cfgDataContent) = 0;
    virtual bool IsRelativeToFile(std::string_view fileName) const = 0;
};

class TextCfgData : public ITextCfgData {
public:
    // The text of the last load, none where that failed.
    std::optional<std::string> CfgDataContent;
    // From a column's name to its place in a row.
    platform::OrderedMap<std::string, std::int32_t> HeadLineIdxDic;

    // Does nothing for the text that is loaded already.
    void LoadConfig(const std::optional<std::string>& cfgDataContent) override;
    bool IsRelativeToFile(std::string_view fileName) const override { return ConfigFileName() == fileName; }

    // Takes the head line out of the data. Without one, that of an earlier load holds.
    platform::OrderedMap<std::string, std::int32_t> ParseHeadLine(const platform::Value& data);
    // 0 and an error in the log for an unknown column.
    std::int32_t GetHeadKeyIndex(const std::string& headKey) const;

protected:
    // The data without its head line; none where the text was no JSON.
    virtual void Load(const platform::Value& data) = 0;

    std::optional<platform::ValueList> headLine;
};

}  // namespace Dorrik
