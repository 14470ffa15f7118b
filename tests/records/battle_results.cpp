/*
 * Checks the derived answers of a player's battle result, such as surrender, total score and
 * marks, and the lookup of a result by player in a pack. The byte test splits the message around
 * the status byte so that it can be exchanged alone.
 */
#include "records/battle_results.hpp"

#include <gmock/gmock.h>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace testing;

namespace Dorrik {

namespace {

std::shared_ptr<PlayerBattleResult> Player(std::int64_t id) {
    auto result = std::make_shared<PlayerBattleResult>();
    result->PlayerId = id;
    return result;
}

}  // namespace

TEST(BattleResults, TellOfSurrenderBesideTheStatus) {
    PlayerBattleResult result;
    result.PlayerId = 7, result.BattleStatus = static_cast<PlayerBattleStatus>(5);
    result.Rewards.emplace().emplace_back("gold", 3);
    result.PlayerRankRewards.emplace();
    const std::string toStatus = Bytes("22 0700000000000000 0000000000000000 00 00000000 00000000 FFFFFFFF 00000000 FFFFFFFF");
    const std::string rest = std::string(14 * 4, '\0') + Bytes("FF") + std::string(4 * 4 + 2, '\0') +
                             Bytes("01000000 03 00000000 FBFFFFFF 04000000 676F6C64 0300000000000000 00000000 FFFFFFFF 01");
    const std::string bytes = platform::Serialize(result);
    EXPECT_EQ(bytes, toStatus + '\x05' + rest);
    EXPECT_TRUE(result.IsLockedSettlement());
    // The tail still ends in the 01 that was written beside status 5, yet with status 1 the answer
    // is false: it follows the status, not the sent byte.
    EXPECT_FALSE(platform::Deserialize<PlayerBattleResult>(toStatus + '\x01' + rest).IsStSurrender());
}

TEST(BattleResults, AddWholePoints) {
    // The battle score loses its fraction towards zero before it is added: -3.7 becomes -3 and
    // gives 97, where cutting the sum 96.3 would give 96.
    for (const auto& [score, total] : {std::pair(12.9f, 112), {-3.7f, 97}}) {
        PlayerBattleResult result;
        result.BattleScore = score, result.TerritoryScore = 100;
        EXPECT_EQ(result.TotalScore(), total);
    }
}

TEST(BattleResults, HaveTheMarksAtHand) {
    PlayerBattleResult result;
    EXPECT_THROW(result.AreaScore(), platform::NullReferenceError);
    result.PlayerMarkData = std::make_shared<PlayerMarkData>();
    result.PlayerMarkData->AreaScore = 3, result.PlayerMarkData->BattleCombatRate = 4;
    EXPECT_EQ(result.AreaScore(), 3);
    EXPECT_EQ(result.BattleCombatRate(), 4);
}

TEST(BattleResults, AreFoundByPlayer) {
    BattleResultPackMsg pack;
    EXPECT_EQ(pack.GetPlayerResult(1), nullptr);
    pack.PlayerList = {Player(1), Player(2), Player(2), nullptr};
    // The first of two results with the same id wins. The search stops there, so it meets the null
    // entry only when looking for 3.
    EXPECT_EQ(pack.GetPlayerResult(2), pack.PlayerList->at(1));
    EXPECT_THROW(pack.GetPlayerResult(3), platform::NullReferenceError);
}

}  // namespace Dorrik
