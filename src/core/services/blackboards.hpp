// Values by name that screens and scenes leave for each other. Each keeps the exact type it was put in with: a 32-bit integer is
// no float. Putting none removes the key.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <unordered_map>

#include "core/services/singletons.hpp"
#include "platform/basics/value.hpp"

namespace Dorrik {

class Blackboard {
public:
    void Put(const std::string& key, platform::Value value);
    // None where the key isn't there.
    platform::Value Get(const std::string& key) const;
    platform::Value Pop(const std::string& key);
    bool Has(const std::string& key) const { return _values.contains(key); }
    void Clear() { _values.clear(); }

private:
    std::unordered_map<std::string, platform::Value> _values;
};

// One blackboard that lasts as long as the scene, and one that lasts as long as the game.
class SGData : public ComponentSingletonAC<SGData> {
public:
    enum class DataScope : std::int32_t { Scene, Game };
    using Text = std::optional<std::string>;

    static void Put(const std::string& key, platform::Value value, DataScope scope = DataScope::Scene) {
        In(scope).Put(key, std::move(value));
    }
    static platform::Value Get(const std::string& key, DataScope scope = DataScope::Scene) { return In(scope).Get(key); }
    static platform::Value Pop(const std::string& key, DataScope scope = DataScope::Scene) { return In(scope).Pop(key); }
    // False for an empty key.
    static bool HasKey(const std::string& key, DataScope scope = DataScope::Scene) { return !key.empty() && In(scope).Has(key); }

    // The default also where the value has another type; Pop removes the key in any case.
    static bool GetBool(const std::string& key, bool defaultValue = false, DataScope scope = DataScope::Scene);
    static std::int32_t GetInt(const std::string& key, std::int32_t defaultValue = 0, DataScope scope = DataScope::Scene);
    static float GetFloat(const std::string& key, float defaultValue = 0, DataScope scope = DataScope::Scene);
    static Text GetString(const std::string& key, const Text& defaultValue = {}, DataScope scope = DataScope::Scene);
    static bool PopBool(const std::string& key, bool defaultValue = false, DataScope scope = DataScope::Scene);
    static std::int32_t PopInt(const std::string& key, std::int32_t defaultValue = 0, DataScope scope = DataScope::Scene);
    static float PopFloat(const std::string& key, float defaultValue = 0, DataScope scope = DataScope::Scene);
    static Text PopString(const std::string& key, const Text& defaultValue = {}, DataScope scope = DataScope::Scene);

    static bool Cast2Bool(const platform::Value& value, bool defaultValue) { return Cast(value, defaultValue); }
    static std::int32_t Cast2Int(const platform::Value& value, std::int32_t defaultValue) { return Cast(value, defaultValue); }
    static float Cast2Float(const platform::Value& value, float defaultValue) { return Cast(value, defaultValue); }
    static Text Cast2String(const platform::Value& value, const Text& defaultValue) {
        const auto* text = value.TryGet<std::string>();
        return text ? *text : defaultValue;
    }

    // Empties both.
    static void ClearAll();

    void Construct() override { Owner().Name = "SGData"; }
    void Release() override { sceneScopeDataDic.Clear(); }

private:
    static Blackboard& In(DataScope scope) { return scope == DataScope::Scene ? Inst()->sceneScopeDataDic : gameScopeDataDic; }
    template <class T>
    static T Cast(const platform::Value& value, T defaultValue) {
        const T* held = value.TryGet<T>();
        return held ? *held : defaultValue;
    }

    Blackboard sceneScopeDataDic;
    static inline Blackboard gameScopeDataDic;
};

// A blackboard that stays when scenes are loaded, until it is cleared or its object is destroyed.
class TempData : public ComponentSingletonAC<TempData> {
public:
    void Put(const std::string& key, platform::Value value) { _dict.Put(key, std::move(value)); }
    platform::Value Get(const std::string& key) const { return _dict.Get(key); }
    platform::Value Pop(const std::string& key) { return _dict.Pop(key); }
    bool Has(const std::string& key) const { return _dict.Has(key); }
    static void Clear();

    void Construct() override;
    void Release() override { _dict.Clear(); }

private:
    Blackboard _dict;
};

}  // namespace Dorrik
