// Configurations that are read from named files, each loaded at first use. The downloaded logic says where the files' contents
// come from.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>

#include "core/texts/text_configuration.hpp"

namespace Dorrik {

class CfgDataCollection {
public:
    // None where the source has no such file. Reading before a source is set is a NullReferenceError.
    static inline std::function<std::optional<std::string>(const std::string& fileName)> CfgContentProvider;
    static inline std::function<std::optional<std::string>(const std::string& fileName)> CfgBytesContentProvider;
    static inline platform::OrderedMap<std::type_index, std::shared_ptr<TextCfgData>> TextCfgDatas;

    // The one T, until all are unloaded. One that failed to load is not kept.
    template <class T>
    static std::shared_ptr<T> GetTextCfg() {
        const auto found = TextCfgDatas.find(typeid(T));
        if (found != TextCfgDatas.end() && found->second) return std::static_pointer_cast<T>(found->second);
        const auto loaded = std::make_shared<T>();
        loaded->LoadConfig(ReadFileContent(loaded->ConfigFileName().value_or("")));
        TextCfgDatas[typeid(T)] = loaded;
        return loaded;
    }
    static void UnloadAll() { TextCfgDatas.clear(); }

    static std::optional<std::string> ReadFileContent(const std::string& fileName);
    static std::optional<std::string> ReadFileBytesContent(const std::string& fileName);
};

}  // namespace Dorrik
