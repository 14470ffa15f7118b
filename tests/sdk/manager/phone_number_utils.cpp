#include "sdk/manager/phone_number_utils.hpp"

#include <gtest/gtest.h>

#include "platform/basics/errors.hpp"

namespace Dorrik::QuilpSDK {

TEST(PhoneNumberUtils, JoinsAndParts) {
    EXPECT_EQ(PhoneNumberUtils::GetFullPhoneNumber("86", "13800138000"), "(86)13800138000");
    EXPECT_EQ(PhoneNumberUtils::GetFullPhoneNumber(std::nullopt, "1"), "()1");

    const struct {
        std::string Phone;
        std::optional<std::string> Code, Number;
    } cases[] = {{"(86)13800138000", "86", "13800138000"},
                 {"(86)138001380009999", "86", "13800138000"},
                 {"(1684)138 0013", "1684", "138"},
                 {"+86 138", {}, {}},
                 {"86-138", {}, {}},
                 {"(12345)1", {}, {}},
                 {"()1", {}, {}},
                 {"(86)", {}, {}},
                 {" (86)1", {}, {}}};
    for (const auto& [phone, code, number] : cases) {
        std::optional<std::string> foundCode = "old", foundNumber = "old";
        EXPECT_EQ(PhoneNumberUtils::ParsePhoneNumber(phone, foundCode, foundNumber), code.has_value()) << phone;
        EXPECT_EQ(foundCode, code) << phone;
        EXPECT_EQ(foundNumber, number) << phone;
    }
    std::optional<std::string> ignored;
    EXPECT_THROW(PhoneNumberUtils::ParsePhoneNumber(std::nullopt, ignored, ignored), platform::ArgumentNullError);

    EXPECT_TRUE(PhoneNumberUtils::IsChinaCountryCode("86"));
    for (const char* code : {"+86", "086", ""}) EXPECT_FALSE(PhoneNumberUtils::IsChinaCountryCode(code)) << code;
}

}  // namespace Dorrik::QuilpSDK
