/*
 * Checks the record that holds a unit's attributes as floats, and the helpers that classify bonus
 * ids. The record is filled from pairs of id and value, read by field, by id or through getters
 * such as ViewRange, and combined by arithmetic. The helper tests walk a range of bonus ids to pin
 * which are good when negative and which are whole numbers, then check how bonuses relate to
 * attributes and to more general bonuses.
 */
#include "config/core/unit_attributes.hpp"

#include <gmock/gmock.h>

using namespace testing;

namespace Dorrik {

using platform::ArgumentOutOfRangeError;

TEST(AttrWrapper, FindsAttributesByTheirValues) {
    // The constructor skips the ids 99 and 0, which name no attribute, whereas reading or updating
    // by such an id throws.
    AttrWrapper unit({{AttrID::ID_041, 10.0f}, {AttrID{99}, 5.0f}, {AttrID{0}, 5.0f}, {AttrID::ID_201, 1001.0f}});
    EXPECT_EQ(unit.ViewRange(), 10);
    EXPECT_EQ(unit.MajorWeaponId(), 1001);
    // From 61 on, an id's value differs from the number in its name: 61 is ID_201, 65 is ID_061
    // and 67, the last, is ID_063. ToString follows the order of the values.
    EXPECT_EQ(unit.GetAttrVal(AttrID{61}), 1001);
    unit.UpdateSpecifyAttr(AttrID{65}, 2.5f);
    EXPECT_EQ(unit.ID_061, 2.5f);
    EXPECT_EQ(unit.GetAttrVal(AttrID::ID_001), 0);
    unit.ID_063 = 3;
    EXPECT_EQ(unit.GetAttrVal(AttrID{67}), 3);

    for (const int id : {-1, 0, 68, 99}) {
        EXPECT_THROW(unit.GetAttrVal(AttrID{id}), ArgumentOutOfRangeError);
        EXPECT_THROW(unit.UpdateSpecifyAttr(AttrID{id}, 1), ArgumentOutOfRangeError);
    }
}

TEST(AttrWrapper, Calculates) {
    AttrWrapper one, other;
    one.ID_041 = 10, other.ID_041 = 4;
    one.ID_001 = 1, other.ID_063 = 2;
    // The sum and the difference are taken before squaring: (10 + 4)² = 196 and (10 - 4)² = 36.
    EXPECT_EQ((one + other).ViewRangeSqr(), 196);
    EXPECT_EQ((one - other).ViewRangeSqr(), 36);
    EXPECT_EQ((one - other).ID_063, -2);
    EXPECT_EQ((one * 0.5f).ViewRangeSqr(), 25);
    EXPECT_EQ((one * 0.5f).ID_001, 0.5f);
    EXPECT_EQ(one.ViewRange(), 10);
}

TEST(AttrWrapper, CountsWeapons) {
    AttrWrapper unit;
    EXPECT_EQ(unit.WeaponMaximum(), 4);
    // A slot counts unless its value is -1 as a whole number, so two of four remain. Below, -0.9
    // is cut to 0 and its slot counts again.
    unit.ID_201 = 1001, unit.ID_202 = -1, unit.ID_204 = -1;
    EXPECT_EQ(unit.WeaponMaximum(), 2);
    unit.ID_202 = -0.9f;
    EXPECT_EQ(unit.WeaponMaximum(), 3);
}

TEST(AttrWrapper, RefusesTagsBeyondTheMasks) {
    AttrWrapper unit;
    // The tag is cut to a whole number before the check, so 31.9 passes as 31, and 32 is the first
    // value refused.
    for (const float tag : {-5.0f, 0.0f, 31.9f}) {
        unit.ID_001 = tag;
        EXPECT_NO_THROW(unit.Verify());
    }
    unit.ID_001 = 32;
    EXPECT_THAT([&] { unit.Verify(); },
                ThrowsMessage<platform::Exception>("属性:ID_001,表示:UnitTag, 值:32 不得超过:32, 请调整:UnitTag.MaxTag"));
}

TEST(AttrWrapper, IsWrittenInFull) {
    AttrWrapper unit;
    unit.ID_001 = 10, unit.ID_201 = 0.1f;
    EXPECT_THAT(unit.ToString(), StartsWith("ID_001 = 10,ID_002 = 0,"));
    EXPECT_THAT(unit.ToString(), HasSubstr(",ID_060 = 0,ID_201 = 0.1,"));
    EXPECT_THAT(unit.ToString(), EndsWith(",ID_063 = 0,"));
}

TEST(AttrAddIdAlias, KnowsWhatIsGood) {
    // For ID_322 less is better, so a gain of 0.2 is written as -0.2.
    EXPECT_EQ(AttrAddIdAlias::SetPositiveSign(0.2f, AttrAddId::ID_322), -0.2f);
    EXPECT_EQ(AttrAddIdAlias::SetPositiveSign(0.2f, AttrAddId::ID_324), 0.2f);
    EXPECT_EQ(AttrAddIdAlias::SetPositiveSign(0.2f, SkillAttrAddId::ID_322), -0.2f);
    EXPECT_TRUE(AttrAddIdAlias::IsPositiveValue(AttrAddId::ID_337, -0.1f));
    EXPECT_FALSE(AttrAddIdAlias::IsPositiveValue(AttrAddId::ID_337, 0));

    std::vector<int> negative, whole;
    // Walking the whole range pins both lists completely: an id that changes sides fails here even
    // if no single case names it.
    for (int id = 300; id <= 357; ++id) {
        if (!AttrAddIdAlias::IsPositiveSign(AttrAddId{id})) negative.push_back(id);
        if (AttrAddIdAlias::IsIntAddValue(AttrAddId{id})) whole.push_back(id);
    }
    EXPECT_THAT(negative, ElementsAre(321, 322, 323, 334, 337, 338, 347));
    EXPECT_THAT(whole, ElementsAre(330, 345, 348, 356));
    EXPECT_TRUE(AttrAddIdAlias::IsIntAddValue(SkillAttrAddId{std::int64_t{1} << 29}));
    EXPECT_TRUE(AttrAddIdAlias::IsIntAddValue(SkillAttrAddId::ID_356));
    EXPECT_FALSE(AttrAddIdAlias::IsIntAddValue(SkillAttrAddId::None));
}

TEST(AttrAddIdAlias, RelatesBonuses) {
    std::vector<AttrID> attributes;
    EXPECT_TRUE(AttrAddIdAlias::GetAttrAddIdRelatedAttrID(AttrAddId::ID_329, attributes));
    EXPECT_THAT(attributes, ElementsAre(AttrID::ID_049));
    // A bonus without related attributes also clears the list, so ID_049 from the call before does
    // not linger.
    EXPECT_FALSE(AttrAddIdAlias::GetAttrAddIdRelatedAttrID(AttrAddId::ID_331, attributes));
    EXPECT_THAT(attributes, IsEmpty());

    std::map<int, std::vector<int>> specific;
    // Turns the dictionary round, from specific to general into general to its specifics, so that
    // a group can be compared at once.
    for (const auto& [id, general] : AttrAddIdAlias::DependencyDict) specific[int(general)].push_back(int(id));
    EXPECT_THAT(specific,
                ElementsAre(Pair(301, ElementsAre(302, 303, 304, 305, 306)), Pair(310, ElementsAre(311, 312, 313, 314, 315)),
                            Pair(316, ElementsAre(317, 318)), Pair(321, ElementsAre(322, 323, 324, 338)),
                            Pair(325, ElementsAre(326, 327, 328, 339)), Pair(355, ElementsAre(349, 350, 351, 352, 353, 354))));
}

}  // namespace Dorrik
