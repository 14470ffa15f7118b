/*
 * Each value is written as one JSON string and read back by the reverse path. The readers first
 * let TextIn refuse tokens that are not strings; amounts and task records then share TakeApart,
 * while ULIDs have their own parser. Bad text ends in an exception, so no reader returns a
 * half-filled value.
 */
#include "config/core/json_converters.hpp"

#include <fmt/format.h>

#include <utility>

namespace Dorrik {

namespace {

// The result refers to the string inside the token, so it is valid only as long as the token is.
const std::string& TextIn(const platform::Value& token, const char* message) {
    if (auto* text = token.TryGet<std::string>()) return *text;
    throw platform::JsonError(message);
}

// What stands before the first colon, and the number behind it.
std::optional<std::pair<std::string_view, std::int64_t>> TakeApart(std::string_view text) {
    // Later colons stay in the second part: "a:b:5" leaves "b:5", which is no number, so the whole
    // text is refused.
    const auto colon = text.find(':');
    if (colon == text.npos) return std::nullopt;
    const auto count = platform::ParseInteger<std::int64_t>(text.substr(colon + 1));
    // The first part is a view into the text and must not outlive it.
    return count ? std::optional(std::pair(text.substr(0, colon), *count)) : std::nullopt;
}

}  // namespace

void ResAmountConverter::WriteJson(platform::JsonWriter& writer, const ResAmount& value) const {
    writer.Text(value.ToConfigString());
}

ResAmount ResAmountConverter::ReadJson(const platform::Value& token) const {
    const std::string& text = TextIn(token, "Invalid token type for ResAmount");
    const auto parts = TakeApart(text);
    if (!parts) throw platform::JsonError("'" + text + "' is no amount of a resource.");
    return {std::string(parts->first), parts->second};
}

void TaskRecordConverter::WriteJson(platform::JsonWriter& writer, const TaskRecord& value) const {
    writer.Text(fmt::format("{}:{}", value.Td, value.Num));
}

TaskRecord TaskRecordConverter::ReadJson(const platform::Value& token) const {
    const std::string& text = TextIn(token, "Invalid token type for TaskRecord");
    const auto parts = TakeApart(text);
    // A missing pair and a target that is no number both leave td empty and share one error. Past
    // that check parts is therefore set as well.
    const auto td = parts ? platform::ParseInteger<std::int32_t>(parts->first) : std::nullopt;
    if (!td) throw platform::JsonError("Invalid token type for TaskRecord " + text);
    return {*td, parts->second};
}

void UlidConverter::WriteJson(platform::JsonWriter& writer, const platform::Ulid& value) const { writer.Text(value.ToString()); }

platform::Ulid UlidConverter::ReadJson(const platform::Value& token) const {
    const std::string& text = TextIn(token, "Invalid token type for ULID");
    if (const auto id = platform::Ulid::Parse(text)) return *id;
    throw platform::FormatError("'" + text + "' is no ULID.");
}

}  // namespace Dorrik
