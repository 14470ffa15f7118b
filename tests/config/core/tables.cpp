/*
 * Loads the set of tables through callbacks and checks what is asked for, in which order, and how
 * CfgProvider hands the result out. The fixture answers with sample blobs and texts and notes the
 * requests in Asked. Load takes blobs alone, while LoadAll adds the texts and a region.
 * CfgProvider has one current set, which InitTables replaces, so tests that use its getters have
 * to install a set first.
 */
#include "config/core/tables.hpp"

#include "config/core/app_cfg.hpp"
#include "config/core/audio_config_data.hpp"
#include "config/core/cfg_provider.hpp"
#include "config/core/game_analysis_cfg_data.hpp"
#include "config/core/name_tables.hpp"
#include "config/core/repository.hpp"
#include "config/core/sample_blob.hpp"
#include "config/core/world_constants.hpp"
#include "config/economy/resource_drops.hpp"
#include "config/military/ai_players.hpp"
#include "config/military/transport_lines.hpp"
#include "core/device/build_identity.hpp"
#include "support/game_test.hpp"
#include "support/table_blob.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

// Every table has one row, only the drops are those of two battles.
class TablesTest : public GameTest {
protected:
    TablesTest() {
        GameConfig::Platform();
        TakeLines();  // the build identity may have been read just now
    }

    // Keys and names in the order they were asked for. Load clears the list before it starts;
    // LoadAll adds to what is there.
    std::vector<std::string> Asked;

    std::optional<TableBuffer> LoadBlob(const std::string& key) {
        Asked.push_back(key);
        const auto blob = std::make_shared<std::string>(BlobOf(key));
        return TableBuffer(*blob, blob);
    }
    static std::string BlobOf(const std::string& key) {
        if (key == "resdropcfgdata") {
            // The battles are 4 and 2, so that a test can look up one that exists and 3, which
            // does not.
            ResDropItem drop, other;
            drop.BattleId = 4, other.BattleId = 2;
            return TableBlob(drop, other);
        }
        return SampleBlob(key);
    }
    std::string LoadText(const std::string& name) {
        Asked.push_back(name);
        return name == "appCfg" ? R"({"CameraTiltArgs": {}, "ArrowScales": "1,2"})" : R"({"a": "b"})";
    }
    std::shared_ptr<Tables> Load(TableGroup groups) {
        Asked.clear();
        return std::make_shared<Tables>([this](const std::string& key) { return LoadBlob(key); }, groups);
    }
    std::shared_ptr<Tables> LoadAll(const std::string& region) {
        return std::make_shared<Tables>([this](const std::string& key) { return LoadBlob(key); },
                                        [this](const std::string& name) { return LoadText(name); }, TableGroup::Client, region);
    }
};

TEST_F(TablesTest, LoadTheTablesOfTheirGroupsOnce) {
    // With no group chosen, the tables common to all are still loaded. The drops are not among
    // them: their pointer stays unset, their dictionary empty, and access through the pointer
    // throws.
    const auto common = Load(TableGroup{});
    EXPECT_THAT(Asked, Contains("randomresprobcfgdata"));
    EXPECT_THAT(Asked, Not(Contains("resdropcfgdata")));
    EXPECT_TRUE(common->RandomResProbCfgData);
    EXPECT_FALSE(common->ResDropCfgData);
    EXPECT_TRUE(common->ResDropCfgDataDic.empty());
    EXPECT_THROW(common->ResDropCfgData->DataList(), platform::NullReferenceError);

    const auto all = Load(TableGroup::Client | TableGroup::DataServer | TableGroup::BattleServer);
    EXPECT_TRUE(all->ResDropCfgData);
    EXPECT_EQ(all->ResDropCfgDataDic.size(), 2u);
    const std::set<std::string> distinct(Asked.begin(), Asked.end());
    // A table may belong to more than one of the groups. Were it loaded once per group, its key
    // would be in Asked twice and the set would be smaller than the list.
    EXPECT_EQ(distinct.size(), Asked.size());
}

TEST_F(TablesTest, AMissingBlobStopsTheLoading) {
    EXPECT_THROW(Tables([](const std::string&) { return std::nullopt; }, TableGroup::Client), platform::NullReferenceError);
}

TEST_F(TablesTest, ReadTheTextConfigurationsLast) {
    const auto tables = LoadAll("global");
    // The texts are asked for after the last blob, so they are the last three entries.
    EXPECT_THAT(std::vector(Asked.end() - 3, Asked.end()), ElementsAre("appCfg", "audioConfig", "gameAnalysis"));
    EXPECT_EQ(tables->AppCfg->ArrowScalesVec, (platform::Vec2{1, 2}));
    EXPECT_TRUE(tables->AudioConfigData->IsAudioExist("a"));
    EXPECT_EQ(tables->GameAnalysisCfgData->GetKeyForValue("a"), "b");
    // Without a loader for texts the set is still complete enough to use, but AppCfg stays unset.
    EXPECT_FALSE(Load(TableGroup::Client)->AppCfg);
}

TEST_F(TablesTest, AreChineseOutsideTheRegionGlobal) {
    // Case counts: "global" is still China, "Global" is not. A set loaded without a region counts
    // as China until RefreshServerRegion changes it.
    EXPECT_TRUE(LoadAll("global")->IsChinaVersion());
    EXPECT_FALSE(LoadAll("Global")->IsChinaVersion());
    const auto tables = Load(TableGroup::Client);
    EXPECT_TRUE(tables->IsChinaVersion());
    tables->RefreshServerRegion("Global");
    EXPECT_FALSE(tables->IsChinaVersion());
}

TEST_F(TablesTest, AreFoundThroughTheProvider) {
    // A null set is refused and leaves the provider without one. After that Tables gives null and
    // a refresh of the region is harmless, but the getters for single tables throw.
    EXPECT_THROW(CfgProvider::InitTables(nullptr), platform::InvalidOperationError);
    EXPECT_EQ(CfgProvider::Tables(), nullptr);
    CfgProvider::RefreshServerRegion("Global");
    EXPECT_THROW(CfgProvider::GetAppCfg(), platform::InvalidOperationError);
    EXPECT_THROW(CfgProvider::GetResDropCfgData(2), platform::InvalidOperationError);

    const auto first = LoadAll("China");
    CfgProvider::InitTables(first);
    EXPECT_EQ(CfgProvider::Tables(), first.get());
    EXPECT_EQ(CfgProvider::GetAppCfg(), first->AppCfg.Get());
    EXPECT_EQ(CfgProvider::GetRandomResProbCfgData(), first->RandomResProbCfgData.Get());
    EXPECT_EQ(CfgProvider::GetResDropCfgData(2)->BattleCfgId(), 2);
    EXPECT_EQ(CfgProvider::GetResDropCfgData(3), nullptr);
    CfgProvider::RefreshServerRegion("Global");
    // The provider shares the set and does not copy it, so the new region shows in the caller's
    // own pointer.
    EXPECT_FALSE(first->IsChinaVersion());

    // The lambda's shared pointer is gone once it returns, so from here on the provider alone
    // keeps this set alive.
    const std::weak_ptr<Tables> second = [&] {
        const auto tables = Load(TableGroup{});
        CfgProvider::InitTables(tables);
        return tables;
    }();
    EXPECT_EQ(CfgProvider::Tables(), second.lock().get());
    // Null and no exception this time: a set is installed, it just has no text configurations.
    EXPECT_EQ(CfgProvider::GetAppCfg(), nullptr);
    CfgProvider::InitTables(first);
    // The provider keeps a set it has replaced, so plain pointers taken from it earlier stay
    // valid.
    EXPECT_FALSE(second.expired());
}

TEST_F(TablesTest, AnswerForBattlesWithoutLinesOrStages) {
    CfgProvider::InitTables(LoadAll("China"));
    EXPECT_EQ(CfgProvider::GetTransportLineData(0)->DataList().size(), 1u);
    // A battle without lines gets an empty table and not null, so callers can go through it
    // unchecked.
    EXPECT_TRUE(CfgProvider::GetTransportLineData(7)->DataList().empty());
    // Battle 7 has no stages of its own and falls back to those of 0.
    EXPECT_EQ(CfgProvider::GetAiPlayerStageCfgData(7), CfgProvider::GetAiPlayerStageCfgData(0));

    TestTables().Install();
    // Once the test tables are installed there is nothing under 0 to fall back on, so the call
    // throws.
    EXPECT_THROW(CfgProvider::GetAiPlayerStageCfgData(0), platform::InvalidOperationError);
}

}  // namespace Dorrik
