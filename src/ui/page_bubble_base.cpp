/*
 * Places a bubble's arrow and body by its direction, and again when the body's size changes. A
 * show takes the direction from Param and subscribes to the body's UiRectListener; dismissal
 * unsubscribes. Pivots are set before positions, as an anchored position says where the pivot
 * lies.
 */
#include "ui/page_bubble_base.hpp"

#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/ui.hpp"
#include "ui/bubble_manager.hpp"

namespace Dorrik {

using platform::Vec2;

void BubbleClickIgnore::WhenClicked(const platform::PointerEvent&) { platform::Ui::Current().Select(&Owner()); }

void PageBubbleBase::OnPrepareBringIn() {
    SetDirection(Param->PopGet("direction", BubbleDirection::Top));
    rectSizeListener = bodyRect ? bodyRect->Owner().Get<UiRectListener>() : nullptr;
    if (!rectSizeListener) return;
    rectSizeListener->rectSizeChanged.Remove({this, &PageBubbleBase::OnBodySizeChanged});  // of a show that failed
    rectSizeListener->rectSizeChanged.Add({this, &PageBubbleBase::OnBodySizeChanged});
}

// Without a new direction in Param the bubble keeps the one it has, whereas a show falls back to
// Top.
void PageBubbleBase::OnRefresh() { SetDirection(Param->PopGet("direction", Direction())); }

void PageBubbleBase::OnDismiss(bool) {
    if (rectSizeListener) rectSizeListener->rectSizeChanged.Remove({this, &PageBubbleBase::OnBodySizeChanged});
}

void PageBubbleBase::PlaceArrowAndBody() {
    PlaceArrow();
    PlaceBody();
}

void PageBubbleBase::PlaceArrow() {
    if (!arrowRect) return;
    if (!arrowImage) arrowImage = arrowRect->Owner().Get<platform::Graphic>();
    // The arrow turns about the middle of its bottom edge, so that point stays put. At Left, 90
    // degrees bring its upward axis to (-1, 0), the way PlaceBody moves the body.
    const auto turn = [&](float degrees) {
        arrowRect->SetPivot({0.5f, 0});
        arrowRect->SetLocalRotation(platform::Quaternion::FromEuler({0, 0, degrees}));
    };
    switch (Direction()) {
        case BubbleDirection::Left: turn(90); break;
        case BubbleDirection::Bottom: turn(180); break;
        case BubbleDirection::Right: turn(-90); break;
        case BubbleDirection::Top: turn(0); break;
        case BubbleDirection::Auto: break;
    }
    arrowRect->SetAnchoredPosition({});
}

void PageBubbleBase::PlaceBody() {
    if (!bodyRect) return;
    Vec2 offset;
    // The pivot lies on the body's edge that faces the thing, so the gap doesn't depend on the
    // body's size. At Left it is the middle of the right edge and, with BodyOffset() at 17, the
    // offset is (-17, 0).
    const auto stand = [&](Vec2 pivot, Vec2 away) {
        bodyRect->SetPivot(pivot);
        offset = away * BodyOffset();
    };
    switch (Direction()) {
        case BubbleDirection::Left: stand({1, 0.5f}, {-1, 0}); break;
        case BubbleDirection::Bottom: stand({0.5f, 1}, {0, -1}); break;
        case BubbleDirection::Right: stand({0, 0.5f}, {1, 0}); break;
        case BubbleDirection::Top: stand({0.5f, 0}, {0, 1}); break;
        case BubbleDirection::Auto: break;
    }
    offset = offset + Param->PopGet("extraOffset", Vec2{});
    const auto* const own = Owner().Get<platform::UiRectangle>();
    const Vec2 position = own ? own->AnchoredPosition() : Vec2{};
    bodyRect->SetAnchoredPosition(
        offset + BubbleManager::CalcBodyAdjustScreenOffset(offset, position, bodyRect->Size(), bodyRect->Pivot()));
}

static const platform::RegisterComponents<UiRectListener, BubbleClickIgnore, PageBubbleBase> registered;

}  // namespace Dorrik
