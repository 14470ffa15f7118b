/*
 * Checks how a player's battle loadout is written to bytes and JSON, and the rules for officers,
 * skills and weapon slots that rest on the stored fields. The byte test compares a whole message,
 * so a moved or added member breaks it. Arms and officers hang in the player by shared pointer.
 * Default weapons come from the arms table, which the ArmsWeapons fixture installs before each of
 * its tests.
 */
#include "records/battle_loadout.hpp"

#include "config/military/arms_attributes.hpp"
#include "platform/data/json.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;
using platform::Deserialize;
using platform::Serialize;

namespace Dorrik {

TEST(BattleLoadout, HasItsMembersInWireOrder) {
    BattlePlayerInfo player;
    player.UserAlias = "b", player.CityIcon = 1, player.LegionId = 2, player.Language = 3, (*player.StrategyLevel)[4] = 5;
    player.NotificationSetting = nullptr;
    const auto arms = std::make_shared<ArmsInfo>();
    arms->Level = 6, arms->CoatId = 7;
    player.UnlockedArms = {{1103, arms}};
    const auto officer = std::make_shared<OfficerInfo>();
    officer->Id = 8, officer->Lock = true, officer->Skill->push_back(std::make_shared<SkillInfo>(SkillInfo{9, 10}));
    player.OfficerInfos->push_back(officer);
    // The leading 0D counts 13 members. A string goes out as the complement of its byte length,
    // its character count and its bytes, so "b" is FEFFFFFF 01000000 62. FFFFFFFF stands for an
    // absent string or collection, a single FF for a null object.
    EXPECT_EQ(Serialize(player),
              Bytes("0D FEFFFFFF 01000000 62 FFFFFFFF FFFFFFFF 01000000 00000000 0200000000000000 0000000000000000 03000000"
                    "01000000 4F040000 03 06000000 FFFFFFFF 07000000"
                    "01000000 05 08000000 00000000 00000000 01 01000000 02 09000000 0A000000"
                    "01000000 04000000 05000000 03 00 00 00000000 FF"));
}

TEST(BattleLoadout, WhatWasNotSentIsAbsent) {
    const auto player = Deserialize<BattlePlayerInfo>(Bytes("01 FFFFFFFF"));
    EXPECT_EQ(player.UnlockedArms, std::nullopt);
    EXPECT_EQ(player.NotificationSetting, nullptr);
    const std::string bytes = Bytes("05 0101010101");
    // The five bytes do not reach IsSquadNoticeOpen. Reading into an existing object leaves its
    // default of true alone, while reading into a null pointer makes a new object in which the
    // unsent member is false.
    auto setting = BattlePlayerInfo().NotificationSetting;
    Deserialize(bytes, setting);
    EXPECT_TRUE(setting->IsSquadNoticeOpen);
    setting = nullptr;
    Deserialize(bytes, setting);
    EXPECT_FALSE(setting->IsSquadNoticeOpen);
}

TEST(BattleLoadout, KeepsItsJson) {
    BattlePlayerInfo player;
    EXPECT_EQ(player.UnlockedArmsJson(), "{}");
    const auto arms = std::make_shared<ArmsInfo>();
    player.UnlockedArms = {{1103, arms}};
    // The first call built the text and it is kept, so arms added afterwards do not show until a
    // fresh player is assigned.
    EXPECT_EQ(player.UnlockedArmsJson(), "{}");

    player = {};
    arms->Level = 2, arms->SetSlotWeaponId(1, 5);
    player.UnlockedArms = {{1103, arms}, {1104, std::make_shared<ArmsInfo>()}};
    EXPECT_EQ(player.UnlockedArmsJson(),
              R"({"1103":{"Lv":2,"Weapon":{"1":5},"CoatId":0},"1104":{"Lv":0,"Weapon":null,"CoatId":0}})");
    const auto officer = std::make_shared<OfficerInfo>();
    officer->Skill->push_back(std::make_shared<SkillInfo>());
    player.OfficerInfos = {{officer}};
    EXPECT_EQ(player.OfficerInfosJson(), R"([{"Id":0,"CfgId":0,"Rank":0,"Lock":false,"Skill":[{"CfgId":0,"Level":0}]}])");
}

TEST(BattleLoadout, Officers) {
    // The bounds 2000 and 3000 still belong to the lower quality; one above them is the next step.
    for (const auto& [id, quality] : {std::pair{2000, 3}, {2001, 4}, {3000, 4}, {3001, 5}}) {
        OfficerInfo officer;
        officer.CfgId = id;
        EXPECT_EQ(officer.Quality(), quality) << id;
    }
    OfficerInfo officer;
    officer.CfgId = 25, officer.Id = 7;
    EXPECT_EQ(officer.ResId(), "JG_25_7");

    officer.Skill->push_back(std::make_shared<SkillInfo>(SkillInfo{11, 0}));
    EXPECT_TRUE(officer.IsSkillSlotUnlocked(0));
    EXPECT_FALSE(officer.IsSkillSlotUnlocked(1));
    // The Pre variant looks at the slot before the given one, so with one skill it holds for 1 but
    // not for 2.
    EXPECT_TRUE(officer.IsPreSkillSlotUnlocked(1));
    EXPECT_FALSE(officer.IsPreSkillSlotUnlocked(2));
    EXPECT_TRUE(officer.HasSkill(0));
    EXPECT_FALSE(officer.HasSkill());
    EXPECT_FALSE(officer.AnySKillUpgrade());
    // An index past the end, a null entry and a missing list give 0. A negative index throws, even
    // when there is no list.
    EXPECT_EQ(officer.GetSkillId(3), 0);

    officer.Skill->push_back(nullptr);
    EXPECT_EQ(officer.GetSkillId(1), 0);
    officer.Skill->push_back(std::make_shared<SkillInfo>(SkillInfo{12, 2}));
    EXPECT_EQ(officer.GetSkillLevel(2), 2);
    EXPECT_TRUE(officer.HasSkill());
    EXPECT_TRUE(officer.AnySKillUpgrade());

    officer.Skill.reset();
    EXPECT_EQ(officer.GetSkillId(0), 0);
    EXPECT_FALSE(officer.AnySKillUpgrade());
    EXPECT_THROW(officer.GetSkillId(-1), platform::ArgumentOutOfRangeError);
}

class ArmsWeapons : public GameTest {
protected:
    ArmsWeapons() {
        ArmsBattleAttr tank;
        tank.Id = 1103;
        // The weapons of slots 0 to 3.
        tank.AttrMap = {{AttrID::ID_201, 1001}, {AttrID::ID_202, 1002}, {AttrID::ID_203, -1}, {AttrID::ID_204, -1}};
        TestTables().With(&Tables::ArmsBattleAttrCfgData, tank).Install();
    }
};

TEST_F(ArmsWeapons, AreTheDefaultOnesUntilSet) {
    ArmsInfo arms;
    // A table value of 1001 becomes weapon id 1001110, while -1 passes through unchanged.
    EXPECT_THAT(arms.GetAllSlotWeapon(1103), ElementsAre(Pair(0, 1001110), Pair(1, 1002110), Pair(2, -1), Pair(3, -1)));
    arms.SetSlotWeaponId(1, 5);
    arms.SetSlotWeaponId(1, 6);
    EXPECT_EQ(arms.GetSlotWeaponId(1103, 1), 6);
    EXPECT_EQ(arms.FindSlotByWeaponId(1103, 6), 1);
    // The default weapon of slot 1 still leads to its slot after 6 replaced it; the overwritten 5
    // is forgotten.
    EXPECT_EQ(arms.FindSlotByWeaponId(1103, 1002110), 1);
    EXPECT_EQ(arms.FindSlotByWeaponId(1103, 5), -1);
    EXPECT_THROW(arms.GetSlotWeaponId(1103, 4), platform::IndexOutOfRangeError);
}

TEST_F(ArmsWeapons, UnknownArmsHaveOnlyTheirOwn) {
    ArmsInfo arms;
    arms.SetSlotWeaponId(0, 5);
    // Slot 0 was set on the arms itself and is answered without the table. Anything that needs a
    // default looks up arms 1, which the table lacks, and throws.
    EXPECT_EQ(arms.GetSlotWeaponId(1, 0), 5);
    EXPECT_THROW(arms.GetSlotWeaponId(1, 1), platform::KeyNotFoundError);
    EXPECT_THROW(arms.GetAllSlotWeapon(1), platform::KeyNotFoundError);
    EXPECT_THROW(arms.FindSlotByWeaponId(1, 6), platform::KeyNotFoundError);
}

}  // namespace Dorrik
