#include "core/services/blackboards.hpp"

#include "support/game_test.hpp"

namespace Dorrik {

using Scope = SGData::DataScope;

class BlackboardTest : public GameTest {
protected:
    ~BlackboardTest() override { SGData::ClearAll(); }
};

TEST_F(BlackboardTest, KeepsExactTypes) {
    SGData::Put("five", 5);
    EXPECT_EQ(SGData::GetInt("five"), 5);
    EXPECT_EQ(SGData::GetFloat("five", 1.5f), 1.5f);
    EXPECT_EQ(SGData::GetString("five"), std::nullopt);
    EXPECT_FALSE(SGData::PopBool("five"));
    EXPECT_FALSE(SGData::HasKey("five"));
    EXPECT_EQ(SGData::PopInt("five", 9), 9);

    SGData::Put("name", "x", Scope::Game);
    EXPECT_EQ(SGData::GetString("name", "y"), "y");
    EXPECT_EQ(SGData::GetString("name", "y", Scope{7}), "x");
    SGData::Put("name", nullptr, Scope::Game);
    EXPECT_FALSE(SGData::HasKey("name", Scope::Game));

    SGData::Put("", true);
    EXPECT_TRUE(SGData::GetBool(""));
    EXPECT_FALSE(SGData::HasKey(""));
}

TEST_F(BlackboardTest, TheSceneScopeGoesWithTheScene) {
    SGData::Put("a", 1, Scope::Game);
    SGData::ClearAll();
    SGData::Put("a", 2, Scope::Game);
    EXPECT_FALSE(SGData::Exist());
    SGData::Put("a", 3);
    TempData::Inst()->Put("a", 4);
    World.LoadScene("Next");
    EXPECT_FALSE(SGData::HasKey("a"));
    EXPECT_EQ(SGData::Pop("a", Scope::Game), 2);
    EXPECT_EQ(TempData::Inst()->Get("a"), 4);
    EXPECT_EQ(TempData::Inst()->Owner().Name, "Dorrik.TempData");
    TempData::Clear();
    EXPECT_FALSE(TempData::Inst()->Has("a"));
    EXPECT_TRUE(TempData::Inst()->Pop("a").IsNone());
}

}  // namespace Dorrik
