/*
 * Checks a table of texture sizes that refuses small textures with a message, stores names in
 * capitals and finds them in any case.
 */
#include "core/scene/texture_original_sizes.hpp"

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

class TextureOriginalSizesTest : public GameTest {};

TEST_F(TextureOriginalSizesTest, KeepsLargeTexturesByName) {
    TextureOriginalSizeData sizes;
    sizes.Add("small", {99, 99});
    EXPECT_THAT(TakeTexts(), ElementsAre("small小图不要加进来"));
    sizes.Add("wide", {1024, 64});
    // One side of 100 is enough to be accepted, while 99 by 99 is not.
    sizes.Add("Edge", {64, 100});
    EXPECT_EQ(sizes.GetSize("Wide"), platform::Vec2(1024, 64));
    EXPECT_EQ(sizes.GetSize("small"), platform::Vec2());
    sizes.Sort();
    EXPECT_THAT(sizes.Data, ElementsAre(Pair("EDGE", platform::Vec2(64, 100)), Pair("WIDE", platform::Vec2(1024, 64))));
}

}  // namespace Dorrik
