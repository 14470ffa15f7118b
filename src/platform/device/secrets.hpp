// Texts that only this installation may read, by key: sessions, for example.
//
// The file is encrypted with a key of its own, and both belong to the user alone. What can't be read counts as not there. Nothing is
// held in memory, so that deleting the file deletes the secrets.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/basics/value.hpp"

namespace platform {

class Secrets {
public:
    // In memory only, for tests and tools.
    Secrets() = default;
    // The key belongs outside of the folder that holds the file, so that a copy of that folder gives nothing away. It is made with the
    // first secret.
    Secrets(std::string path, std::string keyPath) : _path(std::move(path)), _keyPath(std::move(keyPath)) {}

    static Secrets& Current();
    // Replaces the store in use; until the first call that is one in memory.
    static void Use(std::shared_ptr<Secrets> secrets);

    std::optional<std::string> Get(std::string_view name) const;
    // Both are on the disk when they return. A failure to write is logged.
    void Set(std::string_view name, std::string_view secret);
    void Delete(std::string_view name);

private:
    ValueMap Read() const;
    void Write(ValueMap secrets);

    std::string _path, _keyPath;
    ValueMap _inMemory;
};

}  // namespace platform
