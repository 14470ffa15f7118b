/*
 * Puts typed values into the platform's preferences in two ways. PlayerPrefsWithKeyWrapper passes
 * each key through its wrapper and keeps a stored list of the keys it wrote; PlayerPrefsEngine,
 * behind DorrikPlayerPrefs, uses keys as they are and keeps no list. Long integers, doubles and
 * JSON travel as text through SetString and GetString. The wrapper's setters don't call Save; that
 * is left to the caller.
 */
#include "core/device/player_prefs.hpp"

#include <bit>
#include <cstring>

#include "platform/basics/text.hpp"

namespace Dorrik {

using platform::Preferences;

static_assert(std::endian::native == std::endian::little, "A stored double is its bytes as they lie in memory.");

PlayerPrefsWithKeyWrapper::PlayerPrefsWithKeyWrapper(KeyWrapper keyWrapper) : _keyWrapper(std::move(keyWrapper)) {
    // Has to happen in the body: AllKeys is declared before _keyWrapper, so an initializer for it
    // would call MakeKey on a wrapper that isn't constructed yet. A missing or unreadable list
    // gives an empty set.
    AllKeys = GetJson(AllKeysKey, std::set<std::string>());
}

bool PlayerPrefsWithKeyWrapper::GetBool(const std::string& key, bool defaultValue) const {
    // Only 1 counts as true; a stored 2 reads as false.
    return GetInt(key, defaultValue) == 1;
}

std::int32_t PlayerPrefsWithKeyWrapper::GetInt(const std::string& key, std::int32_t defaultValue) const {
    return Preferences::Current().GetInt(MakeKey(key), defaultValue);
}

float PlayerPrefsWithKeyWrapper::GetFloat(const std::string& key, float defaultValue) const {
    return Preferences::Current().GetFloat(MakeKey(key), defaultValue);
}

std::string PlayerPrefsWithKeyWrapper::GetString(const std::string& key, const std::string& defaultValue) const {
    return Preferences::Current().GetString(MakeKey(key), defaultValue);
}

std::int64_t PlayerPrefsWithKeyWrapper::GetLong(const std::string& key, std::int64_t defaultValue) const {
    // An absent key gives an empty text, which is no number, and so the default.
    return platform::ParseInteger<std::int64_t>(GetString(key)).value_or(defaultValue);
}

double PlayerPrefsWithKeyWrapper::GetDouble(const std::string& key, std::int64_t defaultValue) const {
    const std::string text = GetString(key);
    if (platform::IsBlank(text)) return static_cast<double>(defaultValue);
    const auto bytes = platform::FromBase64(text);
    double value;
    // Fewer than 8 bytes can't fill a double. This case is logged, while a blank or absent value
    // above gives the default silently.
    if (!bytes || bytes->size() < sizeof value) {
        platform::Console::Exception(platform::FormatError("The preference " + key + " holds no double: " + text));
        return static_cast<double>(defaultValue);
    }
    std::memcpy(&value, bytes->data(), sizeof value);
    return value;
}

void PlayerPrefsWithKeyWrapper::SetBool(const std::string& key, bool value) { SetInt(key, value); }

void PlayerPrefsWithKeyWrapper::SetInt(const std::string& key, std::int32_t value) {
    Preferences::Current().SetInt(MakeKey(key), value);
    AddKey(key);
}

void PlayerPrefsWithKeyWrapper::SetFloat(const std::string& key, float value) {
    Preferences::Current().SetFloat(MakeKey(key), value);
    AddKey(key);
}

void PlayerPrefsWithKeyWrapper::SetString(const std::string& key, const std::string& value) {
    Preferences::Current().SetString(MakeKey(key), value);
    AddKey(key);
}

void PlayerPrefsWithKeyWrapper::SetLong(const std::string& key, std::int64_t value) { SetString(key, std::to_string(value)); }

void PlayerPrefsWithKeyWrapper::SetDouble(const std::string& key, double value) {
    // The 8 raw bytes in Base64 keep the value exactly, without rounding: 1.0 is stored as
    // "AAAAAAAA8D8=".
    SetString(key, platform::ToBase64({reinterpret_cast<const char*>(&value), sizeof value}));
}

bool PlayerPrefsWithKeyWrapper::HasKey(const std::string& key) const { return Preferences::Current().HasKey(MakeKey(key)); }

void PlayerPrefsWithKeyWrapper::DeleteKey(const std::string& key) {
    Preferences::Current().DeleteKey(MakeKey(key));
    RemoveKey(key);
}

void PlayerPrefsWithKeyWrapper::DeleteAll() {
    // Goes to the store directly, because DeleteKey would erase from AllKeys while this loop walks
    // it.
    for (const std::string& key : AllKeys) Preferences::Current().DeleteKey(MakeKey(key));
    AllKeys.clear();
    WriteAllKeys();
}

void PlayerPrefsWithKeyWrapper::AddKey(const std::string& key) {
    // The list is rewritten only for a new key, so changing a known value costs no second write.
    if (AllKeys.insert(key).second) WriteAllKeys();
}

void PlayerPrefsWithKeyWrapper::RemoveKey(const std::string& key) {
    if (AllKeys.erase(key) > 0) WriteAllKeys();
}

void PlayerPrefsWithKeyWrapper::WriteAllKeys() {
    // Avoids SetString, which would add the list's own key to the list. A value that a caller
    // stores under "AllKeys" is overwritten by the list.
    Preferences::Current().SetString(MakeKey(AllKeysKey), platform::ToJson(AllKeys));
}

std::int32_t PlayerPrefsEngine::GetInt(const std::string& key, std::int32_t defaultValue) {
    return Preferences::Current().GetInt(key, defaultValue);
}
void PlayerPrefsEngine::SetString(const std::string& key, const std::string& value) {
    Preferences::Current().SetString(key, value);
}
std::string PlayerPrefsEngine::GetString(const std::string& key, const std::string& defaultValue) {
    return Preferences::Current().GetString(key, defaultValue);
}
bool PlayerPrefsEngine::HasKey(const std::string& key) { return Preferences::Current().HasKey(key); }
void PlayerPrefsEngine::DeleteAll() { Preferences::Current().DeleteAll(); }
void PlayerPrefsEngine::Save() { Preferences::Current().Save(); }

// The one place that decides which store stands behind DorrikPlayerPrefs; another IPlayerPrefs can
// be put in here without touching its callers.
IPlayerPrefs& DorrikPlayerPrefs::BackEnd() {
    static PlayerPrefsEngine engine;
    return engine;
}

}  // namespace Dorrik
