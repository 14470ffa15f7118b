/*
 * Checks how officer skills link to effects and officers, and how a single effect classifies its
 * trigger, matches troops and grows with the level. The skill test goes through installed tables,
 * where ids are resolved to pointers. The effect tests build items by hand, so PostInit has to be
 * called there before reading fields the test did not set, such as SuitAll.
 */
#include "config/military/officer_skills.hpp"

#include "config/military/officers.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

// PostInit runs last, once the fields are set, because most callers use the item without
// installing it. The fixed id 1 is the one the skill of the first test refers to.
OfficerSkillEffectCfgItem Effect(CFCondition trigger, std::int32_t duration, std::vector<std::int32_t> arms = {}) {
    OfficerSkillEffectCfgItem effect;
    effect.Id = 1, effect.Trigger = trigger, effect.Duration = duration, effect.ArmsIdList = std::move(arms);
    effect.PostInit();
    return effect;
}

AttributeAddition Addition(AttrAddId id, float base, float more) {
    AttributeAddition addition;
    addition.Id = id, addition.BaseAttr = base, addition.AddAttr = more;
    return addition;
}

}  // namespace

class OfficerSkills : public GameTest {};

TEST_F(OfficerSkills, FindEffectsAndOfficers) {
    OfficerSkillCfgItem skill, other;
    skill.Id = 10523, skill.Effect = {1, 7}, skill.UnionOfficer = {4, 5};
    other.Id = 2, other.UnionOfficer = {5};
    OfficerCfgItem officer;
    officer.Id = 5;
    // Each call replaces the installed tables. Items from the first call are still read after the
    // second, so replaced tables have to stay alive.
    const auto install = [&](bool withEffects) {
        TestTables tables;
        tables.With(&Tables::OfficerSkillCfgData, skill, other).With(&Tables::OfficerCfgData, officer);
        if (withEffects) tables.With(&Tables::OfficerSkillEffectCfgData, Effect(CFCondition::CF_0001, 0));
        tables.Install();
        return CfgProvider::GetOfficerSkillCfgData();
    };
    const OfficerSkillCfgData* skills = install(true);
    const OfficerSkillCfgItem& found = skills->Get(10523);
    OfficerSkillEffectCfgItem* const effect = CfgProvider::GetOfficerSkillEffectCfgData()->GetOrDefault(1);
    EXPECT_EQ(found.SkillGroupId, 1052);
    // An id without a row leaves a null in its place, so positions still match the id list: effect
    // 7 is missing here, officer 4 below.
    EXPECT_THAT(found.Effect_Ref, ElementsAre(effect, nullptr));
    EXPECT_THAT(found.UnionOfficer_Ref, ElementsAre(nullptr, CfgProvider::GetOfficerCfgData()->GetOrDefault(5)));
    // Skills come in table order, not by id, so 10523 precedes 2.
    EXPECT_THAT(skills->GetOfficerUnionSkills(5), ElementsAre(&found, &skills->Get(2)));
    EXPECT_THAT(skills->GetOfficerUnionSkills(6), IsEmpty());
    EXPECT_THAT(found.Effects(), ElementsAre(effect, nullptr));

    const OfficerSkillCfgItem& without = install(false)->Get(10523);
    EXPECT_THAT(found.Effects(), ElementsAre(effect, nullptr));  // kept
    EXPECT_THAT(without.Effect_Ref, ElementsAre(nullptr, nullptr));
    EXPECT_THROW(without.Effects(), platform::Exception);

    // A series is the id without its last digit: 10521 and 10529 share 1052, while 10530 belongs
    // to 1053.
    EXPECT_TRUE(OfficerSkillCfgData::IsSeriesSKill(10521, 10529));
    EXPECT_FALSE(OfficerSkillCfgData::IsSeriesSKill(10529, 10530));
}

TEST(OfficerSkillEffect, HasConditionsOfFourKinds) {
    // The kind of each condition: none, attacker, attacked, lasting.
    const std::string kinds = "-" + std::string(22, 'a') + std::string(23, 'b') + std::string(18, 'l') + "aalbllll-";
    // One letter per condition value: 1 + 22 + 23 + 18 + 9 = 73, so value 23 is the first 'b' and
    // 46 the first 'l'.
    ASSERT_EQ(kinds.size(), 73u);
    for (std::int32_t i = 0; i < 73; ++i) {
        SCOPED_TRACE(i);
        const CFCondition condition{i};
        using Item = OfficerSkillEffectCfgItem;
        EXPECT_EQ(Item::IsAttackerCondition(condition), kinds[i] == 'a');
        EXPECT_EQ(Item::IsBeAttackerCondition(condition), kinds[i] == 'b');
        EXPECT_EQ(Item::IsEnduringCondition(condition), kinds[i] == 'l');
        EXPECT_EQ(Item::IsMomentConditionType(condition), kinds[i] == 'a' || kinds[i] == 'b');
        EXPECT_EQ(Effect(condition, 0).IsMomentType(), kinds[i] == 'a' || kinds[i] == 'b');
        // With duration 0 the condition decides, and the two values without a kind count as
        // enduring. With duration 1 the effect is timed whatever its condition.
        EXPECT_EQ(Effect(condition, 0).IsEnduringType(), kinds[i] == 'l' || kinds[i] == '-');
        EXPECT_TRUE(Effect(condition, 1).IsTimedType());
    }
}

TEST(OfficerSkillEffect, SuitsTroops) {
    struct Case {
        std::vector<std::int32_t> Arms;
        bool SuitAll, SuitsVariety3, SuitsArms103, SuitsType1203;
    };
    // An empty list or a lone 0 suits everything, but beside other ids the 0 loses that meaning:
    // {0, 3} suits variety 3 only.
    const Case cases[] = {{{}, true, true, true, true},
                          {{0}, true, true, true, true},
                          {{0, 3}, false, true, false, false},
                          {{103, 1203}, false, false, true, true}};
    for (const Case& c : cases) {
        const OfficerSkillEffectCfgItem effect = Effect(CFCondition::CF_0001, 0, c.Arms);
        EXPECT_EQ(effect.SuitAll, c.SuitAll);
        EXPECT_EQ(effect.SuitType(3, 999, 9999), c.SuitsVariety3);
        EXPECT_EQ(effect.SuitType(9, 103, 9999), c.SuitsArms103);
        EXPECT_EQ(effect.SuitType(9, 999, 1203), c.SuitsType1203);
    }
}

TEST(OfficerSkillEffect, GrowsWithTheLevel) {
    OfficerSkillEffectCfgItem effect;
    effect.AdditionList = {Addition(AttrAddId::ID_301, 0.5f, 0.25f), Addition(AttrAddId::ID_345, 2, 0)};
    effect.PostInit();
    EXPECT_EQ(effect.GetEffectValue(0, 0), 0.5f);
    // Base plus level times increment: 0.5 + 3 * 0.25 = 1.25.
    EXPECT_EQ(effect.GetEffectValue(3, 0), 1.25f);
    EXPECT_EQ(effect.GetAttrAddId(1), AttrAddId::ID_345);
    EXPECT_EQ(effect.Cooldown, 300);
    EXPECT_EQ(Effect(CFCondition::CF_0001, 0).Cooldown, 0);
    for (const std::int32_t index : {-1, 2}) {
        EXPECT_THROW(effect.GetEffectValue(1, index), platform::IndexOutOfRangeError);
        EXPECT_THROW(effect.GetAttrAddId(index), platform::IndexOutOfRangeError);
    }
}

TEST(OfficerSkillEffect, IsActiveUnlessItActsOnEnemies) {
    // Bit 33 makes the answer false, with or without bit 0 beside it, while bit 32 does not. The
    // shifts need 1LL because they exceed a 32-bit int.
    const std::pair<std::int64_t, bool> cases[] = {{0, true}, {1LL << 32, true}, {1LL << 33, false}, {(1LL << 33) + 1, false}};
    for (const auto& [bonuses, isActive] : cases)
        EXPECT_EQ(OfficerSkillEffectCfgData::IsActiveEffect(SkillAttrAddId{bonuses}), isActive);
}

}  // namespace Dorrik
