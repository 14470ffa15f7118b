#include "core/services/blackboards.hpp"

namespace Dorrik {

using platform::Value;

void Blackboard::Put(const std::string& key, Value value) {
    if (value.IsNone()) _values.erase(key);
    else _values.insert_or_assign(key, std::move(value));
}

Value Blackboard::Get(const std::string& key) const {
    const auto found = _values.find(key);
    return found == _values.end() ? Value() : found->second;
}

Value Blackboard::Pop(const std::string& key) {
    const auto popped = _values.extract(key);
    return popped ? std::move(popped.mapped()) : Value();
}

bool SGData::GetBool(const std::string& key, bool defaultValue, DataScope scope) {
    return Cast2Bool(Get(key, scope), defaultValue);
}
std::int32_t SGData::GetInt(const std::string& key, std::int32_t defaultValue, DataScope scope) {
    return Cast2Int(Get(key, scope), defaultValue);
}
float SGData::GetFloat(const std::string& key, float defaultValue, DataScope scope) {
    return Cast2Float(Get(key, scope), defaultValue);
}
SGData::Text SGData::GetString(const std::string& key, const Text& defaultValue, DataScope scope) {
    return Cast2String(Get(key, scope), defaultValue);
}
bool SGData::PopBool(const std::string& key, bool defaultValue, DataScope scope) {
    return Cast2Bool(Pop(key, scope), defaultValue);
}
std::int32_t SGData::PopInt(const std::string& key, std::int32_t defaultValue, DataScope scope) {
    return Cast2Int(Pop(key, scope), defaultValue);
}
float SGData::PopFloat(const std::string& key, float defaultValue, DataScope scope) {
    return Cast2Float(Pop(key, scope), defaultValue);
}
SGData::Text SGData::PopString(const std::string& key, const Text& defaultValue, DataScope scope) {
    return Cast2String(Pop(key, scope), defaultValue);
}

void SGData::ClearAll() {
    if (Exist()) Inst()->sceneScopeDataDic.Clear();
    gameScopeDataDic.Clear();
}

void TempData::Construct() {
    Owner().KeepAcrossScenes();
    Owner().Name = platform::TypeName<TempData>();
}

void TempData::Clear() {
    if (Exist()) Inst()->_dict.Clear();
}

}  // namespace Dorrik
