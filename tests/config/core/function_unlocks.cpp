/*
 * Tests which functions a score opens, with a table in which Legion has two rows. The list for a
 * score judges each row by itself, whereas a question about one type goes by the first row of that
 * type, so the two can differ for the same score.
 */
#include "config/core/function_unlocks.hpp"

#include <gmock/gmock.h>

#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

FunctionUnLockCfgItem Unlock(std::int32_t id, FunctionUnLockType type, std::int32_t amount,
                             FunctionUnLockRequireType require = FunctionUnLockRequireType::RegularScore) {
    FunctionUnLockCfgItem row;
    row.Id = id, row.UnLockType = type, row.RequireType = require, row.RequireAmt = amount;
    return row;
}

}  // namespace

TEST(FunctionUnlocks, OpenAtTheScoreOfTheirFirstRow) {
    using enum FunctionUnLockType;
    // Legion's second row asks for less than its first, so taking the last or the lowest one would
    // be noticed.
    TestTables()
        .With(&Tables::FunctionUnLockCfgData, Unlock(1, StoreGive, 0, FunctionUnLockRequireType::None), Unlock(2, Legion, 100),
              Unlock(3, Friend, 300), Unlock(4, Legion, 50))
        .Install();
    const FunctionUnLockCfgData& table = *CfgProvider::GetFunctionUnLockCfgData();

    // StoreGive asks for 0 and is still not listed, as it doesn't require a score.
    EXPECT_THAT(table.GetUnLockTypes(49), IsEmpty());
    EXPECT_THAT(table.GetUnLockTypes(299), ElementsAre(Legion, Legion));
    EXPECT_THAT(table.GetUnLockTypes(300), ElementsAre(Legion, Friend, Legion));
    EXPECT_EQ(table.GetUnLockRequire(Legion), 100);
    EXPECT_EQ(table.GetUnLockRequire(StoreGive), 0);
    // Only a row whose amount equals the score counts here: 299 gives None although Legion's rows
    // are both reached.
    EXPECT_EQ(table.GetFunctionUnlockType(300), Friend);
    EXPECT_EQ(table.GetFunctionUnlockType(299), None);

    struct Case {
        FunctionUnLockType Type;
        std::int32_t Score;
        bool IsOpen;
        std::int32_t Needed;
    };
    // A score of 60 reaches Legion's row of 50, but the first row with its 100 decides. ChatWorld
    // has no row and stays closed with 0 needed.
    for (const Case& c :
         {Case{Legion, 60, false, 100}, {Legion, 100, true, 100}, {StoreGive, 9, false, 0}, {ChatWorld, 9, false, 0}}) {
        // Starts at a value that no case expects, so a 0 must have been written by the call.
        std::int32_t needed = -1;
        EXPECT_EQ(table.CheckUnLocked(c.Type, c.Score, needed), c.IsOpen);
        EXPECT_EQ(needed, c.Needed);
    }

    EXPECT_EQ(table.GetById(3)->ToString(), "{ id:3,UnLockType:Friend,RequireType:RegularScore,RequireAmt:300,}");
    EXPECT_EQ(FunctionUnLockCfgItem::RowTypeId, -1259531141);
}

}  // namespace Dorrik
