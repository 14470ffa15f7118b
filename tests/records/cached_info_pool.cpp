/*
 * Checks the pool that keeps one brief per id for the whole session. An id can be unknown, known
 * with a brief, or known to have none, and the lookups tell these apart. The pool is a singleton
 * on an object of the game world, so it survives a change of scene but ends with its object.
 */
#include "records/cached_info_pool.hpp"

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class CachedInfoPoolTest : public GameTest {
protected:
    CachedInfoPoolTest() : Pool(*CachedInfoPool::Inst()) { TakeLines(); }

    static std::shared_ptr<CachedPlayerInfo> Player(std::int64_t id) {
        const auto player = std::make_shared<CachedPlayerInfo>();
        player->PlayerId = id;
        return player;
    }

    CachedInfoPool& Pool;
};

TEST_F(CachedInfoPoolTest, KeepsTheFirstBriefAndMergesLaterOnes) {
    const auto first = Player(7), second = Player(7);
    second->MiniExpAssigned = true, second->MiniExp = 3;
    Pool.UpdateCachedPlayerInfo(first);
    first->SetDirty();
    Pool.UpdateCachedPlayerInfo(second);
    EXPECT_EQ(Pool.GetCachedPlayerInfo(7), first);
    // The pool keeps the first object and merges later briefs into it, so whoever holds it sees
    // the new values. The merge also makes it fresh again.
    EXPECT_EQ(first->MiniExp, 3);
    EXPECT_FALSE(first->Dirty());
    EXPECT_FALSE(Pool.ContainCachedLegionInfo(7));
    EXPECT_THROW(Pool.UpdateCachedPlayerInfo(nullptr), platform::ArgumentNullError);

    Pool.RemoveCachedPlayerInfo(7);
    Pool.RemoveCachedPlayerInfo(7);
    EXPECT_FALSE(Pool.ContainCachedPlayerInfo(7));
    EXPECT_THROW(Pool.GetCachedPlayerInfo(7), platform::KeyNotFoundError);
}

TEST_F(CachedInfoPoolTest, KnowsThatThereIsNoBrief) {
    Pool.UpdateCachedPlayerInfo(Player(7));
    Pool.SetCachedPlayerInfoNull(7);
    auto found = Player(1);
    // A stored null means that there is no such player. The lookup succeeds with null, whereas an
    // unknown id makes it return false.
    EXPECT_TRUE(Pool.TryGetValue(7, found));
    EXPECT_EQ(found, nullptr);
    EXPECT_EQ(Pool.GetCachedPlayerInfo(7), nullptr);
    // Marking must step over the null entry, both for this id and for all.
    Pool.SetPlayerInfoDirty(7);
    Pool.SetAllPlayerDirty();

    const auto news = Player(7);
    Pool.UpdateCachedPlayerInfo(news);
    EXPECT_EQ(Pool.GetCachedPlayerInfo(7), news);
    EXPECT_FALSE(Pool.TryGetValue(8, found));
    EXPECT_EQ(found, nullptr);
}

TEST_F(CachedInfoPoolTest, MarksBriefsDirty) {
    const auto one = Player(1), two = Player(2);
    Pool.UpdateCachedPlayerInfo(one);
    Pool.UpdateCachedPlayerInfo(two);
    Pool.SetPlayerInfoDirty(1);
    // Marking an unknown id does nothing and must not create an entry.
    Pool.SetPlayerInfoDirty(3);
    EXPECT_TRUE(one->Dirty());
    EXPECT_FALSE(two->Dirty());
    EXPECT_FALSE(Pool.ContainCachedPlayerInfo(3));
    Pool.SetAllPlayerDirty();
    EXPECT_TRUE(two->Dirty());
}

TEST_F(CachedInfoPoolTest, LivesUntilLogout) {
    Pool.UpdateCachedPlayerInfo(Player(7));
    EXPECT_EQ(Pool.Owner().Name, "Dorrik.CachedInfoPool");
    EXPECT_EQ(Pool.Owner().Tag, "DestroyWhenLogout");
    World.LoadScene("Next");
    RunFrames(1);
    ASSERT_TRUE(CachedInfoPool::Exist());
    EXPECT_TRUE(CachedInfoPool::Inst()->ContainCachedPlayerInfo(7));

    World.Destroy(Pool.Owner());
    RunFrames(1);
    // Pool refers to the destroyed object by now, so the test asks for the instance again and gets
    // a new, empty pool.
    EXPECT_FALSE(CachedInfoPool::Inst()->ContainCachedPlayerInfo(7));
}

}  // namespace Dorrik
