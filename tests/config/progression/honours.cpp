/*
 * Checks medals, honour levels, bulletins and external notices. Medals and honour levels both turn
 * an amount into a step by comparing it with targets, but they differ in how they answer below the
 * first target. Bulletins are tested on single items without a table, the rest through tables
 * installed by each test.
 */
#include "config/progression/honours.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

HonorMedalCfgItem Medal(std::int32_t id, std::int32_t medalType, std::vector<std::int32_t> targets = {}) {
    HonorMedalCfgItem row;
    row.Id = id, row.MedalType = medalType, row.TargetAmount = std::move(targets);
    return row;
}

HonorRewardCfgItem Level(std::int32_t id, std::int32_t target) {
    HonorRewardCfgItem row;
    row.Id = id, row.Target = target;
    return row;
}

ExternalNoticeCfgItem Notice(std::int32_t id, ExternalNoticeType type) {
    ExternalNoticeCfgItem row;
    row.Id = id, row.NoticeType = type;
    return row;
}

}  // namespace

class HonoursTest : public GameTest {};

TEST_F(HonoursTest, MedalsHaveSteps) {
    TestTables()
        .With(&Tables::HonorMedalCfgData, Medal(1, 1, {10, 50, 100}), Medal(2, 2, {50, 10}), Medal(3, 5), Medal(4, 2))
        .Install();
    const HonorMedalCfgData& table = *CfgProvider::GetHonorMedalCfgData();
    // The step is the index of the last target reached, or -1 for none: 99 reaches 10 and 50 but
    // not 100, so it is 1. Targets need not rise: for medal 2, 20 misses the 50 but reaches the 10
    // after it, which gives 1. An unknown medal gives 0, not -1.
    for (const auto& [medal, amount, step] :
         {std::tuple(1, 9, -1), {1, 10, 0}, {1, 99, 1}, {1, 100, 2}, {1, 1000, 2}, {2, 20, 1}, {3, 5, -1}, {9, 5, 0}})
        EXPECT_EQ(table.CalcAchieveTargetNum(medal, amount), step) << medal << ' ' << amount;
    const auto& rows = table.DataList();
    // The rows come in table order, not in the order of the types asked for.
    EXPECT_THAT(table.GetHonorMedals({5, 2}), ElementsAre(rows[1], rows[2], rows[3]));
}

TEST_F(HonoursTest, HonourReachesLevels) {
    TestTables().With(&Tables::HonorRewardCfgData, Level(1, 0), Level(2, 100), Level(3, 300)).Install();
    const HonorRewardCfgData& table = *CfgProvider::GetHonorRewardCfgData();
    EXPECT_EQ(table.MaxLevel, 3);
    // The third number is the next target above the honour. Below the first target the level is
    // still 1 and the next target is 0; past the last level it stays at 300.
    for (const auto& [honor, level, next] : {std::tuple(-5, 1, 0), {50, 1, 100}, {100, 2, 300}, {1000, 3, 300}}) {
        // Left without a value on purpose of the call: GetLevel has to set it for each honour,
        // also at both ends.
        std::int32_t ceiling;
        EXPECT_EQ(table.GetLevel(honor, ceiling), level) << honor;
        EXPECT_EQ(ceiling, next) << honor;
    }
    // Without rows there is no highest level, so the table is refused when it is added.
    EXPECT_THROW(TestTables().With(&Tables::HonorRewardCfgData), platform::InvalidOperationError);
}

TEST(Bulletins, GoToChannels) {
    struct Case {
        std::vector<std::string> Channels;
        std::string Channel;
        bool IsShown;
    };
    // No channels at all means everyone. "*" admits every channel, and "~A" shuts out A whether it
    // comes before or after the star. "~A" alone admits nobody else, so B stays out. Names are
    // case sensitive.
    const Case cases[]{
        {{}, "", true},           {{}, "A", true},           {{"*"}, "", true},   {{"~A", "*"}, "A", false},
        {{"~A", "*"}, "B", true}, {{"*", "~A"}, "A", false}, {{"A"}, "A", true},  {{"A"}, "B", false},
        {{"A"}, "", false},       {{"A", ""}, "B", true},    {{"a"}, "A", false}, {{"~A"}, "B", false},
    };
    for (const Case& one : cases) {
        BulletinCfgDataItem bulletin;
        bulletin.Channels = one.Channels;
        EXPECT_EQ(bulletin.CheckChannel(one.Channel), one.IsShown) << bulletin.ToString() << one.Channel;
    }
}

TEST_F(HonoursTest, NoticesAreFoundByType) {
    constexpr auto update = ExternalNoticeType::版本更新提醒;
    TestTables()
        .With(&Tables::ExternalNoticeCfgData, Notice(1, ExternalNoticeType::活动通知), Notice(2, update), Notice(3, update))
        .Install();
    const ExternalNoticeCfgData& table = *CfgProvider::GetExternalNoticeCfgData();
    // Two rows have this type, and the first in the table is returned.
    EXPECT_EQ(table.GetByNoticeType(update), table.DataList()[1]);
    EXPECT_EQ(table.GetByNoticeType(ExternalNoticeType::战令系统), nullptr);
    // This type is refused although a row for it exists, so the throw depends on the type asked
    // for and not on a failed search. A type that is merely absent gives null.
    EXPECT_THAT([&] { table.GetByNoticeType(ExternalNoticeType::活动通知); },
                ThrowsMessage<platform::Exception>("NoticeType:活动通知 不适用这个方法"));
}

}  // namespace Dorrik
