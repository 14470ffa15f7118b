/*
 * Checks the packing of weapon ids, the text form of equipped weapons and the random draws used
 * for output and crafting. A weapon id holds a config id, a level and a lock digit, and the level
 * in turn holds quality and degree; the crafting draws put such ids together again. The draws run
 * on a fixed seed and are judged by the set of results over many tries, not by their frequencies.
 * They also depend on the tables last installed.
 */
#include "config/military/weapon_utils.hpp"

#include <set>

#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/weapon_crafting.hpp"
#include "config/military/weapons.hpp"
#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

constexpr BattleCountry DG = BattleCountry::DG;

Weapon NewWeapon(std::int32_t id, std::int32_t suit, std::int32_t category) {
    Weapon weapon;
    weapon.WeaponId = id, weapon.Suit = suit, weapon.Category = category;
    return weapon;
}

WeaponLevelAttr Level(std::int32_t id, std::int32_t weight) {
    WeaponLevelAttr level;
    level.Id = id, level.Prop = weight;
    return level;
}

GeneralWeaponCraftProbCfgItem Probabilities(std::int32_t quality, std::vector<float> weights) {
    GeneralWeaponCraftProbCfgItem row;
    row.Quality = quality, row.Probs = std::move(weights);
    return row;
}

template <class Draw>
std::set<std::int32_t> Drawn(Draw draw) {
    std::set<std::int32_t> results;
    // With 100 draws, a result of reasonable weight is practically certain to turn up, so the set
    // can be compared with all possible results.
    for (int i = 0; i < 100; ++i) results.insert(draw());
    return results;
}

}  // namespace

class WeaponDraws : public GameTest {
protected:
    WeaponDraws() {
        platform::Random::Seed(1);
        ArmsMiscCfgItem arms;
        arms.Id = 1203, arms.Country = DG;
        ArmsBattleAttr troop;
        troop.Id = 1203, troop.Variety = UnitVariety::坦克;
        TestTables()
            .With(&Tables::ArmsMiscCfgData, arms)
            .With(&Tables::ArmsBattleAttrCfgData, troop)
            .With(&Tables::WeaponCfgData, NewWeapon(100009, 0, 2), NewWeapon(100001, 1203, 2), NewWeapon(100002, 1203, 3),
                  NewWeapon(100003, 1203, 2))
            .With(&Tables::WeaponLevelAttrCfgData, Level(21, 1), Level(22, 0), Level(23, 2), Level(31, 0))
            .Install();
    }
};

TEST(WeaponUtils, TakesIdsApart) {
    struct Case {
        std::int32_t Id, CfgId, Level, Quality, Degree, RomanLev;
        bool IsLock;
    };
    // 100001321 splits into config id 100001, level 32 and lock digit 1; level 32 is quality 3,
    // degree 2. With quality 0, as in 100001050, the Roman level is 0 although the degree is 5.
    // Negative ids give zeros throughout.
    constexpr Case cases[] = {{100001321, 100001, 32, 3, 2, 2, true},  {100001050, 100001, 5, 0, 5, 0, false},
                              {100001110, 100001, 11, 1, 1, 1, false}, {100001100, 100001, 10, 1, 0, 0, false},
                              {999998990, 999998, 99, 9, 9, 9, false}, {-1, 0, 0, 0, 0, 0, false}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Id);
        EXPECT_EQ(WeaponUtils::GetLevel(c.Id), c.Level);
        EXPECT_EQ(WeaponUtils::GetRomanLev(c.Id), c.RomanLev);
        EXPECT_EQ(WeaponUtils::IsLock(c.Id), c.IsLock);
        EXPECT_EQ(WeaponUtils::DisperseId(c.Id), std::tuple(c.CfgId, c.Quality, c.Degree));
    }
    // The new id is unlocked: 100001 * 1000 + 32 * 10.
    EXPECT_EQ(WeaponUtils::ToWeaponId(100001, 32), 100001320);
    const std::pair<std::int32_t, bool> ids[] = {{100000, false}, {100001, true}, {999998, true}, {999999, false}};
    for (const auto& [id, isCfgId] : ids) EXPECT_EQ(WeaponUtils::IsCfgId(id), isCfgId);
    // Only levels are compared: 31 beats 12 whatever the config ids. In the next line the lock
    // digit differs but both levels are 31, and a tie isn't better.
    EXPECT_TRUE(WeaponUtils::IsBetterWeapon(100001310, 999998121));
    EXPECT_FALSE(WeaponUtils::IsBetterWeapon(100001311, 100001310));
}

TEST(WeaponUtils, FillsSlotsWithTheLowestLevel) {
    // The lowest level is 11, that is quality 1, degree 1. The values 0 and -1 aren't config ids
    // and pass through unchanged.
    EXPECT_THAT(WeaponUtils::GenDefaultWeapons({{0, 100001}, {1, 0}, {2, -1}}),
                ElementsAre(Pair(0, 100001110), Pair(1, 0), Pair(2, -1)));
}

TEST(WeaponUtils, WritesChatLinks) {
    EXPECT_EQ(WeaponUtils::EncodeWeaponToChatHrefInfo(std::nullopt), "null");
    EXPECT_EQ(WeaponUtils::EncodeWeaponToChatHrefInfo(WeaponUtils::Slots()), "");
    EXPECT_EQ(WeaponUtils::EncodeWeaponToChatHrefInfo(WeaponUtils::Slots{{0, 100001110}, {1, -1}}), "0@100001110|1@-1");

    // Decoding skips parts that aren't a pair of numbers, allows spaces and ignores a third field,
    // so 3@4@9 gives 4. For a repeated slot the last value wins.
    EXPECT_THAT(WeaponUtils::DecodeWeaponChatHrefInfo("1@5||2@x|3@4@9| 7 @ 8 |1@6|null"),
                ElementsAre(Pair(1, 6), Pair(3, 4), Pair(7, 8)));
    EXPECT_THAT(WeaponUtils::DecodeWeaponChatHrefInfo(""), IsEmpty());
}

TEST_F(WeaponDraws, OutputAWeaponOfTheCategory) {
    const auto draw = [](std::int32_t quality) {
        return Drawn([=] { return WeaponUtils::GenRandomOutputWeaponCfgId(DG, UnitVariety::坦克, quality); });
    };
    EXPECT_THAT(draw(2), ElementsAre(100001, 100003));
    // No weapon has category 5, so the first row of the table is returned, whatever troop it
    // suits.
    EXPECT_THAT(draw(5), ElementsAre(100009));  // the first of all

    const std::vector<std::int32_t> varieties{1, 3};  // 3 is 坦克
    EXPECT_THAT(Drawn([&] { return WeaponUtils::GenRandomOutputWeaponCfgId(DG, varieties, 3); }), ElementsAre(100002));

    TestTables().With(&Tables::ArmsMiscCfgData).With(&Tables::WeaponCfgData).Install();
    // With both tables empty there isn't even a first weapon to fall back on.
    EXPECT_THROW(draw(2), platform::KeyNotFoundError);
}

TEST_F(WeaponDraws, CraftLevelsByTheirWeights) {
    // The tens digit of a level is its quality, so 21 to 23 compete. Level 22 has weight 0 and is
    // never drawn; level 21 becomes 100001 * 1000 + 210.
    EXPECT_THAT(Drawn([] { return WeaponUtils::GenRandomCraftWeaponId(100001, 2); }), ElementsAre(100001210, 100001230));
    // Quality 3 has only level 31 with weight 0, and quality 4 has no levels; both throw the same
    // message.
    for (const std::int32_t quality : {3, 4})
        EXPECT_THAT([&] { WeaponUtils::GenRandomCraftWeaponId(100001, quality); },
                    ThrowsMessage<platform::Exception>("武器:100001, 品质:" + std::to_string(quality) + " 无法随机制造武器"));
    EXPECT_THAT(TakeTexts(), SizeIs(1));  // quality 4 has no levels at all
}

TEST_F(WeaponDraws, ChooseQualitiesOfTheInstalledTable) {
    TestTables()
        .With(&Tables::GeneralWeaponCraftProbCfgData, Probabilities(3, {0, 1, 1}), Probabilities(2, {0, 0, 0}),
              Probabilities(-1, {0, 0, 1}))
        .Install();
    EXPECT_THAT(GeneralWeaponCraftProbCfgData::ProbKeys, ElementsAre(3, 2, -1));
    TestTables().With(&Tables::GeneralWeaponCraftProbCfgData, Probabilities(9, {1}));  // read, but never installed
    // The index of a weight is the quality drawn, so row 3 gives 1 or 2. Without any weight the
    // result is 1, and row -1 also gives 1 although its weight is at index 2. Qualities without a
    // row, 0 and -5, come back unchanged.
    const std::pair<std::int32_t, std::vector<std::int32_t>> results[] = {{3, {1, 2}}, {2, {1}}, {-1, {1}}, {0, {0}}, {-5, {-5}}};
    for (const auto& [quality, expected] : results)
        EXPECT_THAT(Drawn([&] { return WeaponUtils::GenGeneralWeaponRandomQuality(quality); }), ElementsAreArray(expected));
}

}  // namespace Dorrik
