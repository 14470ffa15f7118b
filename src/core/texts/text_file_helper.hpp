// Text files in one call. What goes wrong is written to the console and told by the result. While one call works on a file,
// another one for the same file fails.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace Dorrik {

class TextFileHelper {
public:
    // What the calls that ignore the suffix try behind the path, in this order.
    static constexpr std::array<std::string_view, 5> ConfigFileExt{".txt", ".xml", ".json", ".lua", ""};

    // Creates the folder too; a folder that can't be created is an error for the caller.
    static bool SaveTextToFile(const std::string& filePath, std::string_view text);
    static bool AppendTextToFile(const std::string& filePath, std::string_view text);
    // In UTF-8, or as the byte-order mark says. A missing file is created empty.
    static std::optional<std::string> ReadTextFromFile(const std::string& filePath);
    static std::optional<std::string> ReadTextFromFileIgnoreSuffix(const std::string& filePath);
    static bool IsFileExist(const std::string& filePath);
    static bool IsFileExistIgnoreSuffix(const std::string& filePath);
};

}  // namespace Dorrik
