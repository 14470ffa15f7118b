#include "core/servers/login_token.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"

using namespace testing;

namespace Dorrik {

TEST(TokenHelper, ReadsTheClaims) {
    // {"id":"123","acl":2,"t":1000,"new":[1]}
    const std::string token = "x.eyJpZCI6IjEyMyIsImFjbCI6MiwidCI6MTAwMCwibmV3IjpbMV19.any signature";
    EXPECT_EQ(TokenHelper::GetPlayerIdFromToken(token), 123);
    EXPECT_EQ(TokenHelper::GetAccessLevelFromToken(token), 2);
    EXPECT_EQ(TokenHelper::GetTokenPayloadWithoutVerify(token).Time, 1000);

    // {"ID":"letters","ACL":3,"RNV":true,"VID":"ÿ¿?>"}, which needs both letters that are special to addresses.
    const std::string capitals = ".eyJJRCI6ImxldHRlcnMiLCJBQ0wiOjMsIlJOViI6dHJ1ZSwiVklEIjoiw7_Cvz8-In0.";
    const TokenPayload payload = TokenHelper::GetTokenPayloadWithoutVerify(capitals);
    EXPECT_EQ(payload.AccessLevel, 3);
    EXPECT_TRUE(payload.RealNameVerified);
    EXPECT_EQ(payload.DeviceId, "ÿ¿?>");
    EXPECT_EQ(TokenHelper::GetPlayerIdFromToken(capitals), 0);

    EXPECT_EQ(TokenHelper::GetPlayerIdFromToken(".e30."), 0);
    EXPECT_EQ(TokenHelper::GetTokenPayloadWithoutVerify(".e30.").ClientId, std::nullopt);
}

TEST(TokenHelper, RefusesWhatIsNoToken) {
    for (const char* token : {"", "e30", "a.e30", "a.e30.b.c"})
        EXPECT_THROW(TokenHelper::GetTokenPayloadWithoutVerify(token), platform::ArgumentOutOfRangeError) << token;
    for (const char* part : {"e30=", "e3+0", "e30e3", "e 30"})
        EXPECT_THAT([&] { TokenHelper::GetTokenPayloadWithoutVerify("a." + std::string(part) + ".c"); },
                    ThrowsMessage<platform::FormatError>("Fail to decode base64url, payload:" + std::string(part)));
    for (const char* token : {"..", ".Ww.", ".eyJhY2wiOiJ4In0."})  // nothing, "[" and {"acl":"x"}
        EXPECT_THROW(TokenHelper::GetTokenPayloadWithoutVerify(token), platform::JsonError) << token;
}

TEST(TokenPayload, WritesWhatIsThere) {
    EXPECT_EQ(platform::ToJson(TokenPayload("7", 0, 1000, -1)), R"({"t":1000,"utag":null,"id":"7"})");
    TokenPayload full(std::nullopt, 2, 1000, 60);
    full.UTag = "", full.DeviceId = "", full.RealNameVerified = true, full.Ip = 5, full.Age = 30;
    EXPECT_EQ(platform::ToJson(full), R"({"t":1000,"et":1060,"utag":"","id":null,"vid":"","ip":5,"age":30,"rnv":true,"acl":2})");
}

}  // namespace Dorrik
