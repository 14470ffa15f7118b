#include "config/core/res_utils.hpp"

#include "config/core/world_constants.hpp"
#include "config/economy/exchanges.hpp"
#include "config/military/arms_attributes.hpp"
#include "config/military/arms_basics.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

using platform::ArgumentOutOfRangeError;
using platform::OverflowError;

namespace {

// "gold:5 oil:3"
std::string Text(const std::vector<ResAmount>& list) { return ResUtils::Serialize2String(list, ' ', ':'); }

using Amounts = std::vector<ResAmount>;
using Counts = platform::OrderedMap<std::string, std::int32_t>;

}  // namespace

TEST(ResUtils, TakesIdsApart) {
    using Text = std::optional<std::string>;
    const struct {
        Text ResId;
        bool Succeeds;
        Text Prefix;
        int Id, LimitTime;
    } ids[] = {
        {"TZ_110111_7", true, "TZ", 110111, 7},
        {"WP_110111", true, "WP", 110111, 0},
        {"_5", true, "", 5, 0},
        {"diamond", false, {}, 0, 0},
        {"WP_abc", false, "WP", 0, 0},
        {"TZ_110111_x", false, "TZ", 110111, 0},
        {"TZ_x_7", false, "TZ", 0, 0},
        {"TZ_1_7_8", false, "TZ", 1, 0},
        {"", false, {}, 0, 0},
        {{}, false, {}, 0, 0},
    };
    for (const auto& expected : ids) {
        Text prefix = "before";
        int id = -1, limitTime = -1;
        EXPECT_EQ(ResUtils::ParseResId(expected.ResId, prefix, id, limitTime), expected.Succeeds);
        EXPECT_EQ(std::tuple(prefix, id, limitTime), std::tuple(expected.Prefix, expected.Id, expected.LimitTime));
    }
    Text prefix;
    int id = -1;
    EXPECT_FALSE(ResUtils::ParseResId("TZ_110111_7", prefix, id));
    EXPECT_EQ(std::pair(prefix, id), std::pair(Text("TZ"), 0));
    EXPECT_TRUE(ResUtils::ParseResId("YBB_101", prefix, id));
    EXPECT_EQ(id, 101);
}

TEST(ResUtils, FindsTheConfiguredIdOfAWeapon) {
    const struct {
        std::optional<std::string> ResId, CfgId;
        int LimitTime;
    } ids[] = {
        {"WP_110111", "WP_110111", 0},
        {"WP_110111005", "WP_110111", 0},
        {"WP_110111005_7", "WP_110111", 7},
        {"WP_100000", "WP_100", 0},
        {"WP_100001", "WP_100001", 0},
        {"WP_999998", "WP_999998", 0},
        {"WP_999999", "WP_999", 0},
        {"WP_5000", "WP_5", 0},
        {"TZ_110111", "TZ_110111", 0},
        {"WP_x", "WP_x", 0},
        {{}, {}, 0},
    };
    for (const auto& expected : ids) {
        int limitTime = -1;
        EXPECT_EQ(ResUtils::Correct2CfgId(expected.ResId, limitTime), expected.CfgId);
        EXPECT_EQ(limitTime, expected.LimitTime);
    }
}

TEST(ResUtils, KnowsTheFamiliesOfIds) {
    EXPECT_EQ(ResUtils::GetDisplayResId("WXJSK_600"), "JSK_600");
    EXPECT_EQ(ResUtils::GetDisplayResId("JSK_600"), "JSK_600");

    EXPECT_TRUE(ResUtils::IsReservistRes("YBB_101"));
    EXPECT_FALSE(ResUtils::IsReservistRes("YBB"));
    EXPECT_EQ(ResUtils::GetReservistIdFromResId("YBB_101"), 101);
    EXPECT_EQ(ResUtils::GetReservistIdFromResId("YBB_101_7"), 101);
    for (const char* other : {"YBB_x", "YBB", "DW_101"}) EXPECT_EQ(ResUtils::GetReservistIdFromResId(other), 0);
    int id = -1;
    EXPECT_TRUE(ResUtils::IsCombatTroopRes("DW_101", id));
    EXPECT_EQ(id, 101);
    EXPECT_FALSE(ResUtils::IsCombatTroopRes("YBB_101", id));
    EXPECT_EQ(id, 0);

    EXPECT_TRUE(ResUtils::IsCoatReward("TZ_1"));
    EXPECT_FALSE(ResUtils::IsCoatReward("TZDHQ"));
    EXPECT_FALSE(ResUtils::IsCoatReward({}));
    EXPECT_TRUE(ResUtils::IsLuckyGoodsSpecialReward("TZDHQ"));
    EXPECT_FALSE(ResUtils::IsLuckyGoodsSpecialReward({}));

    const std::string strategy = ResUtils::GetMiniGameStrategyResId(12);
    EXPECT_EQ(strategy, "MiniGameStrategy_12");
    const std::pair<std::string, int> strategies[] = {
        {strategy, 12}, {"MiniGameStrategyX12", 12}, {"MiniGameStrategy_", 0}, {"MiniGameStrategy", 0}, {"MiniGame_12", 0}};
    for (const auto& [resId, expected] : strategies) {
        EXPECT_EQ(ResUtils::IsMiniGameStrategyResId(resId, id), expected != 0) << resId;
        EXPECT_EQ(id, expected);
    }

    EXPECT_TRUE(ResUtils::IsBattleRes("money"));
    EXPECT_FALSE(ResUtils::IsBattleRes("diamond"));
    EXPECT_FALSE(ResUtils::IsBattleRes("Money"));
    EXPECT_FALSE(ResUtils::IsNeedScaleRewardRes(ResType::strategyPoint));
    EXPECT_TRUE(ResUtils::IsNeedScaleRewardRes(ResType::money));
}

TEST(ResUtils, ScalesUpToWholeNumbers) {
    EXPECT_EQ(ResUtils::ScaleRes(3, 0.5f), 2);
    EXPECT_EQ(ResUtils::ScaleRes(10, 1.01f), 11);
    EXPECT_EQ(ResUtils::ScaleRes(0, 2), 0);
    EXPECT_EQ(ResUtils::ScaleRes(2000000000, 2), 2147483647);
    const Amounts list{{"gold", 3}, {"oil", 4}};
    EXPECT_EQ(Text(ResUtils::ScaleRes(list, 0.5f)), "gold:2 oil:2");
    EXPECT_EQ(ResUtils::ScaleRes(Counts{{"gold", -3}}, 0.5f), (Counts{{"gold", -1}}));
    EXPECT_EQ(Text(ResUtils::Multiply(list, 3)), "gold:9 oil:12");
    EXPECT_THROW(ResUtils::ScaleRes(list, -1), ArgumentOutOfRangeError);
    EXPECT_THROW(ResUtils::Multiply(list, -1), ArgumentOutOfRangeError);
    EXPECT_THROW(ResUtils::Multiply({{"gold", 3000000000}}, 1), OverflowError);
}

TEST(ResUtils, SumsByIdInTheOrderOfFirstOccurrence) {
    const Amounts list{{"gold", 1}, {"oil", 2}, {"gold", 3}, {"food", 0}};
    Amounts merged = list;
    ResUtils::MergeResAmountList(merged);
    EXPECT_EQ(Text(merged), "gold:4 oil:2 food:0");
    Amounts pruned = list;
    EXPECT_EQ(Text(ResUtils::ResUnique(pruned)), "gold:4 oil:2");
    EXPECT_EQ(Text(pruned), "gold:1 oil:2 gold:3");

    EXPECT_EQ(ResUtils::ConvertRes({{"gold", 1}, {std::nullopt, 5}, {"", 5}, {"gold", 3}}), (Counts{{"gold", 4}}));
    EXPECT_EQ(Text(ResUtils::ConvertRes(Counts{{"oil", 2}, {"gold", 1}})), "oil:2 gold:1");
    EXPECT_EQ(Text(ResUtils::ConvertRes(platform::OrderedMap<ResType, std::int32_t>{{ResType::oil, 2}})), "oil:2");
    EXPECT_THROW(ResUtils::ConvertRes(Counts{{"oil", -2}}), ArgumentOutOfRangeError);

    Amounts tooMuch{{"gold", 2147483647}, {"gold", 1}};
    EXPECT_THROW(ResUtils::ResUnique(tooMuch), OverflowError);
    EXPECT_THROW(ResUtils::MergeResAmountList(tooMuch), OverflowError);
    EXPECT_EQ(tooMuch.size(), 2u);
}

TEST(ResUtils, PrunesAllButASingleAmount) {
    const std::pair<Amounts, const char*> lists[] = {
        {{}, ""}, {{{"gold", 0}}, "gold:0"}, {{{"gold", 0}, {"oil", 3}}, "oil:3"}, {{{"gold", 0}, {"oil", 0}}, ""}};
    for (auto [list, expected] : lists) {
        ResUtils::PruneEmpty(list);
        EXPECT_EQ(Text(list), expected);
    }
}

TEST(ResUtils, WritesAndReadsLists) {
    EXPECT_EQ(ResUtils::Serialize2String(Amounts{{"gold", 5}, {"oil", 3}}, ',', ':'), "gold:5,oil:3");
    EXPECT_EQ(ResUtils::Serialize2String(platform::OrderedMap<ResType, std::int32_t>{{ResType::oil, -3}}, ',', '='), "oil=-3");
    EXPECT_EQ(Text(ResUtils::Parse2ResList("gold:5,oil:0,foo:3,steel,,oil:x,oil:1:2,diamond: 2", ',', ':')), "gold:5 diamond:2");
}

TEST(ReservistUtils, LeavesOutTheCountry) {
    EXPECT_EQ(ReservistUtils::TypeIdToReservistId(1101), 101);
    EXPECT_EQ(ReservistUtils::GetReservistToTroopType(BattleCountry::MG, 101), 2101);
}

TEST(ArmsCoatUtils, KnowsHowLongCoatsLast) {
    for (const int days : {0, 1, 7, 30, 90}) {
        const ArmsCoatTimeLimitType type = ArmsCoatUtils::DayToCoatTimeType(days);
        EXPECT_EQ(ArmsCoatUtils::CoatTimeTypeToDay(type), days);
    }
    EXPECT_EQ(ArmsCoatUtils::DayToCoatTimeType(7), ArmsCoatTimeLimitType::SevenDay);
    EXPECT_THROW(ArmsCoatUtils::DayToCoatTimeType(14), ArgumentOutOfRangeError);
    EXPECT_EQ(ArmsCoatUtils::GetArmsCoatBuySeconds(ArmsCoatTimeLimitType::NinetyDay), 7776000);
    EXPECT_EQ(ArmsCoatUtils::GetArmsCoatBuySeconds(ArmsCoatTimeLimitType::Permanent), 0);
    EXPECT_THROW(ArmsCoatUtils::GetArmsCoatBuySeconds(ArmsCoatTimeLimitType{6}), ArgumentOutOfRangeError);
}

class SpeedUpCosts : public GameTest {
protected:
    SpeedUpCosts() {
        MiscItem misc;
        misc.FreeAccTime = 300;
        misc.BuildAccPriceScale = 3, misc.TrainAccPriceScale = 2, misc.RebuildAccPriceScale = 5;
        ResExchangeCfgItem time, steel, food;
        time.DestRes = {"accelTime", 60}, time.ExchangeRes = {"diamond", 1};
        steel.DestRes = {"steel", 100}, steel.ExchangeRes = {"diamond", 3};
        food.DestRes = {"food", 1}, food.ExchangeRes = {"gold", 1};
        TestTables().With(&Tables::MiscCfgData, misc).With(&Tables::ResExchangeCfgData, time, steel, food).Install();
    }
};

TEST_F(SpeedUpCosts, AreTheTimeLeftUnlessThatIsShort) {
    const auto cost = [](float leftTime, bool allowFree) {
        return ResUtils::GetAccelCost(leftTime, AccOpType::Build, allowFree).ToConfigString();
    };
    EXPECT_EQ(cost(299.5f, true), "accelTime:0");
    EXPECT_EQ(cost(300, true), "accelTime:300");
    EXPECT_EQ(cost(299.5f, false), "accelTime:300");
    EXPECT_THROW(cost(-1, false), ArgumentOutOfRangeError);
}

TEST_F(SpeedUpCosts, AreScaledByKind) {
    const std::pair<AccOpType, float> scales[] = {
        {AccOpType::None, 1}, {AccOpType::Build, 3}, {AccOpType::Train, 2}, {AccOpType::Rebuild, 5}, {AccOpType{9}, 1}};
    for (const auto& [kind, scale] : scales) EXPECT_EQ(ResUtils::GetAccOpPriceScale(kind), scale);
}

class TrainingCosts : public GameTest {
protected:
    TrainingCosts() {
        ArmsBattleAttr troop;
        troop.Id = 1101, troop.AttrMap = {{AttrID::ID_051, 2}};
        TestTables().With(&Tables::ArmsBattleAttrCfgData, troop).Install();
        Arms.Id = 1101, Arms.FormationCash = 100, Arms.FormationSteel = 50;
    }
    ArmsMiscCfgItem Arms;
};

TEST_F(TrainingCosts, SpendReservistsInPlaceOfResources) {
    EXPECT_EQ(Text(ResUtils::GetTrainTroopRes(Arms, 10, 3)), "money:700 steel:350 popu:14 YBB_101:3");
    EXPECT_EQ(Text(ResUtils::GetTrainTroopRes(Arms, 2, 2)), "YBB_101:2");
    EXPECT_THROW(ResUtils::GetTrainTroopRes(Arms, 2, 3), ArgumentOutOfRangeError);
    EXPECT_THAT(ResUtils::GetTrainTroopResDic(Arms, 10, 3),
                ElementsAre(Pair(ResType::money, 700), Pair(ResType::steel, 350), Pair(ResType::oil, 0), Pair(ResType::popu, 14),
                            Pair(ResType::YBB_101, 3)));
    EXPECT_EQ(ResUtils::GetTrainTroopResDic(Arms, 2, 3)[ResType::money], -100);

    Arms.Id = 1999;  // no such troops: no population, and no member for their reservists
    EXPECT_EQ(Text(ResUtils::GetTrainTroopRes(Arms, 2, 1)), "money:100 steel:50 YBB_999:1");
    EXPECT_EQ(ResUtils::GetTrainTroopResDic(Arms, 2, 1).size(), 4u);
}

TEST_F(SpeedUpCosts, AreDiamondsInTheEnd) {
    EXPECT_EQ(ResUtils::GetAccNeedDiamond(45.2f, AccOpType::Train), 2);  // 91 seconds
    EXPECT_EQ(ResUtils::GetAccNeedDiamond(45.2f, AccOpType::None), 1);
    TestTables().With(&Tables::ResExchangeCfgData).Install();
    EXPECT_THROW(ResUtils::GetAccNeedDiamond(45.2f, AccOpType::None), platform::KeyNotFoundError);
}

TEST_F(SpeedUpCosts, AreLikeThoseOfOtherResources) {
    const struct {
        const char* ResId;
        std::int64_t Amount;
        const char* Price;  // or none
        int Diamonds;
    } cases[] = {{"steel", 250, "diamond:9", 9}, {"steel", 100, "diamond:3", 3}, {"diamond", 50, "diamond:50", 50},
                 {"food", 5, "gold:5", -1},      {"oil", 5, nullptr, -1},        {"steel", 0, nullptr, 0}};
    for (const auto& [resId, amount, expected, diamonds] : cases) {
        const auto price = ResUtils::CalcBuyResNeedDeduction(resId, amount);
        EXPECT_EQ(price ? price->ToConfigString() : "none", expected ? expected : "none");
        EXPECT_EQ(ResUtils::CalcBuyResNeedDiamond(resId, amount), diamonds);
    }
    EXPECT_TRUE(ResUtils::CanUseDiamond("steel"));
    EXPECT_FALSE(ResUtils::CanUseDiamond("food"));
}

TEST(ClientTryPayResult, SaysWhatIsPaid) {
    ClientTryPayResult result;
    EXPECT_EQ(result.ToString(), "是否可支付成功: False\n原始价格:\n实际支付:");
    result.Success = true;
    result.OriginCost = {{"gold", 5000000000}, {"oil", 1}};
    result.RealPay = {{"diamond", 2}};
    EXPECT_EQ(result.ToString(), "是否可支付成功: True\n原始价格:goldx5000000000, oilx1, \n实际支付:diamondx2, ");
    EXPECT_EQ(result.GetOriginPayAmount("gold"), 5000000000);
    EXPECT_EQ(result.GetRealPayAmount("gold"), 0);
}

}  // namespace Dorrik
