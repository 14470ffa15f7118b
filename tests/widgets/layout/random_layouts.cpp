/*
 * Checks that a layout changed step by step ends up where a fresh one would. A random tree of
 * nested groups, labels and fitters gets a few changes, one frame runs, and its places are
 * compared with those of a new copy that has had a frame of its own. The draws come from one
 * generator, seeded with the number of the game, so a failure can be replayed from its message.
 * The top object has to outlive the changes, because the test keeps a reference to it and new
 * parents are sought from it.
 */
#include <array>
#include <cmath>
#include <random>

#include "platform/ui/image.hpp"
#include "platform/ui/label.hpp"
#include "support/even_font.hpp"
#include "widgets/layout/auto_fit_layout_group.hpp"
#include "widgets/layout/button_layout_group.hpp"
#include "widgets/layout/flow_layout_group.hpp"
#include "widgets/layout/layout_test.hpp"
#include "widgets/layout/size_fitters.hpp"

using namespace Dorrik::CustomUI;
using platform::FitMode;
using platform::Label;
using platform::SceneObject;
using platform::UiRectangle;

namespace {

// Layouts in layouts that are changed at random.
class RandomLayouts : public LayoutTest {
protected:
    // The default font is static and outlasts the test, so the destructor takes it back.
    RandomLayouts() { Label::DefaultFont = std::make_shared<EvenFont>(); }
    ~RandomLayouts() override { Label::DefaultFont = nullptr; }

    // Gives 0 to count - 1. The count must not be 0, as that would divide by zero.
    int Below(std::size_t count) { return static_cast<int>(Random() % count); }
    bool Maybe() { return Below(2); }
    // Multiples of 10 from 10 to 200, so a side is never empty.
    float Length() { return static_cast<float>(10 * (1 + Below(20))); }
    void Resize(const SceneObject& object) {
        const float width = Length(), height = Length();
        object.Get<UiRectangle>()->SetSize({width, height});
    }

    // One of the objects at `top` and below it.
    SceneObject& Any(SceneObject& top, bool isGroup = false) {
        // With isGroup there must be a group at `top` or below it. Otherwise nothing is found and
        // Below(0) divides by zero.
        std::vector<SceneObject*> found;
        const auto collect = [&](const auto& self, SceneObject& object) -> void {
            if (!isGroup || object.Get<platform::LayoutGroup>()) found.push_back(&object);
            for (const auto& child : object.Children()) self(self, *child);
        };
        collect(collect, top);
        return *found[static_cast<std::size_t>(Below(found.size()))];
    }

    void AddGroup(SceneObject& object) {
        switch (Below(4)) {
            case 0: {
                auto& stack = object.Add<AutoFitLayoutGroup>();
                stack.SetDirection(Maybe() ? Axis::Vertical : Axis::Horizontal);
                stack.SetControlChildOtherAxisSize(Maybe());
                stack.SetExpandChildOtherAxisSize(Maybe());
                stack.SetLastChildForceExpand(Maybe());
                // The draw covers the values 0 and 1 of the enum.
                stack.SetContainerStyle(static_cast<AutoFitLayoutGroup::AutoFitType>(Below(2)));
                break;
            }
            case 1: object.Add<ButtonLayoutGroup>().m_IsVertical = Maybe(); break;
            case 2: object.Add<FlowLayoutGroup>().SetCellSize({Length(), 20}); break;
            default: {
                auto& grid = object.Add<GridLayoutGroupEx>();
                grid.childForceExpandWidth = true;
                grid.SetConstraint(platform::GridConstraint::FixedColumnCount);
            }
        }
    }

    // One case in five puts another object into the one just made and calls this again, so the
    // nesting has no fixed limit but soon ends.
    void AddObject(SceneObject& parent) {
        SceneObject& object = World.Create("object", &parent);
        Resize(object);
        switch (Below(5)) {
            case 0: AddGroup(object); break;
            case 1: {  // the group fills a frame that is none itself
                SceneObject& inner = World.Create("inner", &object);
                auto& rectangle = *inner.Get<UiRectangle>();
                rectangle.SetAnchorMin({0, 0});
                rectangle.SetAnchorMax({1, 1});
                // With stretched anchors this is added to the size of the frame: a frame of 200 x
                // 100 holds an inner rectangle of 190 x 90.
                rectangle.SetSizeDelta({-10, -10});
                AddGroup(inner);
                AddObject(inner);
                break;
            }
            // An image gets the preferred width of the next case as well.
            case 2: object.Add<platform::Image>(); [[fallthrough]];
            case 3: object.Add<platform::LayoutElement>().Width.Preferred = Length(); break;
            default:
                object.Add<Label>().SetText("aa bbb");
                if (Maybe()) object.Add<ParentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
        }
    }

    // Three of the twelve draws add an object and one destroys, so additions outnumber removals.
    // The draws that could harm `top` are turned into harmless ones.
    void Change(SceneObject& top) {
        SceneObject& object = Any(top);
        const bool isTop = &object == &top;
        switch (Below(12)) {
            // If `top` is drawn, a throwaway object dies in its place.
            case 0: World.DestroyNow(isTop ? World.Create("nothing") : object); break;
            // `top` stays active. Otherwise Collect would return nothing for it or its copy, and
            // two empty lists would pass as equal.
            case 1: object.SetActive(isTop || !object.ActiveSelf()); break;
            case 2: object.SetSiblingIndex(Below(5)); break;
            case 3: {
                SceneObject& parent = Any(top, true);
                bool isBelow = false;
                // The walk starts at the new parent itself, so an object can't be put under itself
                // or under its own descendants. As `top` is above or equal to each candidate, it
                // never moves.
                for (const SceneObject* above = &parent; above; above = above->Parent()) isBelow |= above == &object;
                // An "inner" stays with the frame it is stretched over.
                if (!isBelow && object.Name != "inner") object.SetParent(&parent);
                break;
            }
            case 4: {
                platform::Component& component = *object.Components()[Random() % object.Components().size()];
                // The draw may hit the transform, which is left alone.
                if (&component != &object.Transform()) component.SetEnabled(!component.Enabled());
                break;
            }
            case 5:
                if (auto* const label = object.Get<Label>()) label->SetText(std::string(Random() % 9, 'a') + " b");
                break;
            case 6:
                if (auto* const group = object.Get<platform::LayoutGroup>()) group->SetPadding({Length(), 0, 5, 0});
                break;
            case 7:
                if (auto* const fitter = object.Get<platform::ContentSizeFitter>()) World.DestroyNow(*fitter);
                else object.Add<platform::ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
                break;
            // This resizes `top`, whichever object was drawn, and so changes the room for the
            // groups within.
            case 8: Resize(top); break;
            default: AddObject(Any(top, true));
        }
    }

    // Each active rectangle: its depth, its place and its size, in tenths.
    using Places = std::vector<std::array<long, 5>>;
    // Parents come before their children and siblings keep their order, so equal trees give lists
    // that match entry by entry. An inactive object hides its whole branch.
    static void Collect(const SceneObject& object, int depth, Places& places) {
        if (!object.IsActive()) return;
        const auto& rectangle = *object.Get<UiRectangle>();
        const platform::Vec3 at = rectangle.LocalPosition();
        // Rounding to tenths hides small float differences: 33.333 and 33.3334 both become 333.
        const auto tenths = [](float length) { return std::lround(length * 10); };
        places.push_back({depth, tenths(at.x), tenths(at.y), tenths(rectangle.Size().x), tenths(rectangle.Size().y)});
        for (const auto& child : object.Children()) Collect(*child, depth + 1, places);
    }
    static Places PlacesIn(const SceneObject& top) {
        Places places;
        Collect(top, 0, places);
        return places;
    }

    std::mt19937 Random;
};

}  // namespace

// A copy knows nothing of what was there before.
TEST_F(RandomLayouts, AfterOneFrameAllStandsAsIfLaidOutAnew) {
    for (unsigned game = 0; game < 100; ++game) {
        // Seeding for each game makes its draws independent of how many the games before it used.
        Random.seed(game);
        SceneObject& top = World.Create("top");
        top.Add<AutoFitLayoutGroup>().Rectangle().SetSize({300, 300});
        for (int frame = 0; frame < 10; ++frame) {
            // One to six changes, as the loop also runs for 0.
            for (int changes = Below(6); changes >= 0; --changes) Change(top);
            RunFrames(1);
            // Read before the copy exists, because the next frame runs for `top` as well and could
            // still move something.
            const Places places = PlacesIn(top);
            SceneObject& copy = World.Instantiate(top);
            RunFrames(1);
            // An ASSERT, so the test ends at the first difference instead of building further
            // frames on a wrong layout.
            ASSERT_EQ(places, PlacesIn(copy)) << "game " << game << ", frame " << frame;
            World.DestroyNow(copy);
        }
        World.DestroyNow(top);
    }
}
