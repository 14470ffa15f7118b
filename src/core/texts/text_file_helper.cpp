/*
 * Saves, appends and reads whole text files, turning a FileError into a console message and a
 * false or empty result. Reading passes the raw bytes through Decode, which picks the encoding by
 * the byte-order mark and yields UTF-8. The calls that ignore the suffix first let WithSuffix find
 * an existing file.
 */
#include "core/texts/text_file_helper.hpp"

#include <filesystem>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/basics/value.hpp"
#include "platform/device/files.hpp"

namespace Dorrik {

using platform::Console;
using platform::FileError;

namespace {

void MakeFolderOf(const std::string& filePath) {
    const std::filesystem::path folder = std::filesystem::path(filePath).parent_path();
    // A bare name like "a.txt" has no parent folder and ends here.
    if (folder.empty()) throw platform::ArgumentError("The path names no folder: " + filePath, "filePath");
    std::error_code error;
    if (std::filesystem::is_directory(folder, error)) return;
    std::filesystem::create_directories(folder, error);
    // The code left by is_directory doesn't matter, since create_directories sets it anew.
    if (error) throw FileError("Could not create " + folder.string() + ": " + error.message());
    Console::Info(platform::Format("文件夹({0})不存在, 创建了文件夹!!", {folder.string()}));
}

// Only a FileError becomes false; any other exception passes on to the caller.
bool ReportingFailure(const std::string& filePath, const auto& write) {
    try {
        write();
        return true;
    } catch (const FileError& error) {
        Console::Exception(error);
        Console::Error("SaveTextToFile ERROR:" + filePath);
        return false;
    }
}

// Units of two or four bytes. What is cut off or no character becomes U+FFFD.
std::string DecodeUnits(std::string_view bytes, std::size_t width, bool highFirst) {
    constexpr char16_t replacement = 0xFFFD;
    std::u16string text;
    for (; bytes.size() >= width; bytes.remove_prefix(width)) {
        char32_t unit = 0;
        // Builds the unit from its highest byte down. The bytes 41 00 with the low byte first are
        // read from the back and give 0x0041.
        for (std::size_t i = 0; i < width; ++i)
            unit = unit << 8 | static_cast<unsigned char>(bytes[highFirst ? i : width - 1 - i]);
        // Two-byte units are UTF-16 already, surrogates included, and are copied as they are. A
        // four-byte unit in the surrogate range 0xD800 to 0xDFFF is no character and gets the
        // replacement.
        if (width == 2 || unit < 0xD800 || (0xE000 <= unit && unit <= 0xFFFF)) {
            text += static_cast<char16_t>(unit);
        } else if (0x10000 <= unit && unit <= 0x10FFFF) {
            // Splits the character into a surrogate pair; 0xD7C0 is 0xD800 less the 0x10000 offset
            // shifted by ten. 0x1F600 gives 0xD7C0 + 0x7D = 0xD83D and 0xDC00 + 0x200 = 0xDE00.
            text += static_cast<char16_t>(0xD7C0 + (unit >> 10));
            text += static_cast<char16_t>(0xDC00 + (unit & 0x3FF));
        } else {
            text += replacement;
        }
    }
    if (!bytes.empty()) text += replacement;
    return platform::ToUtf8(text);
}

std::string Decode(std::string_view bytes) {
    using namespace std::string_view_literals;
    // The four-byte mark begins with the same FF FE as the two-byte one, so it has to be tested
    // first; otherwise UTF-32 would be read as UTF-16.
    if (bytes.starts_with("\xFF\xFE\0\0"sv)) return DecodeUnits(bytes.substr(4), 4, false);
    if (bytes.starts_with("\0\0\xFE\xFF"sv)) return DecodeUnits(bytes.substr(4), 4, true);
    if (bytes.starts_with("\xFF\xFE"sv)) return DecodeUnits(bytes.substr(2), 2, false);
    if (bytes.starts_with("\xFE\xFF"sv)) return DecodeUnits(bytes.substr(2), 2, true);
    if (bytes.starts_with("\xEF\xBB\xBF"sv)) bytes.remove_prefix(3);
    std::string text;
    platform::AssignUtf8(text, bytes);
    return text;
}

// For "cfg/a" this tries "cfg/a.txt" first and "cfg/a" itself last, because the last suffix is
// empty.
std::optional<std::string> WithSuffix(const std::string& filePath) {
    for (const std::string_view suffix : TextFileHelper::ConfigFileExt)
        if (std::string path = filePath + std::string(suffix); platform::FileExists(path)) return path;
    return std::nullopt;
}

}  // namespace

bool TextFileHelper::SaveTextToFile(const std::string& filePath, std::string_view text) {
    // Stands outside ReportingFailure, so that a folder error reaches the caller instead of
    // becoming false.
    MakeFolderOf(filePath);
    return ReportingFailure(filePath, [&] { platform::ReplaceFileAlone(filePath, text); });
}

bool TextFileHelper::AppendTextToFile(const std::string& filePath, std::string_view text) {
    return ReportingFailure(filePath, [&] { platform::AppendToFileAlone(filePath, text); });
}

std::optional<std::string> TextFileHelper::ReadTextFromFile(const std::string& filePath) {
    try {
        return Decode(platform::ReadFileAlone(filePath));
    } catch (const FileError& error) {
        Console::Exception(error);
        Console::Error("ReadTextToFile ERROR:" + filePath);
        return std::nullopt;
    }
}

std::optional<std::string> TextFileHelper::ReadTextFromFileIgnoreSuffix(const std::string& filePath) {
    const auto path = WithSuffix(filePath);
    // No match returns before any read and without a message.
    if (!path) return std::nullopt;
    try {
        return Decode(platform::ReadFileAlone(*path));
    } catch (const FileError& error) {
        Console::Exception(error);
        return std::nullopt;
    }
}

bool TextFileHelper::IsFileExist(const std::string& filePath) { return platform::FileExists(filePath); }
bool TextFileHelper::IsFileExistIgnoreSuffix(const std::string& filePath) { return WithSuffix(filePath).has_value(); }

}  // namespace Dorrik
