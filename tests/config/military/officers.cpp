/*
 * Checks what officers derive from the installed tables: the troop classes they suit, their own
 * and their shared skills, and the limits on promotion, roster size and retirement. The fixture
 * installs one small set of tables for its tests, and the missing ids and unordered rows in it
 * decide many of the expected results. The packing of armies into numbers is plain arithmetic and
 * needs no tables.
 */
#include "config/military/officers.hpp"

#include "config/military/officer_skills.hpp"
#include "config/military/troop_establishment.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// Quality equals the id, so rewards set per quality can be checked through officer ids. Skill 99
// has no row and resolves to null.
OfficerCfgItem Officer(std::int32_t id, std::vector<std::int32_t> troops) {
    OfficerCfgItem officer;
    officer.Id = id, officer.Quality = id, officer.SuitTroop = std::move(troops);
    officer.SkillId = 10, officer.CooperateSkillId = {99, 20};
    return officer;
}

OfficerPromoteCfgItem Rank(std::int32_t id, std::int32_t quality) {
    OfficerPromoteCfgItem rank;
    rank.Id = id, rank.NeedQuality = quality, rank.NeedAmt = id * 2, rank.AddPercent = 0.5f;
    return rank;
}

OfficerSkillCfgItem Skill(std::int32_t id, std::vector<std::int32_t> officers) {
    OfficerSkillCfgItem skill;
    skill.Id = id, skill.UnionOfficer = std::move(officers);
    return skill;
}

ArmsEstablishmentCfgItem Class(UnitFilterType type, std::vector<std::int32_t> arms, UnitVariety variety) {
    ArmsEstablishmentCfgItem item;
    item.Type = type, item.ArmsTypes = std::move(arms), item.Variety = variety;
    return item;
}

}  // namespace

class Officers : public GameTest {
protected:
    Officers() {
        // These lists are static and grow with every installed class, so what earlier tests left
        // must go before the tables are installed.
        ArmsEstablishmentCfgItem::SuitFilterTroops.clear();
        ArmsEstablishmentCfgItem::SuitFilterTroopsType.clear();
        MiscItem constants;
        constants.OfficerMaxLen = 20, constants.ExpandOfficerLen = 10, constants.OfficerMaxLevel = 60;
        constants.SkillSlotUnlock = {5, 15}, constants.RetireRwd = {{3, 100}, {4, 0}};
        TestTables()
            .With(&Tables::MiscCfgData, constants)
            .With(&Tables::ArmsEstablishmentCfgData, Class(UnitFilterType::轻型坦克, {100, 150}, UnitVariety::坦克),
                  Class(UnitFilterType::中型坦克, {151}, UnitVariety::坦克))
            .With(&Tables::OfficerSkillCfgData, Skill(10, {}), Skill(20, {1, 2, 3, 4}), Skill(30, {1, 1, 2}),
                  Skill(40, {4, 3, 2}))
            .With(&Tables::OfficerCfgData, Officer(1, {3, 150}), Officer(2, {100}), Officer(3, {99}), Officer(4, {}),
                  Officer(5, {1203}))
            .With(&Tables::OfficerPromoteCfgData, Rank(5, 3), Rank(1, 3), Rank(8, 4), Rank(6, 4))
            .Install();
    }

    static OfficerCfgItem& Get(std::int32_t id) { return CfgProvider::GetOfficerCfgData()->Get(id); }
};

TEST_F(Officers, SuitClassesOfTroops) {
    using enum UnitFilterType;
    // Officer 1 lists variety 3, which brings in both tank classes, and arms type 150, whose class
    // is already there and is not repeated. Ids that match no class, or an empty list, leave a
    // single None.
    const std::pair<std::int32_t, std::vector<UnitFilterType>> classes[] = {
        {1, {轻型坦克, 中型坦克}}, {2, {轻型坦克}}, {3, {None}}, {4, {None}}, {5, {None}}};
    for (const auto& [id, types] : classes) EXPECT_EQ(Get(id).UnitFilterType, types) << id;
    EXPECT_TRUE(Get(1).IsSuitFilter(中型坦克));
    // One matching filter is enough, and an empty filter list matches nothing.
    EXPECT_TRUE(Get(1).IsSuitFilter(std::vector{None, 中型坦克}));
    EXPECT_FALSE(Get(2).IsSuitFilter(std::vector{None, 中型坦克}));
    EXPECT_FALSE(Get(2).IsSuitFilter(std::vector<UnitFilterType>()));
}

TEST_F(Officers, KnowTheirSkills) {
    const OfficerSkillCfgData& skills = *CfgProvider::GetOfficerSkillCfgData();
    EXPECT_EQ(Get(1).SkillId_Ref, &skills.Get(10));
    EXPECT_THAT(Get(1).CooperateSkillId_Ref, ElementsAre(nullptr, &skills.Get(20)));

    // A skill needs three different officers of its union. For {1, 1, 2, 3, 4}, skill 20 finds
    // four and skill 40 finds 2, 3 and 4, but skill 30 names only two different officers, and its
    // repeated 1 does not count as a third.
    const std::pair<std::vector<std::int32_t>, std::vector<std::int32_t>> cases[] = {
        {{1, 2}, {}}, {{1, 1, 2, 2}, {}}, {{3, 2, 1}, {20}}, {{1, 1, 2, 3, 4}, {20, 40}}};
    for (const auto& [officers, cooperation] : cases) EXPECT_EQ(OfficerUtils::GetCooperateSkill(officers), cooperation);
}

TEST_F(Officers, ArePromoted) {
    const OfficerPromoteCfgData& ranks = *CfgProvider::GetOfficerPromoteCfgData();
    EXPECT_EQ(ranks.MaxRank, 8);
    // The result is the highest rank for the quality, whatever the row order. Quality 5 has no
    // rows and falls back to 1.
    const std::pair<std::int32_t, std::int32_t> maxRanks[] = {{3, 5}, {4, 8}, {5, 1}};
    for (const auto& [quality, rank] : maxRanks) EXPECT_EQ(ranks.GetMaxRank(quality), rank);
    EXPECT_EQ(ranks.GetAddPercentByRank(6), 0.5f);
    EXPECT_EQ(ranks.GetAddPercentByRank(7), 0);
}

TEST_F(Officers, FollowTheConfiguredRules) {
    const OfficerMiscCfgData& rules = *CfgProvider::GetOfficerMiscCfgData();
    EXPECT_EQ(rules.MaxLen(), 30);
    EXPECT_EQ(rules.MaxLv(), 60);
    EXPECT_EQ(rules.GetPromoteOfficerNeed(6), 12);
    EXPECT_EQ(rules.GetPromoteQualityNeed(6), 4);
    EXPECT_EQ(rules.GetPromoteCfgItem(7), nullptr);
    // The lookup above returns null for the missing rank 7, but asking for what that rank needs
    // throws.
    EXPECT_THAT([&] { rules.GetPromoteOfficerNeed(7); }, ThrowsMessage<platform::Exception>("rank:7 没有对应的进阶数据"));
    EXPECT_EQ(rules.GetSkillBarUnlockNeed(1), 15);
    for (const std::int32_t index : {-1, 2}) EXPECT_THROW(rules.GetSkillBarUnlockNeed(index), platform::IndexOutOfRangeError);
    EXPECT_EQ(rules.GetRetireRwdByCfgId(3), 100);
    // The amount 0 for quality 4 is treated like the missing entry for quality 5. An id without an
    // officer, such as 77, fails with a different exception.
    for (const std::int32_t quality : {4, 5})
        EXPECT_THAT([&] { rules.GetRetireRwdByCfgId(quality); },
                    ThrowsMessage<platform::Exception>("quality:" + std::to_string(quality) + " 没有对应的退役数据"));
    EXPECT_THROW(rules.GetRetireRwdByCfgId(77), platform::KeyNotFoundError);
}

TEST(OfficerUtils, PacksArmiesIntoNumbers) {
    // Army times ten plus slot: 2 * 10 + 3 = 23. Splitting truncates toward zero, so -7 gives army
    // 0 and keeps its sign in the slot.
    EXPECT_EQ(OfficerUtils::CombineSlot(ArmyType::Navy, 3), 23);
    EXPECT_EQ(OfficerUtils::SeparateSlot(23), std::pair(ArmyType::Navy, 3));
    EXPECT_EQ(OfficerUtils::SeparateSlot(-7), std::pair(ArmyType{0}, -7));
    EXPECT_EQ(OfficerUtils::GetBuffKey(ArmyType::AirForce, UnitVariety::飞机), 306);
}

}  // namespace Dorrik
