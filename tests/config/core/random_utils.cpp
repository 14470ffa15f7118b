#include "config/core/random_utils.hpp"

#include <string>

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class RandomUtilsTest : public GameTest {
protected:
    void SetUp() override { platform::Random::Seed(1); }

    // How often each of three entries came in 3000 draws.
    static std::array<int, 3> Count(auto draw) {
        std::array<int, 3> counts{};
        for (int i = 0; i < 3000; ++i) ++counts[draw()];
        return counts;
    }
    const std::vector<int> Entries{0, 1, 2};
};

TEST_F(RandomUtilsTest, WeightsDecideHowOftenAnEntryComes) {
    const std::vector<float> weights{1, 0, 3};
    const auto byWeight = ElementsAre(AllOf(Gt(650), Lt(850)), 0, _);
    EXPECT_THAT(Count([&] { return RandomUtils::Choose(weights); }), byWeight);
    EXPECT_THAT(Count([&] { return RandomUtils::Choose(Entries, weights); }), byWeight);
    EXPECT_THAT(Count([&] { return RandomUtils::RandomChoose(Entries, weights, 1, true).at(0); }), byWeight);
    EXPECT_THAT(Count([&] { return RandomUtils::AvgRandomChoose(Entries); }), Each(AllOf(Gt(900), Lt(1100))));
    EXPECT_THAT(Count([&] { return RandomUtils::Choose(0.25f); }), ElementsAre(_, AllOf(Gt(650), Lt(850)), 0));
}

TEST_F(RandomUtilsTest, CertainThingsAreCertain) {
    for (int i = 0; i < 100; ++i) {
        EXPECT_FALSE(RandomUtils::Choose(0.0f));
        EXPECT_FALSE(RandomUtils::Choose(-1.0f));
        EXPECT_TRUE(RandomUtils::Choose(1.0f));
    }
    EXPECT_EQ(RandomUtils::Choose(std::vector<float>{0, 0}), 1);
    EXPECT_EQ(RandomUtils::Choose(std::vector<float>{}), -1);
}

TEST_F(RandomUtilsTest, NothingToChooseIsAnError) {
    EXPECT_THROW(RandomUtils::AvgRandomChoose(std::vector<int>()), platform::IndexOutOfRangeError);
    EXPECT_THAT([&] { RandomUtils::Choose(Entries, {1}); }, ThrowsMessage<platform::Exception>("invalid args!"));
    EXPECT_THAT([&] { RandomUtils::Choose(Entries, {0, 0, 0}); }, ThrowsMessage<platform::Exception>("nothing choose"));
    EXPECT_THAT(RandomUtils::RandomChoose(Entries, {1}, 1, true), IsEmpty());
    EXPECT_THAT(TakeTexts(), ElementsAre("invalid args!"));
}

TEST_F(RandomUtilsTest, WithoutRepeatsEachComesOnce) {
    for (int i = 0; i < 100; ++i)
        EXPECT_THAT(RandomUtils::RandomChoose(Entries, {0.1f, 0.7f, 1e-6f}, 3, false), UnorderedElementsAre(0, 1, 2));
    EXPECT_THAT(RandomUtils::RandomChoose(Entries, {1, 0, 0}, 3, false), ElementsAre(0));
    EXPECT_THAT(RandomUtils::RandomChoose(Entries, {1, 0, 0}, 4, true), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(RandomUtils::RandomChoose(Entries, {1, 1, 1}, -1, false), IsEmpty());
    EXPECT_THAT(TakeTexts(), IsEmpty());
    EXPECT_THAT(RandomUtils::RandomChoose(Entries, {1, 1, 1}, 5, false), SizeIs(3));
    EXPECT_THAT(TakeTexts(), ElementsAre("ChooseCnt(3) is too big!"));
}

TEST_F(RandomUtilsTest, ShufflingReachesEveryOrder) {
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6000; ++i) {
        std::vector<int> list = Entries;
        EXPECT_EQ(&RandomUtils::Shuffle(list), &list);
        ++orders[list];
    }
    EXPECT_EQ(orders.size(), 6u);
    EXPECT_THAT(orders, Each(Pair(_, AllOf(Gt(850), Lt(1150)))));
}

}  // namespace Dorrik
