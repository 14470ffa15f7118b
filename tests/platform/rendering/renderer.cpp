/*
 * Checks the world bounds that mesh and sprite renderers report, and when a renderer counts as
 * seen. Bounds are read first without a mesh or sprite, then with one; the camera test changes one
 * condition at a time.
 */
#include "platform/rendering/renderer.hpp"

#include "platform/rendering/camera.hpp"
#include "support/game_test.hpp"
#include "support/near.hpp"

using namespace platform;

using RendererTest = GameTest;

TEST_F(RendererTest, TheBoxHoldsTheTurnedMesh) {
    MeshRenderer& renderer = World.Create("box").Add<MeshRenderer>();
    renderer.Owner().Transform().SetLocalPosition({10, 0, 0});
    EXPECT_EQ(renderer.WorldBounds(), (Bounds{{10, 0, 0}, {}}));
    renderer.Mesh = std::make_shared<Mesh>();
    // A quarter turn about z takes the center {1, 0, 0} to {0, 1, 0} and swaps width and height,
    // so 2 x 4 becomes 4 x 2.
    renderer.Mesh->Bounds = {{1, 0, 0}, {2, 4, 6}};
    renderer.Owner().Transform().SetEulerAngles({0, 0, 90});
    EXPECT_THAT(renderer.WorldBounds().Center, Near(Vec3{10, 1, 0}));
    EXPECT_THAT(renderer.WorldBounds().Size, Near(Vec3{4, 2, 6}));
}

TEST_F(RendererTest, ASpriteIsAroundItsObject) {
    SpriteRenderer& renderer = World.Create("circle").Add<SpriteRenderer>();
    renderer.Owner().Transform().SetLocalPosition({10, 0, 0});
    EXPECT_EQ(renderer.WorldBounds(), (Bounds{{10, 0, 0}, {}}));
    renderer.Sprite = std::make_shared<Sprite>();
    // 40 x 20 pixels at 10 per unit make 4 x 2 units.
    renderer.Sprite->Area = {0, 0, 40, 20};
    renderer.Sprite->PixelsPerUnit = 10;
    EXPECT_EQ(renderer.WorldBounds(), (Bounds{{10, 0, 0}, {4, 2, 0}}));
}

TEST_F(RendererTest, IsSeenByActiveCamerasThatShowItsLayer) {
    MeshRenderer& renderer = World.Create("box").Add<MeshRenderer>();
    renderer.Owner().Transform().SetPosition({0, 0, 10});
    renderer.Owner().Layer = 31;
    EXPECT_FALSE(renderer.IsSeen());
    Camera& camera = World.Create("camera").Add<Camera>();
    EXPECT_TRUE(renderer.IsSeen());
    // Clears just bit 31, the layer of the box; -1 sets it again, so that below only the turn
    // hides the box.
    camera.CullingMask = 0x7fffffff;
    EXPECT_FALSE(renderer.IsSeen());
    camera.CullingMask = -1;
    camera.Owner().Transform().SetEulerAngles({0, 180, 0});
    EXPECT_FALSE(renderer.IsSeen());
    camera.Owner().Transform().SetEulerAngles({});
    camera.Owner().SetActive(false);
    EXPECT_FALSE(renderer.IsSeen());
}
