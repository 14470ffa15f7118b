/*
 * Keeps the entries in a map and mirrors them to a file of JSON lines. A setter notes the key in
 * _changed, and WriteChanges appends a line for each such key while _room has bytes left;
 * otherwise WriteAll puts the whole map into a new file. The constructor reads the lines in order,
 * so the last one for a key wins. _unsynced stays set through the appends, so that Save still has
 * something to do after them.
 */
#include "platform/device/preferences.hpp"

#include <sstream>
#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"

namespace platform {

namespace {

std::shared_ptr<Preferences>& InUse() {
    static std::shared_ptr<Preferences> preferences = std::make_shared<Preferences>();
    return preferences;
}

// One line an entry: {"Language":"en"}. A float is marked, since it may look like a whole number: {"Volume":{"float":1.0}}.
constexpr const char* floatMark = "float";

// The JSON itself tells the kind: a text is taken as it is, a map has to be a marked float, and
// everything else is read as a 32-bit integer. What throws here costs only this line, since the
// constructor catches it line by line.
std::pair<std::string, Value> ReadEntry(std::string_view line) {
    const Value parsed = ParseJson(line);
    const auto* entry = parsed.TryGet<ValueMap>();
    if (!entry || entry->size() != 1) throw JsonError("An entry has one key and one value.");
    const auto& [key, stored] = *entry->begin();
    if (auto* text = stored.TryGet<std::string>()) return {key, *text};
    if (auto* marked = stored.TryGet<ValueMap>()) {
        float number;
        ReadJson(marked->contains(floatMark) ? marked->at(floatMark) : Value(), number);
        return {key, number};
    }
    std::int32_t number;
    ReadJson(stored, number);
    return {key, number};
}

// So many bytes of replaced lines may stand in the file, and as many as it needs itself. They take a few milliseconds to read.
constexpr std::size_t mostReplaced = 30'000;

std::string Line(const std::string& key, const Value& value) {
    return ToJson(ValueMap{{key, value.Is<float>() ? ValueMap{{floatMark, value}} : value}}) + '\n';
}

}  // namespace

Preferences& Preferences::Current() { return *InUse(); }
void Preferences::Use(std::shared_ptr<Preferences> preferences) { InUse() = std::move(preferences); }

Preferences::Preferences(std::string path) : _path(std::move(path)) {
    if (!FileExists(_path)) return;
    const std::string text = ReadFile(_path);
    // Without a newline at its end the text stops in the middle of an entry, and an appended line
    // would merge with that rest. _room then stays 0, so the next change writes the file anew.
    bool isSound = text.ends_with('\n');
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        try {
            auto [key, value] = ReadEntry(line);
            _values[std::move(key)] = std::move(value);
        } catch (const Exception& error) {
            Console::Error("A line of the preferences in " + _path + " can't be read and is left out: " + error.Message());
            isSound = false;
        }
    }
    // A file of 12'000 bytes leaves room for 18'000 more; one of 30'000 or above leaves none. How
    // many of its lines are replaced ones is not counted here.
    if (isSound && text.size() < mostReplaced) _room = mostReplaced - text.size();
}

std::int32_t Preferences::GetInt(std::string_view key, std::int32_t defaultValue) const {
    const auto found = _values.find(std::string(key));
    const auto* value = found == _values.end() ? nullptr : found->second.TryGet<std::int32_t>();
    return value ? *value : defaultValue;
}

float Preferences::GetFloat(std::string_view key, float defaultValue) const {
    const auto found = _values.find(std::string(key));
    const auto* value = found == _values.end() ? nullptr : found->second.TryGet<float>();
    return value ? *value : defaultValue;
}

std::string Preferences::GetString(std::string_view key, std::string_view defaultValue) const {
    const auto found = _values.find(std::string(key));
    const auto* value = found == _values.end() ? nullptr : found->second.TryGet<std::string>();
    return value ? *value : std::string(defaultValue);
}

// An equal value ends here, so setting the same thing in every frame writes nothing.
void Preferences::Set(std::string_view key, Value value) {
    Value& stored = _values[std::string(key)];
    if (stored == value) return;
    stored = std::move(value);
    _changed.emplace(key);
    _unsynced = true;
}

void Preferences::SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Set(key, value); }

bool Preferences::HasKey(std::string_view key) const { return _values.contains(std::string(key)); }

void Preferences::DeleteKey(std::string_view key) {
    if (_values.erase(std::string(key)) == 0) return;
    _changed.emplace(key);
    _unsynced = true;
    // A line can set a key but not remove it, so a deletion needs the whole file written anew. No
    // room also keeps WriteChanges from looking up the deleted key with at, which would throw.
    _room = 0;
}

// Each key is copied first, because DeleteKey still uses it after erasing the entry that held it.
void Preferences::DeleteAll() {
    while (!_values.empty()) DeleteKey(std::string(_values.back().first));
}

void Preferences::WriteAll(bool durable) {
    _changed.clear();  // also after a failure: the next change or Save tries again, not every frame
    _room = 0;
    if (_path.empty()) return;
    std::string lines;
    for (const auto& [key, value] : _values) lines += Line(key, value);
    ReplaceFile(_path, lines, durable);
    // Content of 5'000 bytes gives room for 35'000 more. This is reached only when ReplaceFile has
    // not thrown; after a failure the room stays 0 and the next write is a full one again.
    _room = lines.size() + mostReplaced;
    // Without durable the bytes may still wait in the system's cache, so a later Save has to write
    // again.
    _unsynced = !durable;
}

// A FileError from here reaches the caller, while WriteChanges logs it.
void Preferences::Save() {
    if (_unsynced) WriteAll(true);
}

void Preferences::WriteChanges() {
    if (_changed.empty()) return;
    try {
        std::string lines;
        if (_room > 0)
            for (const std::string& key : _changed) lines += Line(key, _values.at(key));
        // Without room lines is empty, and 0 >= 0 leads to WriteAll too; a store in memory takes
        // this way as well. If the file has gone, appending would bring back only the changed
        // entries.
        if (lines.size() >= _room || !FileExists(_path)) return WriteAll(false);
        // Cleared before the append, so a failing one is not repeated each frame. The room is 0 by
        // then, and the next change writes the whole map with these entries in it.
        _changed.clear();
        const std::size_t left = std::exchange(_room, 0) - lines.size();  // none after a failure, which may leave half a line
        AppendToFile(_path, lines);
        _room = left;
    } catch (const FileError& error) { Console::Error(error.Message()); }
}

}  // namespace platform
