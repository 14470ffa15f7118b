#include "config/core/repository.hpp"

#include "config/core/display_colors.hpp"
#include "config/core/res_utils.hpp"
#include "config/economy/exchanges.hpp"
#include "support/bytes.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

RepositoryCfgItem Item(std::string id, std::int32_t maxAmount = 0) {
    RepositoryCfgItem row;
    row.Id = std::move(id), row.MaxAmount = maxAmount;
    return row;
}

}  // namespace

class RepositoryTest : public GameTest {
protected:
    void SetUp() override {
        RepositoryCfgItem coat = Item("TZ_3_7");
        coat.ExpireTime.emplace().DateTimeString = "1970-01-02T00:00:00+00:00";
        RepositoryCfgItem weapon = Item("WP_110111");
        weapon.SellPrice = 3, weapon.Order = 8;
        TestTables()
            .With(&Tables::RepositoryCfgData, coat, Item("accelTime", 100), weapon, Item("CLDK_1"), Item("money"), Item("BP_7"),
                  Item("CL_7"))
            .Install();
    }
    static const RepositoryCfgData& Table() { return *CfgProvider::GetRepositoryCfgData(); }
};

TEST_F(RepositoryTest, RowsAreReadInTheirOrder) {
    const std::string blob = Bytes("02 7858 01 02 03 04 05 06 07 08 00 01 01 77");
    TableBuffer buffer(blob);
    const auto row = buffer.Read<RepositoryCfgItem>();
    EXPECT_EQ(buffer.Size(), 0u);
    EXPECT_EQ(row.ToString(),
              "{ id:xX,tag:1,usage:2,maxAmount:3,sellPrice:4,order:5,effectId:6,effectValue:7,effectDuration:8,"
              "expireTime:,canOverLimit:True,gainWay:w,}");
    EXPECT_EQ(row.GetTypeId(), 1884697293);
}

TEST_F(RepositoryTest, TheUsageSaysWhatCanBeDone) {
    std::vector<std::int32_t> usable;
    for (std::int32_t usage = 0; usage < 16; ++usage) {
        RepositoryCfgItem row;
        row.Usage = usage;
        EXPECT_EQ(row.CanOp(), usage != 0);
        if (row.CanUse()) usable.push_back(usage);
        const std::vector<bool> exact{row.CanSingleUse(),  row.CanPatchUse(), row.CanDecompose(), row.UseInStoreLuckyPage(),
                                      row.CanSynthSkill(), row.CanBpCraft(),  row.CanRecycle(),   row.RecruitOfficer()};
        const std::vector<std::int32_t> codes{1, 2, 7, 10, 11, 12, 13, 14};
        for (std::size_t i = 0; i < codes.size(); ++i) EXPECT_EQ(exact[i], usage == codes[i]) << usage;
    }
    EXPECT_THAT(usable, ElementsAre(1, 2, 10, 14));
}

TEST_F(RepositoryTest, TheIdTellsTheKind) {
    EXPECT_TRUE(Table().Get("CLDK_1").OnlyUseInBattle);
    EXPECT_FALSE(Table().Get("money").OnlyUseInBattle);
    EXPECT_TRUE(Item("GMK_1").IsGMK());
    using enum ArmsCoatTimeLimitType;
    for (const auto& [id, limit] : {std::pair("TZ_3", Permanent),
                                    {"TZ", Permanent},
                                    {"TZ_3_0", Permanent},
                                    {"TZ_3_x", Permanent},
                                    {"TZ_3_1", OneDay},
                                    {"TZ_3_7", SevenDay},
                                    {"TZ_3_30", ThirtyDay},
                                    {"TZ_3_90_5", NinetyDay},
                                    {"TZX_3_7", ArmsCoatTimeLimitType{}},
                                    {"money", ArmsCoatTimeLimitType{}}})
        EXPECT_EQ(Item(id).ArmsCoatTimeLimitType(), limit) << id;
    EXPECT_THROW(Item("TZ_3_15").ArmsCoatTimeLimitType(), platform::ArgumentOutOfRangeError);
}

TEST_F(RepositoryTest, ChestsTellWhatPlayersChoose) {
    ChestCfgItem none, choose, arms;
    none.Special = 1;  // chest 0
    choose.Id = 12, choose.Special = 1;
    arms.Id = 13, arms.Special = 2;
    TestTables().With(&Tables::ChestCfgData, none, choose, arms).Install();
    for (const auto& [id, isChooseBox, isOptionArmsBox] : {std::tuple("BOX_12", true, false),
                                                           {"BOX_13_7", false, true},
                                                           {"BOX_14", false, false},
                                                           {"BOX_abc", true, false},
                                                           {"BOXX_12", false, false},
                                                           {"money", false, false}}) {
        const RepositoryCfgItem item = Item(id);
        EXPECT_EQ(item.IsChooseBox(), isChooseBox) << id;
        EXPECT_EQ(item.IsOptionArmsBox(), isOptionArmsBox) << id;
    }
}

TEST_F(RepositoryTest, AnItemKeepsItsFirstColor) {
    const RepositoryCfgItem& item = Table().Get("money");
    ResTypeCfgItem color;
    color.Id = ResType::money, color.DisplayColor = 4;
    EXPECT_THROW(item.DisplayColor(), platform::NullReferenceError);
    TestTables().With(&Tables::ResTypeCfgData, color).Install();
    EXPECT_EQ(item.DisplayColor(), 4);
    TestTables().Install();
    EXPECT_EQ(item.DisplayColor(), 4);
}

TEST_F(RepositoryTest, ItemsExpireAfterTheirLastSecond) {
    const RepositoryCfgItem& coat = Table().Get("TZ_3_7");
    EXPECT_THAT(Table().CanExpireCfgDict, ElementsAre(Pair("TZ_3_7", &coat)));
    EXPECT_EQ(coat.ExpireTimeLong(), 86400);
    EXPECT_EQ(coat.GetLeftExpireTime(86000), 400);
    EXPECT_FALSE(coat.IsExpire(86400));
    EXPECT_TRUE(coat.IsExpire(86401));
    EXPECT_FALSE(Table().Get("money").IsExpire(1L << 40));
    EXPECT_THROW(Table().Get("money").ExpireTimeLong(), platform::InvalidOperationError);
}

TEST_F(RepositoryTest, TheTableAnswersForUnknownItemsToo) {
    EXPECT_EQ(Table().MaxAccelTime, 6000);
    EXPECT_EQ(Table().GetResOrder("WP_110111"), 8);
    EXPECT_EQ(Table().GetResOrder("?"), 2147483647);
    EXPECT_EQ(Table().SellPrice("WP_110111", 5), 15);
    EXPECT_EQ(Table().SellPrice("WP_110111", 1 << 30), -1073741824);
    EXPECT_EQ(Table().SellPrice("?", 5), 0);
    EXPECT_TRUE(Table().IsValidRes(ResType::money));
    EXPECT_FALSE(Table().IsValidRes(ResType::oil));
    EXPECT_THROW(Table().IsValidRes(ResType{-1}), platform::ArgumentOutOfRangeError);
    EXPECT_EQ(Table().GetWeaponItem(110111)->Id, "WP_110111");
    EXPECT_EQ(Table().GetBlueprintCfgItem(7)->Id, "BP_7");
    EXPECT_EQ(Table().GetPartsCfgItem(7)->Id, "CL_7");
    EXPECT_EQ(Table().GetPartsCfgItem(8), nullptr);

    EXPECT_EQ(Table().GetOrDefault("?", false), nullptr);
    EXPECT_THAT(TakeTexts(), IsEmpty());
    EXPECT_EQ(Table().GetOrDefault("?", true), nullptr);
    EXPECT_THAT(TakeTexts(), ElementsAre("RepositoryCfgData.GetOrDefault: ? not found"));
}

TEST_F(RepositoryTest, CoatsWithATimeLimitStandForTheCoat) {
    for (const auto& [id, configured] :
         {std::pair("TZ_3_7", "TZ_3_7"), {"TZ_3_30", "TZ_3"}, {"TZ_3", "TZ_3"}, {"WP_3_7", "WP_3_7"}})
        EXPECT_EQ(ArmsCoatUtils::ToCoatCfgResId(id), configured);
}

TEST_F(RepositoryTest, ATableWithoutSpeedUpsIsRefused) {
    EXPECT_THROW(TestTables().With(&Tables::RepositoryCfgData, Item("money")), platform::KeyNotFoundError);
}

TEST(RepositoryUtils, NumbersBecomeIds) {
    using Utils = RepositoryUtils;
    EXPECT_EQ(Utils::GetBlueprintResId(-7), "BP_-7");
    EXPECT_EQ(Utils::GetPartsResId(7), "CL_7");
    EXPECT_EQ(Utils::GetWeaponResId(7), "WP_7");
    EXPECT_EQ(Utils::GetArmCardResId(7), "BK_7");
    EXPECT_EQ(Utils::GetSkillManualResId(7), "JNS_007");
    EXPECT_EQ(Utils::GetSkillManualResId(1234), "JNS_1234");
    EXPECT_EQ(Utils::GetSkillDebrisResId(7), "JNSCJ_7");
    EXPECT_EQ(Utils::GetBoxResId(7), "BOX_7");
    EXPECT_EQ(Utils::GetDBResId(7), "DB_7");
    EXPECT_EQ(Utils::GetCoatResId("3_7"), "TZ_3_7");
    EXPECT_EQ(Utils::GetSJBKResId(7), "SJBKDJ_7");
    EXPECT_TRUE(Utils::IsWeaponBlueprint("BP_1"));
    EXPECT_FALSE(Utils::IsWeaponBlueprint("BPX_1"));
}

}  // namespace Dorrik
