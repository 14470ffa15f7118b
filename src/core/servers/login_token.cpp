#include "core/servers/login_token.hpp"

#include <algorithm>

#include "platform/basics/errors.hpp"
#include "platform/basics/text.hpp"
#include "platform/data/base64_url.hpp"
#include "platform/data/json.hpp"

namespace Dorrik {

TokenPayload TokenHelper::GetTokenPayloadWithoutVerify(std::string_view token) {
    if (std::ranges::count(token, '.') != 2) throw platform::ArgumentOutOfRangeError("token");
    const auto start = token.find('.') + 1;
    const std::string_view part = token.substr(start, token.rfind('.') - start);
    const auto json = platform::FromBase64Url(part);
    if (!json) throw platform::FormatError("Fail to decode base64url, payload:" + std::string(part));
    TokenPayload payload({}, 0, 0, 0);
    platform::FillFromJson(*json, payload);
    return payload;
}

std::int64_t TokenHelper::GetPlayerIdFromToken(std::string_view token) {
    const auto id = GetTokenPayloadWithoutVerify(token).ClientId;
    return id ? platform::ParseInteger<std::int64_t>(*id).value_or(0) : 0;
}

std::int32_t TokenHelper::GetAccessLevelFromToken(std::string_view token) {
    return GetTokenPayloadWithoutVerify(token).AccessLevel;
}

}  // namespace Dorrik
