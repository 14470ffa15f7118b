/*
 * Places a bubble page beside a pressed element or a scene object, and closes it again from touch
 * input. Both non-template Show overloads settle a direction and a position, then hand over to
 * Open, which shows the page and records the state that EachFrameLate reads on later frames.
 * HideCurrentBubble resets that state. Edge tests and the drag threshold rest on a size and a
 * scale that FindBubbleParent stores, so the root rectangle has to be found first.
 */
#include "ui/bubble_manager.hpp"

#include <algorithm>
#include <cmath>

#include "platform/rendering/renderer.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/ui/scroll_view.hpp"
#include "platform/ui/ui.hpp"

namespace Dorrik {

using platform::Bounds;
using platform::Camera;
using platform::Rect;
using platform::SceneObject;
using platform::UiRectangle;
using platform::Vec2;
using platform::Vec3;

void BubbleManager::Construct() {
    // Without a root the name stays as it is, and BubbleParentRect searches again when it is next
    // called.
    if (FindBubbleParent()) Owner().Name = platform::TypeName<BubbleManager>();
}

// Size and scale are read when the root is found and kept until _bubbleRect is empty and a new
// search succeeds. Without a canvas the scale keeps its earlier value, 1 at first.
bool BubbleManager::FindBubbleParent() {
    _bubbleRect = dynamic_cast<UiRectangle*>(PageMgr::GetPageRootParent(PageType::BubblePage));
    if (!_bubbleRect) return false;
    bubbleParentRectSize = _bubbleRect->Size();
    RootCanvas = _bubbleRect->Owner().GetHereOrAbove<platform::Canvas>();
    if (RootCanvas) pixelPerUnit = RootCanvas->ScaleFactor();
    return true;
}

UiRectangle* BubbleManager::BubbleParentRect() {
    if (!Exist()) return nullptr;
    BubbleManager& manager = *Inst();
    if (!manager._bubbleRect) manager.FindBubbleParent();
    return manager._bubbleRect.Get();
}

AbstractPage* BubbleManager::Show(const std::string& bubbleName, BubbleDirection direction, PageParamPtr pageParams) {
    SceneObject* const selected = platform::Ui::Current().Selected();
    if (!selected) return nullptr;
    // Works together with OnFingerUp, which leaves the bubble open when its own element is tapped.
    // If it closed there, _bubbleShown would be false here and the same press would open the
    // bubble again.
    if (_bubbleShown && lastClickGo == selected) {
        HideCurrentBubble();
        return nullptr;
    }
    const auto* const rectangle = selected->Get<UiRectangle>();
    if (!rectangle) return nullptr;
    direction = CalcDirection(*rectangle, direction);
    HideOther(bubbleName);
    if (!pageParams) pageParams = std::make_shared<PageParam>();
    // The position is worked out once, so an element that went on gliding would leave its bubble
    // behind.
    if (auto* const scrollView = selected->GetHereOrAbove<platform::ScrollView>()) scrollView->StopMovement();
    const Vec3 position = pageParams->ContainsKey("posOffset") ? CalcWorldPos(*rectangle, pageParams->PopGet("posOffset", Vec2{}))
                                                               : CalcWorldPos(*rectangle, direction);
    pageParams->Add("direction", direction);
    return Open(bubbleName, pageParams, selected, [&](platform::Transform& page) { page.SetPosition(position); });
}

AbstractPage* BubbleManager::Show(const std::string& bubbleName, const SceneObject& go3D, const Camera& camera3D,
                                  BubbleDirection direction, PageParamPtr pageParams) {
    HideOther(bubbleName);
    Rect screenRect, localRect;
    // Has to come before CalcDirection, which takes the middle of screenRect.
    Go3DToBubbleRect(go3D, camera3D, screenRect, localRect);
    direction = CalcDirection(Vec2{screenRect.x + screenRect.width / 2, screenRect.y + screenRect.height / 2}, direction);
    if (!pageParams) pageParams = std::make_shared<PageParam>();
    pageParams->Add("direction", direction);
    Vec2 offset;
    const bool hasOffset = pageParams->TryGetValue("posOffset", offset);
    // An offset counts from the middle, its absence means the named side. With x 100 and width 40,
    // Right gives 140, while an offset of 5 gives 125.
    const Vec3 position = CalcWorldPos(localRect, hasOffset ? BubbleDirection::Auto : direction) + Vec3{offset.x, offset.y, 0};
    return Open(bubbleName, pageParams, nullptr, [&](platform::Transform& page) { page.SetLocalPosition(position); });
}

void BubbleManager::HideOther(const std::string& bubbleName) {
    if (_currentBubbleBase && _currentBubbleBase->PageName != bubbleName) HideCurrentBubble();
}

template <class F>
AbstractPage* BubbleManager::Open(const std::string& bubbleName, const PageParamPtr& pageParams, SceneObject* clicked,
                                  const F& place) {
    // Called for what it stores: the root's size and the canvas scale.
    BubbleParentRect();  // the manager may be older than it
    AbstractPage* const page = PageMgr::ShowBubblePage(bubbleName, pageParams);
    // On failure the recorded state stays untouched, though HideOther may already have closed the
    // previous bubble.
    if (!page) return nullptr;
    place(page->Owner().Transform());
    if (auto* const bubble = dynamic_cast<PageBubbleBase*>(page)) {
        _currentBubbleBase = bubble;
        bubble->PlaceArrowAndBody();
    }
    lastClickGo = clicked;
    _bubbleShown = true;
    // The touch that opened the bubble must not close it.
    fingerDownPos = platform::Ui::Current().PointerPosition;
    _justShown = true;
    return page;
}

void BubbleManager::HideCurrentBubble() {
    // The handle is emptied before Hide runs, so a call back into this method finds nothing to
    // hide twice.
    if (const auto bubble = std::exchange(_currentBubbleBase, nullptr)) bubble->Hide(false);
    lastClickGo = nullptr;
    _bubbleShown = false;
}

void BubbleManager::EachFrameLate() {
    // Taken before the early returns, so the flag covers a single pass. A release in the first
    // pass after opening is ignored, a later one counts.
    const bool justShown = std::exchange(_justShown, false);
    if (DisableCheckEveryFrame || !_bubbleShown) return;
    if (_currentBubbleBase && !_currentBubbleBase->UseFingerCtrl()) return;
    const platform::Ui& ui = platform::Ui::Current();
    if (ui.Touches.empty()) return;
    switch (ui.Touches.front()) {
        case platform::TouchPhase::Began: fingerDownPos = ui.PointerPosition; break;
        case platform::TouchPhase::Moved: OnFingerMove(); break;
        case platform::TouchPhase::Stationary: break;
        case platform::TouchPhase::Ended:
        case platform::TouchPhase::Cancelled:
            if (!justShown) OnFingerUp(ui.Selected());
            break;
    }
}

void BubbleManager::OnFingerMove() {
    if (_currentBubbleBase && !_currentBubbleBase->UseFingerMoveHide()) return;
    const Vec2 way = platform::Ui::Current().PointerPosition - fingerDownPos;
    // Measures the straight distance from where the finger went down, not the path. At a scale of
    // 2 the default threshold of 10 units is 20 pixels, and exactly 20 still keeps the bubble
    // open.
    if (std::hypot(way.x, way.y) > fingerMoveThreshold * pixelPerUnit) HideCurrentBubble();
}

// A tap on nothing closes the bubble too. BubbleClickIgnore is looked up on the tapped object
// itself, not on its parents. After the scene object overload lastClickGo is null, so no element
// counts as the opener.
void BubbleManager::OnFingerUp(SceneObject* currentGo) {
    if (currentGo) {
        if (lastClickGo == currentGo) return;  // Show closes it
        const auto* const ignoring = currentGo->Get<BubbleClickIgnore>();
        if (ignoring && ignoring->ignore) return;
    }
    HideCurrentBubble();
}

BubbleDirection BubbleManager::CalcDirection(Vec2 screenPos, BubbleDirection originDirection) {
    if (originDirection != BubbleDirection::Auto) return originDirection;
    const UiRectangle* const root = BubbleParentRect();
    const Vec2 p = root ? root->FromScreen(screenPos, PageMgr::UICam.Get()) : Vec2{};
    if (AutoDirectionCalculator) return AutoDirectionCalculator(p);
    // Height is tested before width. In a root 1080 high, y 500 leaves 40 to the edge and gives
    // Bottom; y 200 leaves 340, so x decides, and -300 gives Right.
    if (bubbleParentRectSize.y / 2 - std::abs(p.y) < 100) return p.y > 0 ? BubbleDirection::Bottom : BubbleDirection::Top;
    return p.x < 0 ? BubbleDirection::Right : BubbleDirection::Left;
}

BubbleDirection BubbleManager::CalcDirection(const UiRectangle& bubbleCallerRect, BubbleDirection originDirection) {
    return CalcDirection(Camera::ToScreen(PageMgr::UICam.Get(), bubbleCallerRect.Position()), originDirection);
}

Vec3 BubbleManager::CalcWorldPos(const UiRectangle& rt, BubbleDirection direction) {
    Vec3 position = rt.Position();
    const auto corners = rt.WorldCorners();
    const Vec3 lowerLeft = corners[0], upperRight = corners[2];
    // Replaces one coordinate and keeps the others from the rectangle's position; Auto keeps them
    // all.
    switch (direction) {
        case BubbleDirection::Left: position.x = lowerLeft.x; break;
        case BubbleDirection::Bottom: position.y = lowerLeft.y; break;
        case BubbleDirection::Right: position.x = upperRight.x; break;
        case BubbleDirection::Top: position.y = upperRight.y; break;
        case BubbleDirection::Auto: break;
    }
    return position;
}

Vec3 BubbleManager::CalcWorldPos(const UiRectangle& rt, Vec2 anchorPos) { return rt.ToWorld({anchorPos.x, anchorPos.y, 0}); }

Vec3 BubbleManager::CalcWorldPos(const Rect& rect, BubbleDirection direction) {
    return CalcWorldPos(Bounds{{rect.x + rect.width / 2, rect.y + rect.height / 2, 0}, {rect.width, rect.height, 0}}, direction);
}

Vec3 BubbleManager::CalcWorldPos(const Bounds& bounds, BubbleDirection direction) {
    Vec3 position = bounds.Center;
    switch (direction) {
        case BubbleDirection::Left: position.x = bounds.Min().x; break;
        case BubbleDirection::Bottom: position.y = bounds.Min().y; break;
        case BubbleDirection::Right: position.x = bounds.Max().x; break;
        case BubbleDirection::Top: position.y = bounds.Max().y; break;
        case BubbleDirection::Auto: break;
    }
    return position;
}

void BubbleManager::Go3DToBubbleRect(const SceneObject& go3D, const Camera& camera3D, Rect& screenRect, Rect& localRect) {
    const auto* const renderer = go3D.Get<platform::Renderer>();
    // Without a renderer the bounds have no size, so both rectangles shrink to a point at the
    // object's position.
    const Bounds bounds = renderer ? renderer->WorldBounds() : Bounds{go3D.Transform().Position(), {}};
    const auto corners = bounds.Corners();
    Vec2 min = Camera::ToScreen(&camera3D, corners[0]), max = min;
    // A box seen at an angle can have any of its corners outermost on the screen, so all are
    // projected.
    for (const Vec3 corner : corners) {
        const Vec2 p = Camera::ToScreen(&camera3D, corner);
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    screenRect = {min.x, min.y, max.x - min.x, max.y - min.y};
    const UiRectangle* const root = BubbleParentRect();
    // Both corners are converted before the size is taken from them. Without a root localRect
    // equals screenRect.
    if (root) min = root->FromScreen(min, PageMgr::UICam.Get()), max = root->FromScreen(max, PageMgr::UICam.Get());
    localRect = {min.x, min.y, max.x - min.x, max.y - min.y};
}

// Treats each axis alone, with the root's middle as zero. With a half width of 500, a bubble at
// 400, a body at 50, size 200 and pivot 0.5, the right edge lies at 550: it is 50 over, and the
// result of -60 brings it to 490, the margin inside. A body that just touches the edge isn't
// moved.
Vec2 BubbleManager::CalcBodyAdjustScreenOffset(Vec2 bodyAnchorPos, Vec2 bubbleAnchorPos, Vec2 bodySize, Vec2 bodyPivot) {
    constexpr float margin = 10;
    const auto adjust = [](float body, float bubble, float size, float pivot, float half) {
        const float position = body + bubble;
        // Only the edge that the bubble is near can be crossed.
        if (bubble > 0) {
            const float over = position + size * (1 - pivot) - half;
            return over > 0 ? -(over + margin) : 0;
        }
        // Mirrors the case above for the lower or left edge, and also serves a bubble at exactly
        // 0. An edge 50 outside gives 60.
        const float under = position - size * pivot + half;
        return under < 0 ? margin - under : 0;
    };
    return {adjust(bodyAnchorPos.x, bubbleAnchorPos.x, bodySize.x, bodyPivot.x, bubbleParentRectSize.x / 2),
            adjust(bodyAnchorPos.y, bubbleAnchorPos.y, bodySize.y, bodyPivot.y, bubbleParentRectSize.y / 2)};
}

// At namespace scope, so its constructor runs without a call from elsewhere.
static const platform::RegisterComponents<BubbleManager> registered;

}  // namespace Dorrik
