/*
 * Checks how weapons, blueprints and recipes find one another. A recipe fits either a particular
 * troop type or whole varieties of troops, so the lookups go from a weapon to its troop and on to
 * that troop's variety or country. The fixture therefore installs troops, weapons and recipes
 * together. Two tests at the end work on single recipes and need no tables.
 */
#include "config/military/weapon_crafting.hpp"

#include "config/core/repository.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "config/military/weapons.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

constexpr BattleCountry DG = BattleCountry::DG, MG = BattleCountry::MG;

WeaponCraftCfgItem Recipe(std::int32_t id, std::vector<std::int32_t> fits, std::vector<ResAmount> costs = {}) {
    WeaponCraftCfgItem recipe;
    // Every recipe made here has quality 2, so a search for another quality finds nothing.
    recipe.Id = id, recipe.Quality = 2, recipe.FitTypes = std::move(fits), recipe.CraftList = std::move(costs);
    return recipe;
}

Weapon NewWeapon(std::int32_t id, std::int32_t suit) {
    Weapon weapon;
    weapon.WeaponId = id, weapon.Suit = suit;
    return weapon;
}

ArmsBattleAttr Troop(std::int32_t id, UnitVariety variety) {
    ArmsBattleAttr troop;
    troop.Id = id, troop.Variety = variety;
    return troop;
}

}  // namespace

class WeaponCrafting : public GameTest {
protected:
    WeaponCrafting() {
        ArmsMiscCfgItem arms;
        arms.Id = 1203, arms.Country = DG;
        TestTables()
            .With(&Tables::ArmsMiscCfgData, arms)
            .With(&Tables::ArmsBattleAttrCfgData, Troop(1203, UnitVariety::坦克), Troop(1105, UnitVariety::侦察车),
                  Troop(1301, UnitVariety::飞机))
            .With(&Tables::WeaponCfgData, NewWeapon(100001, 1203), NewWeapon(100002, 1203), NewWeapon(100003, 1105),
                  NewWeapon(100004, 1301), NewWeapon(100005, 55))
            .With(&Tables::WeaponCraftCfgData, Recipe(100001, {1203}, {{"money", 5}, {"BP_12", 1}, {"BP_13", 1}}),
                  Recipe(100002, {1203}), Recipe(3, {3}, {{"BP_14", 2}}), Recipe(1, {1, 2, 3}))
            .Install();
    }

    static WeaponCraftCfgData& Table() { return *CfgProvider::GetWeaponCraftCfgData(); }
};

TEST_F(WeaponCrafting, FindsTheRecipeOfAWeapon) {
    // A recipe with the weapon's own id comes first. 100003 has none, so the variety of its troop
    // 1105 leads to recipe 1. The last three find nothing: no recipe for aircraft, no troop 55,
    // and no such weapon.
    const std::pair<std::int32_t, std::int32_t> recipes[] = {
        {100001, 100001}, {100003, 1}, {100004, 0}, {100005, 0}, {100006, 0}};
    for (const auto& [weapon, id] : recipes) {
        const WeaponCraftCfgItem* recipe = Table().GetWeaponCraftCfgItemByWeaponCfgId(weapon);
        EXPECT_EQ(recipe ? recipe->Id : 0, id) << weapon;
    }
}

TEST_F(WeaponCrafting, FindsRecipesByBlueprints) {
    // Only the first blueprint among the costs identifies a recipe, so 13 finds nothing although
    // 100001 needs it. Costs before it, like the money, are passed over. 14 is general because its
    // recipe fits a variety.
    const std::tuple<std::int32_t, std::int32_t, bool> blueprints[] = {{12, 100001, false}, {13, 0, false}, {14, 3, true}};
    for (const auto& [blueprint, id, isGeneral] : blueprints) {
        const WeaponCraftCfgItem* recipe = Table().GetWeaponMiscItemByBlueprint(blueprint);
        EXPECT_EQ(recipe ? recipe->Id : 0, id) << blueprint;
        EXPECT_EQ(RepositoryUtils::IsGeneralWeaponBlueprint(blueprint), isGeneral) << blueprint;
    }
    // 100002 fits the same tank but costs no blueprint, so it is left out. Recipe 3 is general and
    // isn't listed either.
    EXPECT_THAT(Table().GetBlueprintWeapon(DG, UnitVariety::坦克), ElementsAre(Table().GetWeaponCraftItem(100001)));
    EXPECT_THAT(Table().GetBlueprintWeapon(MG, UnitVariety::坦克), IsEmpty());
    EXPECT_THAT(Table().GetBlueprintWeapon(DG, UnitVariety::飞机), IsEmpty());
}

TEST_F(WeaponCrafting, ReturnsWhatTheFirstFittingRecipeSays) {
    // Comparing addresses shows which recipe answered, even though the dismantle lists are all
    // empty.
    EXPECT_EQ(Table().GetDismantleRes(2, UnitVariety::坦克), &Table().Get(3).DismantleList);
    EXPECT_EQ(Table().GetDismantleRes(2, UnitVariety::步兵), &Table().Get(1).DismantleList);
    EXPECT_EQ(Table().GetDismantleRes(3, UnitVariety::坦克), nullptr);
}

TEST(WeaponCraftCfgItem, IsSpecificForASingleTroopType) {
    // One entry isn't enough: it must also be a troop id, and 3 is a variety.
    const std::pair<std::vector<std::int32_t>, bool> cases[] = {{{1001}, true}, {{3}, false}, {{1001, 1002}, false}, {{}, false}};
    for (const auto& [fits, isSpecific] : cases) EXPECT_EQ(Recipe(1, fits).IsSpecificWeapon(), isSpecific);
}

TEST(WeaponCraftCfgItem, KnowsItsCost) {
    // A repeated resource isn't added up: the later amount replaces the earlier, giving 3 rather
    // than 4, while oil keeps its first place.
    EXPECT_THAT(Recipe(1, {}, {{"oil", 1}, {"money", 2}, {"oil", 3}}).GetWeaponCraftCost(),
                ElementsAre(Pair("oil", 3), Pair("money", 2)));
    // 1 << 31 is one more than a 32-bit cost can hold.
    EXPECT_THROW(Recipe(1, {}, {{"oil", 1LL << 31}}).GetWeaponCraftCost(), platform::OverflowError);
}

}  // namespace Dorrik
