/*
 * Tests how a loaded table is split into one table for each battle. A small row and table type
 * count what their hooks see: Load gives the whole table, Split makes the copies from it, and
 * PostProviderReady is then called for both. The copies hold the same rows as the whole table.
 */
#include "config/core/battle_tables.hpp"

#include <gmock/gmock.h>

#include "config/core/table_operations_impl.hpp"
#include "support/table_blob.hpp"

using namespace testing;

namespace Dorrik {

namespace {

struct Stage : BattleRow<Stage> {
    std::int32_t Id{};
    std::int32_t BattleId{};
    static void Members(auto& self, auto&& v) { v("id", self.Id), v("battleId", self.BattleId); }
};

struct Stages : BattleTable<Stage, &Stage::Id> {
    std::size_t Count = 0;
    int Ready = 0;
    void PostProviderReady() { ++Ready; }

protected:
    // Adds 100 if the first row can't be looked up, so a copy's count of 2 also proves that Get
    // works by the time this runs. It needs at least one row.
    void SerializeUnionMap() override { Count = DataList().size() + (Get(BattleCfgId(), DataList()[0]->Id) ? 0u : 100u); }
};

Stage StageOf(std::int32_t id, std::int32_t battleId) {
    Stage stage;
    stage.Id = id, stage.BattleId = battleId;
    return stage;
}

}  // namespace

TEST(BattleTables, HaveACopyForEachBattle) {
    const std::string blob = TableBlob(StageOf(1, 7), StageOf(2, 3), StageOf(3, 7), StageOf(4, 9));
    TableBuffer buffer(blob);
    const auto whole = TableOperations<Stages>::Load(buffer);
    const auto copies = TableOperations<Stages>::Split(whole.get());

    // The copies come in the order in which their battles first appear, not by number.
    EXPECT_THAT(copies, ElementsAre(Pair(7, _), Pair(3, _), Pair(9, _)));
    const Stages& copy = *copies.at(7);
    EXPECT_THAT(copy.DataList(), ElementsAre(whole->DataList()[0], whole->DataList()[2]));
    EXPECT_EQ(copy.BattleCfgId(), 7);
    EXPECT_EQ(copy.Count, 2u);
    EXPECT_EQ(copy.Get(7, 3), whole->DataList()[2]);
    // Row 2 belongs to battle 3, so the copy for battle 7 doesn't know it.
    EXPECT_EQ(copy.Get(3, 2), nullptr);

    EXPECT_EQ(whole->BattleCfgId(), 0);
    // Still 0, so SerializeUnionMap runs for copies only.
    EXPECT_EQ(whole->Count, 0u);
    EXPECT_EQ(whole->Get(3, 2), whole->DataList()[1]);

    TableOperations<Stages>::PostProviderReady(copies);
    TableOperations<Stages>::PostProviderReady(*whole);
    EXPECT_EQ(copy.Ready, 1);
    EXPECT_EQ(whole->Ready, 0);
}

TEST(BattleTables, HaveNoCopiesOfWhatWasNotLoaded) { EXPECT_TRUE(TableOperations<Stages>::Split(nullptr).empty()); }

}  // namespace Dorrik
