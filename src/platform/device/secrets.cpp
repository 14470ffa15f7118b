/*
 * Stores named texts as one encrypted JSON map. Get, Set and Delete each read and decrypt the file
 * anew, and a change writes the whole map back. With an empty path a map in memory takes the place
 * of both files.
 */
#include "platform/device/secrets.hpp"

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/data/crypto.hpp"
#include "platform/data/json.hpp"
#include "platform/device/files.hpp"

namespace platform {

namespace {

constexpr std::size_t keySize = 32;

std::shared_ptr<Secrets>& InUse() {
    static std::shared_ptr<Secrets> secrets = std::make_shared<Secrets>();
    return secrets;
}

}  // namespace

Secrets& Secrets::Current() { return *InUse(); }
void Secrets::Use(std::shared_ptr<Secrets> secrets) { InUse() = std::move(secrets); }

std::optional<std::string> Secrets::Get(std::string_view name) const {
    const ValueMap secrets = Read();
    const auto found = secrets.find(std::string(name));
    return found == secrets.end() ? std::nullopt : std::optional(found->second.ToText());
}

void Secrets::Set(std::string_view name, std::string_view secret) {
    ValueMap secrets = Read();
    secrets[std::string(name)] = std::string(secret);
    Write(std::move(secrets));
}

void Secrets::Delete(std::string_view name) {
    ValueMap secrets = Read();
    // An unknown name writes nothing, so no files are made for it.
    if (secrets.erase(std::string(name)) > 0) Write(std::move(secrets));
}

ValueMap Secrets::Read() const {
    if (_path.empty()) return _inMemory;
    try {
        // Before the first secret there is no file; that is normal and gives no warning.
        if (!FileExists(_path)) return {};
        const auto text = Decrypt(ReadFile(_keyPath), ReadFile(_path));
        if (!text) throw FormatError("The key doesn't fit.");
        return FromJson<ValueMap>(*text);
    } catch (const Exception& error) {
        Console::Warning("The stored secrets can't be read and count as none: " + error.Message());
        return {};
    }
}

void Secrets::Write(ValueMap secrets) {
    if (_path.empty()) {
        _inMemory = std::move(secrets);
        return;
    }
    try {
        std::string key = FileExists(_keyPath) ? ReadFile(_keyPath) : "";
        // A key that isn't 32 bytes long, a missing one included, is replaced by a new one, which
        // the next line already encrypts with. The key is stored first: the other way round, a
        // kill in between could leave a file whose key was never kept.
        if (key.size() != keySize) ReplacePrivateFile(_keyPath, key = RandomBytes(keySize));
        ReplacePrivateFile(_path, Encrypt(key, ToJson(secrets)));
    } catch (const Exception& error) { Console::Error("Secrets could not be stored: " + error.Message()); }
}

}  // namespace platform
