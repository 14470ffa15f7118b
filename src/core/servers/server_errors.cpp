#include "core/servers/server_errors.hpp"

#include "platform/data/json.hpp"

namespace Dorrik {

Text DkException::GetHumanReadableMessage(std::string_view language) const {
    if (!_i18NMessage) return Message();
    const auto found = _i18NMessage->find(std::string(language));
    if (found != _i18NMessage->end()) return found->second;
    return _i18NMessage->empty() ? Text() : _i18NMessage->begin()->second;
}

std::string DkException::ToJson() const {
    platform::JsonWriter json(platform::JsonStyle::Indented);
    json.BeginObject();
    json.Key("Code");
    WriteJson(json, _code);
    json.Key("Message");
    json.Text(Message());
    json.Key("ErrorSource");
    WriteJson(json, _errorSource);
    json.Key("I18NMessage");
    WriteJson(json, _i18NMessage);
    json.EndObject();
    return json.Take();
}

std::optional<DkException> DkException::FromJson(std::string_view json) {
    platform::Value parsed;
    try {
        parsed = platform::ParseJson(json);
    } catch (const platform::JsonError&) { return std::nullopt; }
    const auto* object = parsed.TryGet<platform::ValueMap>();
    if (!object) return std::nullopt;

    const auto read = [&]<class T>(const char* name, T& target) {
        const auto found = object->find(name);
        ReadJson(found == object->end() ? platform::Value() : found->second, target);
    };
    std::int32_t code{}, source{};
    Text message;
    I18NMessages messages;
    read("Code", code);
    read("Message", message);
    read("ErrorSource", source);
    read("I18NMessage", messages);
    return DkException(code, message, source, {}, messages);
}

LogicException::LogicException(LogicErrorCode errorCode, Text message, Text innerStackTrace, I18NMessages i18NMessage)
    : DkException(static_cast<std::int32_t>(errorCode),
                  message ? std::move(message) : std::string(LogicErrorCodeExtensions::ToDisplayFast(errorCode)),
                  static_cast<std::int32_t>(::Dorrik::ErrorSource::Logic), std::move(innerStackTrace), std::move(i18NMessage)),
      _errorCode(errorCode) {}

}  // namespace Dorrik
