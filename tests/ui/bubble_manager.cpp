/*
 * Checks the manager that opens one bubble at a time beside the selected element or beside an
 * object of the scene. Opening goes through three steps: a side is chosen, the bubble is placed
 * there, and its body is shifted so that it stays on the screen. The first tests check these
 * calculations through static functions, the later ones through Show. The rest is about closing:
 * by a second Show, a drag or a tap elsewhere. The order of selecting, showing and running frames
 * matters, since the manager looks at the selection and at the touches of a frame.
 */
#include "ui/bubble_manager.hpp"

#include "pages_test.hpp"
#include "platform/rendering/renderer.hpp"
#include "platform/ui/button.hpp"
#include "platform/ui/scroll_view.hpp"
#include "platform/ui/templates.hpp"
#include "platform/ui/ui.hpp"
#include "support/near.hpp"

using namespace Dorrik;
using platform::SceneObject;
using platform::TouchPhase;
using platform::UiRectangle;
using platform::Vec2;
using platform::Vec3;
using testing::ElementsAre;

namespace {

// The screen is 750 x 1334, and so is the root object of bubbles, whose middle is at (375, 667).
class BubbleTest : public PagesTest {
protected:
    BubbleTest() {
        Device->Screen = {750, 1334, 60};
        Canvas.SetScaleFactor(1);
        auto& root = *Root("BubbleParent").Get<UiRectangle>();
        // Stretched anchors with no size delta make the root exactly as large as its parent.
        root.SetAnchorMin({0, 0}), root.SetAnchorMax({1, 1}), root.SetSizeDelta({});

        Templates["Tip"] = World.CreateTemplate("tip");
        PageBubbleBase& tip = Templates["Tip"]->Add<PageBubbleBase>();
        Templates["Tip"]->Add<UiRectangle>();
        tip.arrowRect = &World.Create("arrow", &tip.Owner()).Add<UiRectangle>();
        tip.bodyRect = &World.Create("body", &tip.Owner()).Add<UiRectangle>();
        tip.bodyRect->SetSizeDelta({200, 80});
        tip.bodyRect->Owner().Add<UiRectListener>();
        // Both names share one template, so only the name can tell the manager that another bubble
        // is wanted.
        Templates["Other"] = Templates["Tip"];

        Manager = BubbleManager::Inst();
        TakeLines();
    }

    // An element of 100 x 100 in the middle of the screen, selected.
    SceneObject& Element(const char* name = "element", Vec2 position = {}) {
        SceneObject& object = World.Create(name, &Canvas.Owner());
        object.Add<platform::Button>();
        object.Get<UiRectangle>()->SetAnchoredPosition(position);
        // Show without an object of the scene works from the selection and returns null when there
        // is none.
        platform::Ui::Current().Select(&object);
        return object;
    }
    // The page must not be null. One of another type throws std::bad_cast, which fails the test.
    PageBubbleBase& Shown(AbstractPage* page) { return dynamic_cast<PageBubbleBase&>(*page); }
    // The touch lasts for exactly one frame, while the pointer stays where it was put.
    void Touch(TouchPhase phase, Vec2 position = {}) {
        platform::Ui::Current().Touches = {phase};
        platform::Ui::Current().PointerPosition = position;
        RunFrames(1);
        platform::Ui::Current().Touches.clear();
    }

    // Not owned here. A test that destroys the manager has to fetch a new one before using this
    // pointer again.
    BubbleManager* Manager = nullptr;
};

}  // namespace

TEST_F(BubbleTest, ChoosesItsSide) {
    // Takes offsets from the middle of the screen, whose edges are then at 375 to the sides and
    // 667 above and below.
    const auto sideAt = [](float x, float y) {
        return BubbleManager::CalcDirection(Vec2{375 + x, 667 + y}, BubbleDirection::Auto);
    };
    // Only 67 from the upper edge, so the bubble goes below. At 567 the distance is 100, which is
    // no longer too close, and the side is chosen by x: right for the left half, left from 0 on.
    EXPECT_EQ(sideAt(-200, 600), BubbleDirection::Bottom);
    EXPECT_EQ(sideAt(-200, 567), BubbleDirection::Right);  // 100 from the edge
    EXPECT_EQ(sideAt(0, 500), BubbleDirection::Left);
    // 87 from the lower edge, so the bubble goes above.
    EXPECT_EQ(sideAt(150, -580), BubbleDirection::Top);
    EXPECT_EQ(BubbleManager::CalcDirection(Vec2{}, BubbleDirection::Left), BubbleDirection::Left);
    // A custom calculator comes first and receives the point relative to the middle, not the
    // screen position.
    BubbleManager::AutoDirectionCalculator = [](Vec2 p) {
        return p == Vec2{-200, 600} ? BubbleDirection::Right : BubbleDirection::Auto;
    };
    EXPECT_EQ(sideAt(-200, 600), BubbleDirection::Right);
    // The calculator is static and would otherwise affect later tests.
    BubbleManager::AutoDirectionCalculator = nullptr;
}

TEST_F(BubbleTest, FindsTheMiddleOfASide) {
    UiRectangle& rectangle = *Element().Get<UiRectangle>();
    // With the pivot in the lower left corner the rectangle reaches from 375 to 475 and from 667
    // to 767. The side moves one coordinate to the edge; the other stays at the pivot.
    rectangle.SetPivot({0, 0});
    EXPECT_EQ(BubbleManager::CalcWorldPos(rectangle, BubbleDirection::Right), (Vec3{475, 667, 0}));
    EXPECT_EQ(BubbleManager::CalcWorldPos(rectangle, BubbleDirection::Top), (Vec3{375, 767, 0}));
    EXPECT_EQ(BubbleManager::CalcWorldPos(rectangle, Vec2{1, 2}), (Vec3{376, 669, 0}));
    const platform::Rect rect{10, 20, 100, 50};
    const platform::Bounds bounds{{1, 2, 3}, {2, 4, 6}};
    // Rect starts from a corner, so its left side is at x 10 and y 20 + 25 = 45. Bounds start from
    // the centre: left is 1 - 2 / 2 = 0. Auto gives the middle.
    const std::pair<BubbleDirection, std::pair<Vec3, Vec3>> cases[] = {{BubbleDirection::Left, {{10, 45, 0}, {0, 2, 3}}},
                                                                       {BubbleDirection::Bottom, {{60, 20, 0}, {1, 0, 3}}},
                                                                       {BubbleDirection::Right, {{110, 45, 0}, {2, 2, 3}}},
                                                                       {BubbleDirection::Top, {{60, 70, 0}, {1, 4, 3}}},
                                                                       {BubbleDirection::Auto, {{60, 45, 0}, {1, 2, 3}}}};
    for (const auto& [direction, expected] : cases) {
        EXPECT_EQ(BubbleManager::CalcWorldPos(rect, direction), expected.first);
        EXPECT_EQ(BubbleManager::CalcWorldPos(bounds, direction), expected.second);
    }
    // Moving the pivot from {1, 0} to the middle without moving the rectangle shifts its position
    // by size times the difference: 7 - 50 = -43 and 7 + 25 = 32.
    EXPECT_EQ(BubbleManager::CalcNewAnchorPos({100, 50}, {1, 0}, {0.5f, 0.5f}, {7, 7}), (Vec2{-43, 32}));
}

TEST_F(BubbleTest, OpensBesideTheSelectedElementAndClosesOnTheSecondTap) {
    EXPECT_EQ(Manager->Show("Tip", BubbleDirection::Top), nullptr);
    SceneObject& list = World.Create("list", &Canvas.Owner());
    list.Add<platform::ScrollView>().Velocity = {0, 50};
    Element().SetParent(&list);
    PageBubbleBase& tip = Shown(Manager->Show("Tip", BubbleDirection::Top));
    // Opening stops the list that holds the element, so the element does not glide away from its
    // bubble.
    EXPECT_EQ(list.Get<platform::ScrollView>()->Velocity, Vec2{});
    // The element's middle is at 667 and its upper side 50 higher. The body stands another 17
    // above that, with its pivot at the bottom so that it grows away from the element.
    EXPECT_EQ(tip.Owner().Transform().Position(), (Vec3{375, 717, 0}));
    EXPECT_EQ(tip.bodyRect->AnchoredPosition(), (Vec2{0, 17}));
    EXPECT_EQ(tip.bodyRect->Pivot(), (Vec2{0.5f, 0}));
    EXPECT_EQ(tip.PageType, PageType::BubblePage);

    // The same name for the same selected element closes the bubble and returns null.
    EXPECT_EQ(Manager->Show("Tip", BubbleDirection::Top), nullptr);
    EXPECT_FALSE(tip.Shown() || Manager->BubbleShown());

    Manager->Show("Tip", BubbleDirection::Top);
    Element("second", {-100, 0});
    // For another element the open page is moved instead of closed. At x = -100 Auto chooses the
    // right side.
    EXPECT_EQ(Manager->Show("Tip", BubbleDirection::Auto), &tip);
    EXPECT_EQ(tip.Direction(), BubbleDirection::Right);
    // The arrow's own upward direction is turned to point to the chosen side.
    EXPECT_THAT((tip.arrowRect->LocalRotation() * Vec3{0, 1, 0}), Near(Vec3{1, 0, 0}));
    EXPECT_EQ(tip.arrowRect->Pivot(), (Vec2{0.5f, 0}));
    // The comma operator makes sure that the new element is selected before Show runs.
    const AbstractPage* const other = (Element("third"), Manager->Show("Other", BubbleDirection::Left));
    EXPECT_TRUE(other->Shown());
    EXPECT_FALSE(tip.Shown());

    Element("fourth");
    // An unknown name gives null, and the bubble that was open is closed all the same.
    EXPECT_EQ(Manager->Show("Missing", BubbleDirection::Left), nullptr);
    EXPECT_FALSE(Manager->BubbleShown());
}

TEST_F(BubbleTest, TakesItsOffsetsFromTheParameters) {
    Element();
    const auto param = PageParam::Hash("posOffset", Vec2{10, 20}, "extraOffset", Vec2{1, 2});
    PageBubbleBase& tip = Shown(Manager->Show("Tip", BubbleDirection::Top, param));
    // posOffset counts from the element's middle and not from its side: 375 + 10 and 667 + 20. It
    // is also taken out of the parameters.
    EXPECT_EQ(tip.Owner().Transform().Position(), (Vec3{385, 687, 0}));
    EXPECT_FALSE(param->ContainsKey("posOffset"));
    // extraOffset is added to the usual gap: {0, 17} plus {1, 2}. When the body changes its size,
    // it is placed again at the plain gap.
    EXPECT_EQ(tip.bodyRect->AnchoredPosition(), (Vec2{1, 19}));
    tip.bodyRect->SetSizeDelta({100, 100});
    EXPECT_EQ(tip.bodyRect->AnchoredPosition(), (Vec2{0, 17}));
    Manager->HideCurrentBubble();
    // Set to zero first, so that a listener still at work would give itself away by moving the
    // body back to 17.
    tip.bodyRect->SetAnchoredPosition({});
    tip.Owner().SetActive(true);
    tip.bodyRect->SetSizeDelta({50, 50});
    EXPECT_EQ(tip.bodyRect->AnchoredPosition(), Vec2{});  // nobody listens any more
}

TEST_F(BubbleTest, TheBodyStaysOnTheScreen) {
    // 17 beside a bubble at 300, the body would reach to 517, of 375 that there are.
    EXPECT_EQ(BubbleManager::CalcBodyAdjustScreenOffset({17, 0}, {300, 0}, {200, 80}, {0, 0.5f}), (Vec2{-152, 0}));
    // The shift leaves 10 free at the edge: 517 - 152 = 365 of 375. The left side mirrors this,
    // and upwards 600 + 17 + 80 = 697 goes down by 40 to 657 of 667.
    EXPECT_EQ(BubbleManager::CalcBodyAdjustScreenOffset({-17, 0}, {-300, 0}, {200, 80}, {1, 0.5f}), (Vec2{152, 0}));
    EXPECT_EQ(BubbleManager::CalcBodyAdjustScreenOffset({0, 17}, {0, 600}, {200, 80}, {0.5f, 0}), (Vec2{0, -40}));

    Element("element", {250, 0});
    // The element's right side is at 250 + 50 = 300, so this is the first case above: 17 - 152 =
    // -135.
    EXPECT_EQ(Shown(Manager->Show("Tip", BubbleDirection::Right)).bodyRect->AnchoredPosition(), (Vec2{-135, 0}));
}

TEST_F(BubbleTest, TheManagerMayBeOlderThanTheUserInterface) {
    World.DestroyNow(*Manager);
    Root("BubbleParent").Get<UiRectangle>()->SetSizeDelta({-250, 0});
    // The new manager is created while there is no user interface, which is set up only
    // afterwards. It must still end up with the narrower root of 750 - 250 = 500, not with the
    // whole screen.
    PageMgr::UIParent = nullptr;
    Manager = BubbleManager::Inst();
    PageMgr::Init(Canvas, *Canvas.Owner().Get<UiRectangle>());
    TakeLines();
    // Half of the root is 250, and 10 stay free: 517 has to come down to 240, a shift of -277, and
    // 17 - 277 = -260.
    Element("element", {250, 0});
    // 17 beside a bubble at 300, the body would reach to 517, of 250 that there are.
    EXPECT_EQ(Shown(Manager->Show("Tip", BubbleDirection::Right)).bodyRect->AnchoredPosition(), (Vec2{-260, 0}));
}

TEST_F(BubbleTest, TemplatesCanNameIt) {
    // The member holds a child's name as text, and reading the template turns it into a reference
    // to that child's rectangle.
    const auto read = platform::ReadTemplate(R"({"Name": "Tip", "Components": [
        {"Type": "platform.UiRectangle"}, {"Type": "Dorrik.PageBubbleBase", "Members": {"bodyRect": "Body"}}],
        "Children": [{"Name": "Body", "Components": [{"Type": "platform.UiRectangle"}]}]})");
    EXPECT_EQ(read->Get<PageBubbleBase>()->bodyRect->Owner().Name, "Body");
}

TEST_F(BubbleTest, StandsBesideAnObjectOfTheScene) {
    platform::Camera& camera = World.Create("camera").Add<platform::Camera>();
    camera.Orthographic = true;
    // Half of the screen's height, 1334 / 2.
    camera.OrthographicSize = 667;  // a unit is a pixel
    platform::MeshRenderer& unit = World.Create("unit").Add<platform::MeshRenderer>();
    unit.Mesh = std::make_shared<platform::Mesh>();
    unit.Mesh->Bounds = {{100, 50, 10}, {40, 20, 2}};
    platform::Rect screenRect, localRect;
    BubbleManager::Go3DToBubbleRect(unit.Owner(), camera, screenRect, localRect);
    // The bounds begin at 100 - 20 = 80 and 50 - 10 = 40. The screen rectangle counts from the
    // lower left corner, so 375 and 667 are added; the local one counts from the middle.
    EXPECT_THAT((Vec2{screenRect.x, screenRect.y}), Near(Vec2{455, 707}, 1e-2f));
    EXPECT_THAT((Vec2{localRect.x, localRect.y}), Near(Vec2{80, 40}, 1e-2f));
    EXPECT_THAT((Vec2{localRect.width, localRect.height}), Near(Vec2{40, 20}, 1e-2f));

    const auto positionOf = [](const AbstractPage* page) { return page->Owner().Transform().LocalPosition(); };
    // The unit is in the right half, so Auto places the bubble at its left side, x = 80.
    EXPECT_THAT(positionOf(Manager->Show("Tip", unit.Owner(), camera, BubbleDirection::Auto)), Near(Vec3{80, 50, 0}, 1e-2f));
    const auto param = PageParam::Hash("posOffset", Vec2{1, 2});
    // Here too posOffset counts from the middle, {100, 50}, whatever the direction. Unlike the
    // variant for selected elements, this one leaves the parameter in place.
    EXPECT_THAT(positionOf(Manager->Show("Tip", unit.Owner(), camera, BubbleDirection::Top, param)),
                Near(Vec3{101, 52, 0}, 1e-2f));
    EXPECT_TRUE(param->ContainsKey("posOffset"));
    EXPECT_TRUE(Manager->BubbleShown());
}

TEST_F(BubbleTest, ADragClosesIt) {
    Canvas.SetScaleFactor(1.5f);
    // Created again so that the manager in use has started with the scale of 1.5.
    World.DestroyNow(*Manager);
    Manager = BubbleManager::Inst();
    TakeLines();
    platform::Ui::Current().PointerPosition = {500, 500};
    Element();
    Manager->Show("Tip", BubbleDirection::Top);
    // Exactly 15 from where the pointer was when the bubble opened, which is not yet a drag.
    Touch(TouchPhase::Moved, {515, 500});
    EXPECT_TRUE(Manager->BubbleShown());
    Touch(TouchPhase::Began, {0, 0});
    Touch(TouchPhase::Moved, {0, 15});
    // Only a moving touch is measured, so this distant position does not count. The next move is
    // 15.1 from where the touch began and passes the limit.
    Touch(TouchPhase::Stationary, {0, 99});
    EXPECT_TRUE(Manager->BubbleShown());
    Touch(TouchPhase::Moved, {0, 15.1f});
    EXPECT_FALSE(Manager->BubbleShown());
}

TEST_F(BubbleTest, ATapElsewhereClosesIt) {
    SceneObject& element = Element();
    const auto openAfter = [&](SceneObject* tapped) {
        platform::Ui::Current().Select(&element);
        // Calling Show for an open bubble of the same element would close it. The frame that
        // follows keeps the opening apart from the tap, because a touch in the opening frame is
        // disregarded.
        if (!Manager->BubbleShown()) Manager->Show("Tip", BubbleDirection::Top);
        RunFrames(1);
        platform::Ui::Current().Press(tapped);
        platform::Ui::Current().Release(tapped);
        Touch(TouchPhase::Ended);
        return Manager->BubbleShown();
    };
    SceneObject& ignored = World.Create("ignored");
    ignored.Add<BubbleClickIgnore>();
    // Tapping the element itself or an object marked with BubbleClickIgnore keeps the bubble. Once
    // the mark is switched off, that object closes it like an empty spot does.
    EXPECT_TRUE(openAfter(&element));
    EXPECT_TRUE(openAfter(&ignored));
    ignored.Get<BubbleClickIgnore>()->ignore = false;
    EXPECT_FALSE(openAfter(&ignored));
    EXPECT_FALSE(openAfter(nullptr));
    // With the check disabled, even a tap on nothing leaves the bubble open.
    Manager->DisableCheckEveryFrame = true;
    EXPECT_TRUE(openAfter(nullptr));
}

TEST_F(BubbleTest, TheTouchThatOpensItDoesNotCloseIt) {
    platform::Camera& camera = World.Create("camera").Add<platform::Camera>();
    SceneObject& unit = World.Create("unit");
    unit.Transform().SetLocalPosition({0, 0, 10});
    Manager->Show("Tip", unit, camera, BubbleDirection::Top);
    // This touch ends in the first frame after Show, so it is taken for the one that opened the
    // bubble. The next one closes it.
    Touch(TouchPhase::Ended);
    EXPECT_TRUE(Manager->BubbleShown());
    Touch(TouchPhase::Ended);
    EXPECT_FALSE(Manager->BubbleShown());
}
