// Preferences with more types than the store has, and settings objects that keep themselves:
//
//     class AudioSettings : public PlayerPrefs<AudioSettings> {
//     public:
//         float Volume = 0.8f;
//         AudioSettings() : PlayerPrefs([](const std::string& key) { return "Audio." + key; }) { Open(); }
//         static void Members(auto& self, auto&& v) { v("Volume", self.Volume); }
//     };
//
// PlayerPrefs stores every property under its name, SingleJsonPersistentFile all of them in one file.
#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "platform/basics/console.hpp"
#include "platform/data/json.hpp"
#include "platform/device/device.hpp"
#include "platform/device/files.hpp"
#include "platform/device/preferences.hpp"

namespace Dorrik {

// From the key that the code uses to the one in the store.
using KeyWrapper = std::function<std::string(const std::string& key)>;

// Knows which keys were written through it, so that it can delete them all and leave the others alone. Of two with the same
// wrapper, the one that last gained or lost a key decides which are known.
class PlayerPrefsWithKeyWrapper {
public:
    static constexpr const char* AllKeysKey = "AllKeys";
    // As the code uses them, not wrapped.
    std::set<std::string> AllKeys;

    explicit PlayerPrefsWithKeyWrapper(KeyWrapper keyWrapper = {});

    std::string MakeKey(const std::string& key) const { return _keyWrapper ? _keyWrapper(key) : key; }

    bool GetBool(const std::string& key, bool defaultValue = false) const;
    std::int32_t GetInt(const std::string& key, std::int32_t defaultValue = 0) const;
    float GetFloat(const std::string& key, float defaultValue = 0) const;
    std::string GetString(const std::string& key, const std::string& defaultValue = {}) const;
    std::int64_t GetLong(const std::string& key, std::int64_t defaultValue) const;
    double GetDouble(const std::string& key, std::int64_t defaultValue) const;
    template <class T>
    T GetJson(const std::string& key, T defaultValue) const;

    void SetBool(const std::string& key, bool value);
    void SetInt(const std::string& key, std::int32_t value);
    void SetFloat(const std::string& key, float value);
    void SetString(const std::string& key, const std::string& value);
    void SetLong(const std::string& key, std::int64_t value);
    void SetDouble(const std::string& key, double value);
    template <class T>
    void SetJson(const std::string& key, const T& value) {
        SetString(key, platform::ToJson(value));
    }

    bool HasKey(const std::string& key) const;
    void DeleteKey(const std::string& key);
    void DeleteAll();

private:
    void AddKey(const std::string& key);
    void RemoveKey(const std::string& key);
    void WriteAllKeys();

    KeyWrapper _keyWrapper;
};

template <class T>
T PlayerPrefsWithKeyWrapper::GetJson(const std::string& key, T defaultValue) const {
    const std::string json = GetString(key);
    if (platform::IsBlank(json)) return defaultValue;
    try {
        return platform::FromJson<T>(json);
    } catch (...) {
        platform::Console::Exception(std::current_exception());
        return defaultValue;
    }
}

// What both kinds of settings objects share. The properties of T are its listed members, without those marked LeftOut and those
// that are only computed.
template <class T, class LeftOut = void>
class SettingsObject {
public:
    virtual ~SettingsObject() = default;

    // In memory only, until the next Save.
    void ResetToInitialValues() {
        ForEachProperty([&]<class P>(const std::string& name, P& property) {
            const auto initial = _initialValues.find(name);
            if (initial != _initialValues.end()) property = std::any_cast<const P&>(initial->second);
        });
    }

protected:
    // The last line of the final class's constructor: only there do the members have their first values.
    void Open() {
        CollectInitialValues();
        Load();
    }
    virtual void Load() = 0;
    void CollectInitialValues() {
        ForEachProperty([&](const std::string& name, const auto& property) { _initialValues[name] = property; });
    }

    T& Self() { return static_cast<T&>(*this); }

    template <class Visitor>
    void ForEachProperty(Visitor&& visit) {
        T::Members(Self(), [&]<class M, class... Options>(std::string_view name, M&& member, Options...) {
            constexpr bool canBeSet = !platform::ComputedMember<M> && !std::is_const_v<std::remove_reference_t<M>>;
            if constexpr (canBeSet && !platform::HasOption<LeftOut, Options...>) visit(std::string(name), member);
        });
    }

private:
    std::map<std::string, std::any> _initialValues;
};

template <class T>
class PlayerPrefs : public SettingsObject<T> {
public:
    // A property that can't be written is logged, and the others are written all the same.
    void Save(bool flushToDisk) {
        this->ForEachProperty([&](const std::string& name, const auto& property) {
            LogFailure("Save Error ", name, [&] { Write(name, property); });
        });
        if (flushToDisk) platform::Preferences::Current().Save();
    }

protected:
    explicit PlayerPrefs(KeyWrapper keyWrapper = {}) : _prefs(std::move(keyWrapper)) {}

    // A property that isn't stored or can't be read keeps its value.
    void Load() override {
        this->ForEachProperty([&](const std::string& name, auto& property) {
            LogFailure("Load Error ", name, [&] {
                if (_prefs.HasKey(name)) Read(name, property);
            });
        });
    }

private:
    template <class P, class... Types>
    static constexpr bool isOneOf = (std::is_same_v<P, Types> || ...);
    template <class P>
    static constexpr bool isText = isOneOf<P, std::string, std::optional<std::string>>;
    template <class P>
    static constexpr bool isKeptAsInt = isOneOf<P, std::int32_t, std::uint8_t, std::int16_t>;

    template <class P>
    void Read(const std::string& name, P& property) const {
        if constexpr (isText<P>) property = _prefs.GetString(name);
        else if constexpr (isKeptAsInt<P>) property = static_cast<P>(_prefs.GetInt(name));
        else if constexpr (std::is_same_v<P, std::int64_t>) property = _prefs.GetLong(name, 0);
        else if constexpr (std::is_same_v<P, float>) property = _prefs.GetFloat(name);
        else if constexpr (std::is_same_v<P, double>) property = _prefs.GetDouble(name, 0);
        else if constexpr (std::is_same_v<P, bool>) property = _prefs.GetBool(name);
        else if constexpr (platform::DescribedEnum<P>)
            property = platform::ParseEnum<P>(_prefs.GetString(name)).value_or(property);
        else property = _prefs.GetJson(name, P());
    }

    template <class P>
    void Write(const std::string& name, const P& property) {
        if constexpr (std::is_same_v<P, std::optional<std::string>>) _prefs.SetString(name, property.value_or(""));
        else if constexpr (isText<P>) _prefs.SetString(name, property);
        else if constexpr (isKeptAsInt<P>) _prefs.SetInt(name, property);
        else if constexpr (std::is_same_v<P, std::int64_t>) _prefs.SetLong(name, property);
        else if constexpr (std::is_same_v<P, float>) _prefs.SetFloat(name, property);
        else if constexpr (std::is_same_v<P, double>) _prefs.SetDouble(name, property);
        else if constexpr (std::is_same_v<P, bool>) _prefs.SetBool(name, property);
        else if constexpr (platform::DescribedEnum<P>) _prefs.SetString(name, platform::EnumText(property));
        else _prefs.SetJson(name, property);
    }

    static void LogFailure(const char* what, const std::string& name, const auto& action) {
        try {
            action();
        } catch (...) {
            platform::Console::Error(what + name);
            platform::Console::Exception(std::current_exception());
        }
    }

    PlayerPrefsWithKeyWrapper _prefs;
};

// Members marked JsonIgnored are neither stored nor reset.
template <class T>
class SingleJsonPersistentFile : public SettingsObject<T, platform::JsonIgnored> {
public:
    // Without a file nothing changes; one that isn't the JSON of these settings is logged and resets them.
    void Load() override {
        if (!platform::FileExists(_filePath)) return;
        const std::string json = platform::ReadFile(_filePath);
        try {
            platform::FillFromJson(json, this->Self());
        } catch (...) {
            platform::Console::Exception(std::current_exception());
            this->ResetToInitialValues();
        }
    }
    void Save() { platform::ReplaceFile(_filePath, platform::ToJson(this->Self(), platform::JsonStyle::Indented)); }

protected:
    explicit SingleJsonPersistentFile(const std::string& fileName)
        : _filePath(platform::JoinPath(platform::Device::Current().DataFolder, fileName)) {}

private:
    std::string _filePath;
};

// What the client's own services need of a store.
class IPlayerPrefs {
public:
    virtual ~IPlayerPrefs() = default;
    virtual std::int32_t GetInt(const std::string& key, std::int32_t defaultValue) = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual std::string GetString(const std::string& key, const std::string& defaultValue) = 0;
    virtual bool HasKey(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual void Save() = 0;
};

class PlayerPrefsEngine : public IPlayerPrefs {
public:
    std::int32_t GetInt(const std::string& key, std::int32_t defaultValue) override;
    void SetString(const std::string& key, const std::string& value) override;
    std::string GetString(const std::string& key, const std::string& defaultValue) override;
    bool HasKey(const std::string& key) override;
    void DeleteAll() override;
    void Save() override;
};

class DorrikPlayerPrefs {
public:
    static std::int32_t GetInt(const std::string& key, std::int32_t defaultValue) { return BackEnd().GetInt(key, defaultValue); }
    static void SetString(const std::string& key, const std::string& value) { BackEnd().SetString(key, value); }
    static std::string GetString(const std::string& key, const std::string& defaultValue) {
        return BackEnd().GetString(key, defaultValue);
    }
    static bool HasKey(const std::string& key) { return BackEnd().HasKey(key); }
    // Everything in the store, whoever wrote it.
    static void DeleteAll() { BackEnd().DeleteAll(); }
    static void Save() { BackEnd().Save(); }

private:
    static IPlayerPrefs& BackEnd();
};

}  // namespace Dorrik
