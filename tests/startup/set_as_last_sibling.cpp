#include "startup/set_as_last_sibling.hpp"

#include "support/game_test.hpp"

namespace Dorrik {

class SetAsLastSiblingTest : public GameTest {};

TEST_F(SetAsLastSiblingTest, GoesBehindNewSiblingsInEachFrame) {
    auto& parent = World.Create("parent");
    auto& top = World.Create("top", &parent);
    top.Add<SetAsLastSibling>();
    World.Create("second", &parent);
    World.Create("third", &parent);
    RunFrames(1);
    EXPECT_EQ(top.SiblingIndex(), 2);
}

}  // namespace Dorrik
