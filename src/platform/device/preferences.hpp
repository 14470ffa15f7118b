// The installation's small settings: integers, floats and texts by key, in one file that survives a kill at any moment.
//
// The file has a line for each entry, and later lines replace earlier ones: a frame's changes are a few bytes at its end. Only Save,
// a deletion, and many changes write it anew, which takes many times as long.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "platform/basics/value.hpp"

namespace platform {

class Preferences {
public:
    // In memory only, for tests and tools.
    Preferences() = default;
    // Reads the file if there is one. Every entry is a line of its own: a damaged one is logged and left out, the others stay.
    explicit Preferences(std::string path);

    static Preferences& Current();
    // Replaces the store in use; until the first call that is one in memory.
    static void Use(std::shared_ptr<Preferences> preferences);

    // The default also where the key holds another kind.
    std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0) const;
    float GetFloat(std::string_view key, float defaultValue = 0) const;
    std::string GetString(std::string_view key, std::string_view defaultValue = {}) const;
    void SetInt(std::string_view key, std::int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);
    bool HasKey(std::string_view key) const;
    void DeleteKey(std::string_view key);
    void DeleteAll();

    // Writes to the disk and waits until it is there. The frame loop also writes whatever changed in a frame, without waiting for
    // the disk, so that ending the process loses nothing: not on another thread, which might come too late.
    void Save();
    void WriteChanges();

private:
    void Set(std::string_view key, Value value);
    void WriteAll(bool durable);

    std::string _path;
    ValueMap _values;
    std::size_t _room = 0;           // for bytes at the end of the file; without any it is written anew
    std::set<std::string> _changed;  // the keys, since it was last written
    bool _unsynced = false;          // since it was last surely on the disk
};

}  // namespace platform
