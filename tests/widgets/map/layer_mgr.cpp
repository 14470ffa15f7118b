/*
 * Checks that layer numbers are found by registered names and that masks are the matching bits.
 */
#include "widgets/map/layer_mgr.hpp"

#include <gtest/gtest.h>

#include "platform/scene/layers.hpp"

using Dorrik::LayerMgr;

// One test: the names are looked up once in a program.
TEST(LayerMgrTest, LayersAreLookedUpByName) {
    platform::Layers::SetName(8, "Troop");
    EXPECT_EQ(LayerMgr::Layer_Troop(), 8);
    EXPECT_EQ(LayerMgr::LayerMask_Troop(), 256);
    EXPECT_EQ(LayerMgr::Layer_TransparentFx(), 1);
    EXPECT_EQ(LayerMgr::LayerMask_TransparentFx(), 2);
    EXPECT_EQ(LayerMgr::Layer_Chip(), -1);
    // 256 is 1 << 8. For -1 the shift uses the low five bits, 31, which leaves just the sign bit.
    EXPECT_EQ(LayerMgr::LayerMask_Chip(), INT32_MIN);

    // The setter replaces the number but not the mask.
    LayerMgr::SetLayer_Troop(9);
    EXPECT_EQ(LayerMgr::Layer_Troop(), 9);
    EXPECT_EQ(LayerMgr::LayerMask_Troop(), 256);
    platform::Layers::SetName(8, "");
}
