/*
 * Checks the exact bytes of the AI chat records and how troop categories are matched to tips. An
 * object begins with the number of its members, numbers follow in little-endian order, and FF
 * stands for an object that is null. Changing the order or number of members breaks these bytes.
 */
#include "records/ai_assistant.hpp"

#include <gmock/gmock.h>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;
using platform::Deserialize;
using platform::Serialize;

TEST(AiChat, TravelsWithItsQuestionAndAnswers) {
    AiChatRecord record{3, 1.5f, nullptr, {}};
    // Makes the list empty but present, so it is written as a count of 0 and not as missing.
    record.Response.emplace();
    EXPECT_EQ(Serialize(record), Bytes("04 03000000 0000C03F FF 00000000"));

    record.Request = std::make_shared<AiChatRequest>();
    record.Request->AskContent = "a";
    record.Request->CameraFocusPos = {1.5f, 0, -2.25f};
    record.Request->CameraTilt = 9;
    record.Request->SelectedTargetList = {7, 8};
    // The text "raw" is not sent: the answer is written with three members, and reading it back
    // leaves RawAnswerContent unset. The mode takes a single byte, the last FF.
    record.Response->push_back(
        std::make_shared<AiChatResponse>(AiChatResponse{2, std::nullopt, AiChatResponse::Mode_Debug, "raw"}));
    const std::string bytes = Bytes(
        "04 03000000 0000C03F"
        "04 FEFFFFFF 01000000 61 0000C03F 00000000 000010C0 09000000 02000000 07000000 08000000"
        "01000000 03 02000000 FFFFFFFF FF");
    EXPECT_EQ(Serialize(record), bytes);

    const auto read = Deserialize<AiChatRecord>(bytes);
    EXPECT_EQ(read.Request->SelectedTargetList, record.Request->SelectedTargetList);
    EXPECT_TRUE(read.Response->at(0)->IsDebug());
    EXPECT_EQ(read.Response->at(0)->RawAnswerContent, std::nullopt);
    EXPECT_FALSE((AiChatResponse{0, {}, 1, {}}.IsDebug()));
}

TEST(AiChat, TheBattlefieldHasSeventeenNumbers) {
    AiChatBattlefieldStatus status;
    status.CapitalLevel = 1, status.BattleScore = 1.5f, status.BattleCfgId = 17;
    const std::string bytes = Serialize(status);
    // One byte for the count and 17 numbers of 4 bytes: 1 + 17 · 4 = 69. The part from byte 57 on
    // holds the last three numbers.
    ASSERT_EQ(bytes.size(), 69u);
    EXPECT_EQ(bytes.substr(0, 5), Bytes("11 01000000"));
    EXPECT_EQ(bytes.substr(57), Bytes("0000C03F 00000000 11000000"));
}

TEST(AiAssistantUtils, KnowsTheFirstTroopsOfSomeCategories) {
    const auto tip = [](auto... categories) {
        // Joins the categories as bits; the casts are needed because a scoped enum has no | of its
        // own. At least one category must be given.
        return AiAssistantUtils::GetTroopTipCategory(static_cast<UnitCategory>((static_cast<std::int32_t>(categories) | ...)));
    };
    EXPECT_EQ(tip(UnitCategory::突击炮), AaAutoEvtType::FirstGotTroop_突击炮);
    EXPECT_EQ(tip(UnitCategory::None), AaAutoEvtType::None);
    EXPECT_EQ(tip(UnitCategory::轻步兵), AaAutoEvtType::None);
    // With several categories set, one tip wins, whatever order they are named in, since the bits
    // are joined first.
    EXPECT_EQ(tip(UnitCategory::突击炮, UnitCategory::榴弹炮), AaAutoEvtType::FirstGotTroop_榴弹炮);
    EXPECT_EQ(tip(UnitCategory::侦察机, UnitCategory::运输机), AaAutoEvtType::FirstGotTroop_运输机);
    EXPECT_TRUE(AiAssistantUtils::IsAiAssistantPlayer(1));
    EXPECT_FALSE(AiAssistantUtils::IsAiAssistantPlayer(1001));
    EXPECT_EQ(Serialize(AaAutoTipEvt{static_cast<std::int32_t>(AaAutoEvtType::TroopOutOfAmmo), 7}),
              Bytes("02 0D000000 07000000"));
}
