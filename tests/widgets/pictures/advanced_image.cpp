/*
 * Checks the geometry and the hit testing of AdvancedImage. The geometry tests build an image
 * through the fixture, change it with setters, let a frame run and compare the drawn mesh with
 * vertices worked out by hand. The hit tests put images on a canvas with a known screen size and
 * ask which object lies at a point. Steps within a test build on one another: a setting stays
 * until a later line changes it, so moving or removing a step alters what the following
 * expectations mean.
 */
#include "widgets/pictures/advanced_image.hpp"

#include "platform/ui/canvas.hpp"
#include "support/game_test.hpp"

using namespace Dorrik::CustomUI;
using namespace platform;

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AdvancedImageTest : public GameTest {
protected:
    // With the pivot at its lower left corner.
    AdvancedImage& Add(Vec2 size, const std::shared_ptr<Sprite>& sprite) {
        AdvancedImage& image = World.Create("image").Add<AdvancedImage>();
        image.Rectangle().SetPivot({0, 0});
        image.Rectangle().SetSizeDelta(size);
        image.SetSprite(sprite);
        return image;
    }
    // The sprite is made from the whole texture, so its size in pixels is the texture's and plain
    // texture coordinates run from 0 to 1.
    static std::shared_ptr<Sprite> Picture(int width, int height) {
        const auto texture = std::make_shared<Texture>();
        texture->Width = width;
        texture->Height = height;
        return Sprite::Of(texture);
    }
    // Position and texture coordinates are compared exactly, so the tests choose sizes whose
    // results are exact floats or come out equal to the literals. GoogleTest finds PrintTo by
    // itself and uses it to show a vertex when a comparison fails.
    struct Point {
        float X, Y, U, V;
        bool operator==(const Point&) const = default;
        friend void PrintTo(const Point& p, std::ostream* out) { *out << p.X << ' ' << p.Y << " / " << p.U << ' ' << p.V; }
    };
    // Runs a frame before reading the mesh, so each call sees what was set since the last one.
    std::vector<Point> Points(const AdvancedImage& image) {
        RunFrames(1);
        const Mesh& mesh = *image.DrawnMesh;
        std::vector<Point> points;
        for (std::size_t i = 0; i < mesh.Vertices.size(); ++i)
            points.push_back(
                {mesh.Vertices[i].x, mesh.Vertices[i].y, mesh.TextureCoordinates[i].x, mesh.TextureCoordinates[i].y});
        return points;
    }
    // As x, y, width and height of each plain quad.
    std::vector<Rect> Quads(const AdvancedImage& image) {
        const auto points = Points(image);
        std::vector<Rect> quads;
        // Written as i + 3 < size because size - 3 would wrap around for an empty mesh. Corners 0
        // and 2 of a quad are opposite, lower left and upper right, which is enough for the
        // rectangle. Meshes with shared vertices can't be read this way.
        for (std::size_t i = 0; i + 3 < points.size(); i += 4)
            quads.push_back({points[i].X, points[i].Y, points[i + 2].X - points[i].X, points[i + 2].Y - points[i].Y});
        return quads;
    }
};

}  // namespace

TEST_F(AdvancedImageTest, IsMirroredAndFlipped) {
    AdvancedImage& image = Add({100, 50}, Picture(10, 10));
    EXPECT_THAT(Points(image), ElementsAre(Point{0, 0, 0, 0}, Point{0, 50, 0, 1}, Point{100, 50, 1, 1}, Point{100, 0, 1, 0}));

    // The picture is squeezed into the left half and its reflection fills the right one. Both
    // halves share the vertices at x = 50, so there are six instead of eight, and U runs 0, 1, 0.
    image.SetHorizontalMirror(true);
    EXPECT_THAT(Points(image), ElementsAre(Point{0, 0, 0, 0}, Point{0, 50, 0, 1}, Point{50, 50, 1, 1}, Point{50, 0, 1, 0},
                                           Point{100, 50, 0, 1}, Point{100, 0, 0, 0}));
    // The first six indices are the plain quad; 3, 2, 5 and 5, 2, 4 make the reflected half from
    // the two shared vertices and the two new ones.
    EXPECT_THAT(image.DrawnMesh->Triangles, ElementsAre(0, 1, 2, 2, 3, 0, 3, 2, 5, 5, 2, 4));
    // A flip exchanges U 0 and 1 and leaves the positions alone, so it works together with the
    // mirror.
    image.SetHorizontalFlip(true);
    EXPECT_THAT(Points(image), ElementsAre(Point{0, 0, 1, 0}, Point{0, 50, 1, 1}, Point{50, 50, 0, 1}, Point{50, 0, 0, 0},
                                           Point{100, 50, 1, 1}, Point{100, 0, 1, 0}));
    image.SetHorizontalFlip(false);

    // The upright picture moves to the upper half, from 25 to 50, and the reflection goes below
    // it. Just the three vertices at y = 0 are new, since the row at 25 is shared: nine in all,
    // for four quads of six indices.
    image.SetVerticalMirror(true);
    EXPECT_THAT(Points(image), ElementsAre(Point{0, 25, 0, 0}, Point{0, 50, 0, 1}, Point{50, 50, 1, 1}, Point{50, 25, 1, 0},
                                           Point{100, 50, 0, 1}, Point{100, 25, 0, 0}, Point{0, 0, 0, 1}, Point{50, 0, 1, 1},
                                           Point{100, 0, 0, 1}));
    EXPECT_THAT(image.DrawnMesh->Triangles, ElementsAre(0, 1, 2, 2, 3, 0, 3, 2, 5, 5, 2, 4, 0, 3, 7, 0, 7, 6, 3, 5, 7, 5, 8, 7));

    image.SetHorizontalMirror(false);
    EXPECT_THAT(Points(image), ElementsAre(Point{0, 25, 0, 0}, Point{0, 50, 0, 1}, Point{100, 50, 1, 1}, Point{100, 25, 1, 0},
                                           Point{0, 0, 0, 1}, Point{100, 0, 1, 1}));
    EXPECT_THAT(image.DrawnMesh->Triangles, ElementsAre(0, 1, 2, 2, 3, 0, 0, 3, 5, 0, 5, 4));

    // An area without width has to give an empty mesh, not quads of no size.
    image.Rectangle().SetSizeDelta({0, 50});
    EXPECT_THAT(Points(image), IsEmpty());
}

TEST_F(AdvancedImageTest, IsAFrameWithoutItsCenter) {
    AdvancedImage& image = Add({100, 100}, Picture(10, 10));
    image.SetFillsCenter(false);
    // No borders are set yet, so without the center nothing remains to draw.
    EXPECT_THAT(Points(image), IsEmpty());
    // The borders are shares of the size, in the order left, lower, right, upper. The lower and
    // upper strips take the full width, 12.5 and 50 high, and the side strips fill the 37.5
    // between them, so no corner is drawn twice.
    image.SetFillBorders({0.25f, 0.125f, 0.25f, 0.5f});
    EXPECT_THAT(Quads(image),
                ElementsAre(Rect{0, 0, 100, 12.5f}, Rect{0, 50, 100, 50}, Rect{0, 12.5f, 25, 37.5f}, Rect{75, 12.5f, 25, 37.5f}));
    // Vertex 14 is corner 2 of the fourth quad (3 * 4 + 2), the upper right one of the right
    // strip. The texture is cut at the same share as the area: V is 0.5 at y = 50.
    EXPECT_EQ(Points(image)[14], (Point{100, 50, 1, 0.5f}));
    image.SetEnabledPopulateMesh(false);
    EXPECT_THAT(Points(image), IsEmpty());
}

TEST_F(AdvancedImageTest, SlicesKeepTheirBorders) {
    const auto sprite = Picture(100, 100);
    // The borders need 40 + 40 = 80 but the image is 60 wide, so both shrink by 60 / 80 to 30.
    // That leaves the middle column no width, and it gives no quad.
    sprite->Border = {40, 0, 40, 0};
    AdvancedImage& image = Add({60, 100}, sprite);
    image.SetKind(ImageKind::Sliced);
    EXPECT_THAT(Quads(image), ElementsAre(Rect{0, 0, 30, 100}, Rect{30, 0, 30, 100}));

    // The left and the upper border, and their reflections.
    sprite->Border = {10, 0, 0, 20};
    image.Rectangle().SetSizeDelta({100, 100});
    image.SetHorizontalMirror(true);
    image.SetVerticalMirror(true);
    image.SetFillsCenter(false);
    // Four corners have four vertices each. The four edges have six each, as an edge is two
    // reflected halves that share the vertices where they meet.
    EXPECT_THAT(Points(image).size(), 4 * 4 + 4 * 6);
    const auto corner = Points(image);
    EXPECT_EQ(corner[0], (Point{0, 0, 0, 1}));  // lower left: the upper left one upside down
    // The border keeps its 10 by 20 pixels. In the texture of 100 by 100 it ends at U = 10 / 100
    // and V = 1 - 20 / 100.
    EXPECT_EQ(corner[2], (Point{10, 20, 0.1f, 0.8f}));
    const auto last = corner.size() - 4;  // upper right
    EXPECT_EQ(corner[last + 2], (Point{100, 100, 0, 1}));
    EXPECT_EQ(corner[last], (Point{90, 80, 0.1f, 0.8f}));

    // What was cut off from the picture counts for its size.
    sprite->Border = {10, 0, 10, 0};
    sprite->Padding = {5, 0, 0, 0};
    image.SetHorizontalMirror(false);
    image.SetVerticalMirror(false);
    // The center is still left out, so two columns remain. The left one starts 5 further in and
    // keeps its width of 10, up to 15; the right one has no padding and ends at 100.
    EXPECT_THAT(Quads(image), ElementsAre(Rect{5, 0, 10, 100}, Rect{90, 0, 10, 100}));
}

TEST_F(AdvancedImageTest, KeepsProportionsAndSize) {
    const auto sprite = Picture(64, 32);
    AdvancedImage& image = Add({100, 100}, sprite);
    image.Rectangle().SetPivot({0, 1});
    image.SetPreservesAspect(true);
    // A picture of 64 by 32 is twice as wide as high, so 100 by 50 is the largest that fits. The
    // pivot is at the upper left, so the height is taken off below: the picture reaches from -50
    // to 0.
    EXPECT_THAT(Quads(image), ElementsAre(Rect{0, -50, 100, 50}));
    image.SetVerticalMirror(true);
    image.SetHorizontalMirror(true);
    // Each mirror doubles the native size in its direction, 2 * 64 by 2 * 32, so that both halves
    // show the picture at its own size. The filled kind below ignores the mirrors although they're
    // still set.
    image.SetNativeSize();
    EXPECT_EQ(image.Rectangle().SizeDelta(), (Vec2{128, 64}));
    image.SetKind(ImageKind::Filled);
    image.SetNativeSize();
    EXPECT_EQ(image.Rectangle().SizeDelta(), (Vec2{64, 32}));

    image.SetKind(ImageKind::Simple);
    // The aspect is still to be preserved, but a picture of 0 by 0 has no proportions; the mesh
    // has to stay empty.
    image.SetSprite(Picture(0, 0));
    EXPECT_THAT(Points(image), IsEmpty());
}

TEST_F(AdvancedImageTest, HidesWithoutLosingItsPlace) {
    auto& canvas = World.Create("canvas").Add<Canvas>();
    AdvancedImage& image = World.Create("image", &canvas.Owner()).Add<AdvancedImage>();
    RunFrames(1);
    EXPECT_EQ(canvas.Drawings().size(), 1);
    image.SetVisible(false);
    // No frame runs in between: the canvas has to drop and regain the drawing at once, while the
    // rectangle keeps its size for the layout.
    EXPECT_THAT(canvas.Drawings(), IsEmpty());
    EXPECT_EQ(image.Rectangle().Size(), (Vec2{100, 100}));
    image.SetVisible(true);
    EXPECT_EQ(canvas.Drawings().size(), 1);
}

TEST_F(AdvancedImageTest, TheHitAreaCanBeLarger) {
    Device->Screen = {400, 400, 60};
    SceneObject& canvas = World.Create("canvas").Add<Canvas>().Owner();
    RunFrames(1);
    // The object stays inactive while it is set up. hitScale and hitPivot are plain fields, so
    // they must have their values before activation.
    const auto add = [&](Vec2 scale, Vec2 pivot, bool takesHits = true) -> AdvancedImage& {
        SceneObject& object = World.Create("Ok", &canvas);
        object.SetActive(false);
        AdvancedImage& image = object.Add<AdvancedImage>();
        image.Rectangle().SetSizeDelta({100, 40});
        image.hitScale = scale;
        image.hitPivot = pivot;
        image.SetTakesHits(takesHits);
        object.SetActive(true);
        return image;
    };
    AdvancedImage& image = add({2, 2}, {0, 0});  // from (150, 180) to (350, 260)
    const SceneObject* const area = image.Owner().FindChild("Expand Hit Area For (Ok)");
    ASSERT_TRUE(area);
    const auto& rectangle = static_cast<const UiRectangle&>(area->Transform());
    EXPECT_EQ(rectangle.Size(), (Vec2{200, 80}));
    // The image covers 150 to 250 by 180 to 220. Doubled around its lower left corner, its middle
    // moves from (200, 200) to (250, 220), hence the offset of half the original size.
    EXPECT_EQ(rectangle.AnchoredPosition(), (Vec2{50, 20}));
    EXPECT_EQ(HitAt({340, 250}).Object, area);
    EXPECT_EQ(HitAt({140, 190}).Object, nullptr);

    image.SetVisible(false);
    EXPECT_EQ(HitAt({340, 250}).Object, nullptr);
    image.SetVisible(true);
    EXPECT_EQ(HitAt({340, 250}).Object, area);
    image.SetEnabled(false);
    EXPECT_EQ(HitAt({340, 250}).Object, nullptr);
    image.SetEnabled(true);

    // A copy has one area too, and it is its own.
    SceneObject& copy = World.Instantiate(image.Owner(), &canvas);
    EXPECT_EQ(copy.Children().size(), 1);
    // The copy lies exactly over the original, so turning off the original's hits shows whether
    // the copy's area answers by itself.
    image.SetTakesHits(false);
    EXPECT_EQ(HitAt({340, 250}).Object, copy.Children()[0].get());
    copy.Get<AdvancedImage>()->SetTakesHits(false);
    EXPECT_EQ(HitAt({340, 250}).Object, nullptr);

    // A scale of 1 needs no extra object, and neither does an image that takes no hits, whatever
    // its scale.
    EXPECT_THAT(add({1, 1}, {0, 0}).Owner().Children(), IsEmpty());
    EXPECT_THAT(add({3, 3}, {0, 0}, false).Owner().Children(), IsEmpty());
}

TEST_F(AdvancedImageTest, TheHitAreaCanHaveAShape) {
    Device->Screen = {100, 100, 60};
    SceneObject& canvas = World.Create("canvas").Add<Canvas>().Owner();
    AdvancedImage& image = World.Create("image", &canvas).Add<AdvancedImage>();  // covers the screen
    RunFrames(1);
    const auto hits = [&](float x, float y) { return HitAt({x, y}).Object == &image.Owner(); };
    EXPECT_TRUE(hits(90, 10));

    image.useSpriteHitArea = true;
    EXPECT_FALSE(hits(10, 10));  // it has no sprite
    const auto sprite = Picture(10, 10);
    // The triangle is the upper left half of the sprite. Its 10 units are stretched over 100
    // pixels, so (10, 90) becomes (-4, 4), which is inside, and (90, 10) becomes (4, -4), which is
    // not.
    sprite->Vertices = {{-5, -5}, {-5, 5}, {5, 5}};
    sprite->Triangles = {0, 1, 2};
    image.SetSprite(sprite);
    EXPECT_TRUE(hits(10, 90));
    EXPECT_TRUE(hits(50, 50));  // on the edge
    EXPECT_FALSE(hits(90, 10));

    auto& shape = canvas.Add<PolygonCollider>();  // its origin is the middle of the screen
    // On the screen this square covers x 80 to 100 and y 0 to 20, a corner that the sprite's
    // triangle leaves out. A hit there shows that hitArea goes before the sprite, whose use is
    // still turned on.
    shape.Points = {{30, -50}, {50, -50}, {50, -30}, {30, -30}};
    image.hitArea = &shape;
    EXPECT_TRUE(hits(90, 10));
    EXPECT_FALSE(hits(70, 10));
    // Halving the offsets from the middle moves the square to x 65 to 75 and y 25 to 35.
    image.hitScale = {0.5f, 0.5f};  // around the middle
    EXPECT_TRUE(hits(70, 30));
    EXPECT_FALSE(hits(90, 10));
}

TEST(PointInTriangle, EdgesAreInside) {
    const auto inside = [](Vec2 p) { return AdvancedImage::PointinTriangle({0, 0}, {4, 0}, {0, 4}, p); };
    // In order: a corner, the middle of the long side, a point inside and one on the left side.
    for (const Vec2 p : {Vec2{0, 0}, Vec2{2, 2}, Vec2{1, 1}, Vec2{0, 3}}) EXPECT_TRUE(inside(p)) << p.x << ' ' << p.y;
    // Each of these lies beyond a different side.
    for (const Vec2 p : {Vec2{3, 2}, Vec2{-1, 1}, Vec2{1, -1}}) EXPECT_FALSE(inside(p)) << p.x << ' ' << p.y;
    // Corners on one line enclose no area, so not even a corner itself counts as inside.
    EXPECT_FALSE(AdvancedImage::PointinTriangle({0, 0}, {1, 1}, {2, 2}, {1, 1}));
}
