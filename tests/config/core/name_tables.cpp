#include "config/core/name_tables.hpp"

#include "core/device/build_identity.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

PlayerRandomAliasCfgItem Alias(std::int32_t id, std::string seg1, std::string seg2, std::string seg3) {
    PlayerRandomAliasCfgItem row;
    row.Id = id, row.Seg1 = std::move(seg1), row.Seg2 = std::move(seg2), row.Seg3 = std::move(seg3);
    return row;
}

VirtualPlayerNameCfgItem Names(std::vector<std::string> names) {
    VirtualPlayerNameCfgItem row;
    row.NameList = std::move(names);
    return row;
}

SquadNameCfgItem SquadNames(std::vector<std::string> first, std::vector<std::string> second) {
    SquadNameCfgItem row;
    row.Seg1List = std::move(first), row.Seg2List = std::move(second);
    return row;
}

}  // namespace

class NameTablesTest : public GameTest {
protected:
    NameTablesTest() {
        GameConfig::SetPlatform(Platform::Official);
        TakeLines();  // there is no build identity here, and the first test is told so
    }
    ~NameTablesTest() override { GameConfig::SetPlatform(Platform::Official); }

    static void Install() {
        TestTables()
            .With(&Tables::PlayerRandomAliasCnCfgData, Alias(1, "a", "", "x"), Alias(2, "b", "", "y"))
            .With(&Tables::PlayerRandomAliasGlobalCfgData, Alias(1, "G", "l", "o"))
            .With(&Tables::ChinaVirtualPlayerNameCfgData, Names({"0", "1", "2", "3", "4"}))
            .With(&Tables::GlobalVirtualPlayerNameCfgData, Names({"global"}))
            .Install();
    }
};

TEST_F(NameTablesTest, AliasesMixTheRows) {
    Install();
    std::set<std::string> aliases;
    for (int i = 0; i < 200; ++i) aliases.insert(CfgProvider::GetPlayerRandomAliasCfgData()->GetRandomAlias());
    EXPECT_THAT(aliases, ElementsAre("ax", "ay", "bx", "by"));

    TestTables().With(&Tables::PlayerRandomAliasCnCfgData).Install();
    EXPECT_THROW(CfgProvider::GetPlayerRandomAliasCfgData()->GetRandomAlias(), platform::IndexOutOfRangeError);
}

TEST_F(NameTablesTest, AVirtualPlayerKeepsTheName) {
    Install();
    const auto& names = *CfgProvider::GetVirtualPlayerNameCfgData();
    for (const auto& [id, name] : {std::pair(1001L, "1"), {1004, "4"}, {1005, "0"}, {(1L << 32) + 7, "2"}})
        EXPECT_EQ(names.GetName(id), name);
    EXPECT_THROW(names.GetName(0xFFFFFFFF), platform::IndexOutOfRangeError);
    TestTables().With(&Tables::ChinaVirtualPlayerNameCfgData, Names({})).Install();
    EXPECT_THROW(CfgProvider::GetVirtualPlayerNameCfgData()->GetName(1), platform::IndexOutOfRangeError);
}

TEST_F(NameTablesTest, SquadNamesHaveTwoParts) {
    TestTables()
        .With(&Tables::ChinaSquadNameCfgData, SquadNames({"a", "b"}, {"x", "y"}))
        .With(&Tables::GlobalSquadNameCfgData, SquadNames({"Glo"}, {"bal"}))
        .Install();
    std::set<std::string> names;
    for (int i = 0; i < 200; ++i) names.insert(CfgProvider::GetSquadNameCfgData()->RandomOnceName());
    EXPECT_THAT(names, ElementsAre("ax", "ay", "bx", "by"));
    CfgProvider::RefreshServerRegion("Global");
    EXPECT_EQ(CfgProvider::GetSquadNameCfgData()->RandomOnceName(), "Global");

    TestTables().With(&Tables::ChinaSquadNameCfgData, SquadNames({"a"}, {})).Install();
    EXPECT_THROW(CfgProvider::GetSquadNameCfgData()->RandomOnceName(), platform::IndexOutOfRangeError);
}

TEST_F(NameTablesTest, EachKindHasItsOwnChoiceOfEdition) {
    Install();
    const auto hasGlobalAliases = [] { return CfgProvider::GetPlayerRandomAliasCfgData()->GetRandomAlias() == "Glo"; };
    const auto hasGlobalNames = [] { return CfgProvider::GetVirtualPlayerNameCfgData()->GetName(1) == "global"; };
    CfgProvider::RefreshServerRegion("global");
    EXPECT_FALSE(hasGlobalNames());
    CfgProvider::RefreshServerRegion("Global");
    EXPECT_TRUE(hasGlobalNames());
    EXPECT_FALSE(hasGlobalAliases());

    GameConfig::SetPlatform(Platform::GooglePlay);
    EXPECT_TRUE(hasGlobalAliases());

    TestTables().Install();
    EXPECT_EQ(CfgProvider::GetVirtualPlayerNameCfgData(), nullptr);
    EXPECT_THROW(CfgProvider::Installed().IVirtualPlayerNameCfgData()->GetName(1), platform::NullReferenceError);
}

TEST_F(NameTablesTest, RowsHaveTheirTexts) {
    EXPECT_EQ(Alias(3, "a", "", "c").ToString(), "{ id:3,Seg1:a,Seg2:,Seg3:c,}");
    EXPECT_EQ(Names({"a", "b"}).ToString(), "{ NameList:[a,b],}");
    EXPECT_EQ(PlayerRandomAliasCfgItem::RowTypeId, 1483863659);
    EXPECT_EQ(VirtualPlayerNameCfgItem::RowTypeId, -1245062336);
}

}  // namespace Dorrik
