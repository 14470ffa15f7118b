#include "config/core/mode_rules.hpp"

#include <gmock/gmock.h>

using namespace testing;

namespace Dorrik {

TEST(GameModeHelper, SortsTheModes) {
    const auto modes = [](auto is) {
        std::vector<int> modes;
        for (int mode = 0; mode <= 6; ++mode)
            if (is(mode)) modes.push_back(mode);
        return modes;
    };
    using Helper = GameModeHelper;
    EXPECT_THAT(modes([](int m) { return Helper::IsRegularMode(m); }), ElementsAre(1, 2, 3));
    EXPECT_THAT(modes([](int m) { return Helper::IsNewbieMode(GameMode{m}); }), ElementsAre(1));
    EXPECT_THAT(modes([](int m) { return Helper::IsRegularNormalMode(GameMode{m}); }), ElementsAre(2));
    EXPECT_THAT(modes([](int m) { return Helper::IsRegularEliteMode(GameMode{m}); }), ElementsAre(3));
    EXPECT_THAT(modes([](int m) { return Helper::IsLadderMode(m); }), ElementsAre(4));
    EXPECT_THAT(modes([](int m) { return Helper::IsLegionLeagueMode(m); }), ElementsAre(5));
    EXPECT_THAT(modes([](int m) { return Helper::IsPlayerCanRebornAfterExile(GameMode{m}); }), ElementsAre(1, 2, 3, 5));
}

class LegionLeagueStagesTest : public Test {
protected:
    using Helper = LegionLeagueBattleStageHelper;
    using Stage = LegionLeagueBattleStage;
};

TEST_F(LegionLeagueStagesTest, LeadToOthers) {
    struct Case {
        int Stage, Win, Loss, Group;
    };
    for (const Case& c : {Case{162811, 8241, 0, 1},
                          {162812, 8241, 0, 1},
                          {162831, 8243, 0, 3},
                          {162842, 8244, 0, 4},
                          {8241, 4221, 0, 1},
                          {8242, 4221, 0, 2},
                          {8243, 4222, 0, 3},
                          {4221, 2211, 2212, 0},
                          {4222, 2211, 2212, 0},
                          {2211, 0, 0, 0},
                          {2212, 0, 0, 0},
                          {999999, 0, 0, 0}}) {
        Stage next{1};
        EXPECT_EQ(Helper::TryGetNextWinStage(Stage{c.Stage}, next), c.Win != 0) << c.Stage;
        EXPECT_EQ(next, Stage{c.Win}) << c.Stage;
        EXPECT_EQ(Helper::TryGetNextLossStage(Stage{c.Stage}, next), c.Loss != 0) << c.Stage;
        EXPECT_EQ(next, Stage{c.Loss}) << c.Stage;
        EXPECT_EQ(Helper::GetGroupCompetitionIndex(Stage{c.Stage}), c.Group) << c.Stage;
    }
}

TEST_F(LegionLeagueStagesTest, BelongToRounds) {
    const auto range = [](auto is) {
        std::vector<int> inside;
        for (const int stage : {2210, 2211, 2212, 3000, 4220, 4221, 4222, 4223, 8240, 8241, 8244, 8245, 100000, 162810, 162811,
                                162842, 162843, 999999})
            if (is(Stage{stage})) inside.push_back(stage);
        return inside;
    };
    EXPECT_THAT(range(Helper::IsGroupCompetition), ElementsAre(8241, 8244, 8245, 100000, 162810, 162811, 162842));
    EXPECT_THAT(range(Helper::IsFirstGroupCompetition), ElementsAre(162811, 162842));
    EXPECT_THAT(range(Helper::IsSecondGroupCompetition), ElementsAre(8241, 8244));
    EXPECT_THAT(range(Helper::IsFinalsCompetition), ElementsAre(2211, 2212, 3000, 4220, 4221, 4222));
    EXPECT_THAT(range(Helper::IsFirstFinalsCompetition), ElementsAre(4221, 4222));
    EXPECT_THAT(range(Helper::IsSecondFinalsCompetition), ElementsAre(2211, 2212));
    EXPECT_THAT(range(Helper::IsChampionshipBattle), ElementsAre(2211));
    EXPECT_THAT(range(Helper::IsBronzeBattle), ElementsAre(2212));
    EXPECT_THAT(range(Helper::IsQualifying), ElementsAre(999999));
}

TEST(CityTagUtils, TellsTheKindOfACity) {
    using enum CityTag;
    for (const auto& [tech, tag] : {std::pair(1, Fortress), {2, Seaport}, {0, Resource}, {3, Resource}, {-1, Resource}})
        EXPECT_EQ(CityTagUtils::GetCityTag(tech), tag);
}

}  // namespace Dorrik
