/*
 * Checks the player's switches for notices and battle, in memory, in binary and in JSON. Enable
 * maps a notice type to one switch, and the tests tie that mapping to the order of the bytes.
 */
#include "records/player_settings.hpp"

#include <gtest/gtest.h>

#include "platform/basics/errors.hpp"
#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;

TEST(PlayerSettings, NoticesHaveTheirSwitches) {
    const NotificationSetting fresh;
    // Type 0 is always on; switches 1 to 5 start off and 6 to 10 start on.
    for (std::int32_t i = 0; i <= 10; ++i) EXPECT_EQ(fresh.Enable(NoticeSettingType{i}), i == 0 || i > 5) << i;
    for (std::int32_t i = 1; i <= 10; ++i) {
        std::string bytes = Bytes("0A 00000000000000000000");
        // Byte 0 is the member count, so switch i sits at byte i and only its own type may be on.
        bytes[static_cast<std::size_t>(i)] = 1;
        const auto one = platform::Deserialize<NotificationSetting>(bytes);
        for (std::int32_t k = 1; k <= 10; ++k) EXPECT_EQ(one.Enable(NoticeSettingType{k}), k == i) << i << ' ' << k;
    }
    // Members missing from a shorter record are read as off, even where a new setting has them on.
    EXPECT_FALSE(platform::Deserialize<NotificationSetting>(Bytes("05 0101010101")).Enable(NoticeSettingType::IsSquadNoticeOpen));
    EXPECT_THROW(fresh.Enable(NoticeSettingType{11}), platform::NotImplementedError);
    EXPECT_THROW(fresh.Enable(NoticeSettingType{-1}), platform::NotImplementedError);
}

TEST(PlayerSettings, HaveABinaryFormAndShortNamesInJson) {
    EXPECT_EQ(platform::Serialize(NotificationSetting()), Bytes("0A 0000000000 0101010101"));
    EXPECT_EQ(platform::Serialize(BattleSetting{true, false, 7}), Bytes("03 01 00 07000000"));
    EXPECT_EQ(platform::ToJson(BattleSetting()), R"({"chase":false,"return":false,"threshold":0})");
    EXPECT_TRUE(platform::FromJson<NotificationSetting>(R"({"ready":true})").IsGameReadyNoticeOpen);
}
