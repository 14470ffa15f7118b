/*
 * Looks up texts by key in one dictionary and fills it. JSON and ready dictionaries are laid over
 * what is there, while the binary table, read through TableReader, replaces it. GetValue falls
 * back to the key itself, whereas TryGetValue answers false for a missing or blank text.
 */
#include "core/texts/i18n.hpp"

#include <algorithm>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

namespace {

// Looks into the caller's bytes without copying them, so they must outlive the reader. Each read
// goes through Take, which checks the length and moves forward.
class TableReader {
public:
    explicit TableReader(std::span<const std::byte> bytes) : _left(reinterpret_cast<const char*>(bytes.data()), bytes.size()) {}

    std::size_t Left() const { return _left.size(); }

    std::int32_t ReadCount() {
        std::uint32_t count = 0;
        const std::string_view bytes = Take(4);
        // The lowest byte comes first, so the loop starts at the last: 2C 01 00 00 gives 1, then 1
        // * 256 + 44 = 300.
        for (int i = 3; i >= 0; --i) count = count << 8 | static_cast<unsigned char>(bytes[static_cast<std::size_t>(i)]);
        return static_cast<std::int32_t>(count);
    }

    std::string ReadText() {
        std::string text;
        platform::AssignUtf8(text, Take(ReadLength()));
        return text;
    }

private:
    // Seven bits a byte, the lowest first; the highest bit says that another byte follows.
    std::size_t ReadLength() {
        std::uint64_t length = 0;
        // Five bytes at most. AC 02 gives 44 from the first byte and 2 << 7 = 256 from the second,
        // together 300.
        for (int shift = 0; shift < 35; shift += 7) {
            const auto byte = static_cast<unsigned char>(Take(1)[0]);
            length |= std::uint64_t(byte & 0x7F) << shift;
            if (byte < 0x80) return length;
        }
        throw platform::FormatError("A length in the language table is malformed.");
    }

    std::string_view Take(std::size_t count) {
        if (count > _left.size()) throw platform::FormatError("The language table breaks off.");
        const std::string_view taken = _left.substr(0, count);
        _left.remove_prefix(count);
        return taken;
    }

    std::string_view _left;
};

void BreakLines(std::string& text) {
    for (auto at = text.find("\\n"); at != text.npos; at = text.find("\\n", at + 1)) text.replace(at, 2, "\n");
}

}  // namespace

std::string I18N::GetValue(const std::string& key) const {
    const auto found = _languageDict.find(key);
    return key.empty() || found == _languageDict.end() ? key : found->second;
}

std::string I18N::GetValue(const std::string& key, const platform::ValueList& values) const {
    if (key.empty()) return {};
    std::string text = GetValue(key);
    if (!values.empty()) text = platform::Format(text, values);
    // Comes after formatting, so a \n spelled out in one of the values becomes a line break too.
    BreakLines(text);
    return text;
}

void I18N::LoadLanguage(std::string_view json) {
    const platform::Value parsed = platform::ParseJson(json);
    if (parsed.IsNone()) return;
    LanguageDictionary dict;
    // Read into a dictionary of its own first, so an error here leaves the table as it was.
    platform::ReadJson(parsed, dict);
    LoadLanguage(dict);
}

void I18N::LoadLanguage(const LanguageDictionary& dict) {
    for (const auto& [key, value] : dict) _languageDict[key] = value;
}

void I18N::LoadLanguage(std::span<const std::byte> bytes) {
    TableReader reader(bytes);
    const std::int32_t count = reader.ReadCount();
    if (count < 0) throw platform::FormatError("The language table has a negative count.");
    // Cleared only now, so a header that is cut off or a negative count leaves the old table in
    // place.
    _languageDict.clear();
    // The bytes that are left limit the reservation: a count of two billion with 100 bytes left
    // reserves 50 places.
    _languageDict.reserve(std::min(static_cast<std::size_t>(count), reader.Left() / 2));  // an entry takes two bytes at least
    for (std::int32_t i = 0; i < count; ++i) {
        std::string key = reader.ReadText();
        std::string value = reader.ReadText();
        if (!_languageDict.try_emplace(key, std::move(value)).second) throw platform::DuplicateKeyError(key);
    }
}

bool I18N::TryGetValue(const std::string& key, std::string& value) const {
    const auto found = _languageDict.find(key);
    value = found == _languageDict.end() ? "" : found->second;
    return !platform::IsBlank(value);
}

}  // namespace Dorrik
