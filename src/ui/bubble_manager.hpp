// Opens a bubble beside what the player touched, and closes it when he taps elsewhere or drags. One bubble is open at a time.
//
//     BubbleManager::Inst()->Show<ItemTipBubble>(BubbleDirection::Auto, PageParam::Hash("item", id));   // from a button's click
//
// Of the parameters, "posOffset" is the point of the thing at which the bubble stands instead of the middle of its side, and
// "extraOffset" moves the body once; both are Vec2.
#pragma once

#include <functional>
#include <string>

#include "core/services/singletons.hpp"
#include "enums/BubbleDirection.hpp"
#include "ui/page_bubble_base.hpp"
#include "ui/page_mgr.hpp"

namespace Dorrik {

class BubbleManager : public ComponentSingletonAC<BubbleManager> {
public:
    // Instead of the own rule for BubbleDirection::Auto; it gets a point of the bubbles' root object.
    static inline std::function<BubbleDirection(platform::Vec2 localPos)> AutoDirectionCalculator;

    bool DisableCheckEveryFrame = false;  // fingers close nothing
    float fingerMoveThreshold = 10;       // a longer drag closes the bubble; in units of the canvas
    platform::Handle<platform::Canvas> RootCanvas;

    bool BubbleShown() const { return _bubbleShown; }

    // Beside the selected element, the one that the player has just pressed. A bubble that is open for it already closes. Null when
    // none opened.
    AbstractPage* Show(const std::string& bubbleName, BubbleDirection direction, PageParamPtr pageParams = nullptr);
    // Beside an object of the scene.
    AbstractPage* Show(const std::string& bubbleName, const platform::SceneObject& go3D, const platform::Camera& camera3D,
                       BubbleDirection direction, PageParamPtr pageParams = nullptr);
    template <class T>
    AbstractPage* Show(BubbleDirection direction, PageParamPtr pageParams = nullptr) {
        return Show(NameOf<T>(), direction, std::move(pageParams));
    }
    template <class T>
    AbstractPage* Show(const platform::SceneObject& go3D, const platform::Camera& camera3D, BubbleDirection direction,
                       PageParamPtr pageParams = nullptr) {
        return Show(NameOf<T>(), go3D, camera3D, direction, std::move(pageParams));
    }
    void HideCurrentBubble();

    // The direction itself unless it is Auto: then up or down near the lower or upper edge, else towards the middle.
    static BubbleDirection CalcDirection(platform::Vec2 screenPos, BubbleDirection originDirection);
    static BubbleDirection CalcDirection(const platform::UiRectangle& bubbleCallerRect, BubbleDirection originDirection);

    // Where a bubble stands: the side that the direction names, or a point in the rectangle's own space.
    static platform::Vec3 CalcWorldPos(const platform::UiRectangle& rt, BubbleDirection direction);
    static platform::Vec3 CalcWorldPos(const platform::UiRectangle& rt, platform::Vec2 anchorPos);
    static platform::Vec3 CalcWorldPos(const platform::Rect& rect, BubbleDirection direction);
    static platform::Vec3 CalcWorldPos(const platform::Bounds& bounds, BubbleDirection direction);

    // What the object covers, on the screen and in the space of the bubbles' root object.
    static void Go3DToBubbleRect(const platform::SceneObject& go3D, const platform::Camera& camera3D, platform::Rect& screenRect,
                                 platform::Rect& localRect);
    // How far a body must move to stay inside the bubbles' root object.
    static platform::Vec2 CalcBodyAdjustScreenOffset(platform::Vec2 bodyAnchorPos, platform::Vec2 bubbleAnchorPos,
                                                     platform::Vec2 bodySize, platform::Vec2 bodyPivot);
    // Where a rectangle must stand so that it stays in place with another pivot.
    static platform::Vec2 CalcNewAnchorPos(platform::Vec2 rectSize, platform::Vec2 newPivot, platform::Vec2 oldPivot,
                                           platform::Vec2 oldAnchorPos) {
        return oldAnchorPos + rectSize * (oldPivot - newPivot);
    }

    void Construct() override;
    void Release() override {}
    void EachFrameLate() override;

private:
    template <class T>
    static std::string NameOf() {
        return std::string(platform::SimpleName(platform::TypeName<T>()));
    }

    // The root object of bubbles; null while there is none.
    static platform::UiRectangle* BubbleParentRect();
    bool FindBubbleParent();
    void HideOther(const std::string& bubbleName);
    // `place` puts the page where it belongs.
    template <class F>
    AbstractPage* Open(const std::string& bubbleName, const PageParamPtr& pageParams, platform::SceneObject* clicked,
                       const F& place);
    void OnFingerMove();
    void OnFingerUp(platform::SceneObject* currentGo);

    static inline platform::Vec2 bubbleParentRectSize;
    platform::Handle<platform::UiRectangle> _bubbleRect;
    platform::Handle<platform::SceneObject> lastClickGo;  // the element that opened the bubble
    platform::Handle<PageBubbleBase> _currentBubbleBase;
    platform::Vec2 fingerDownPos;
    float pixelPerUnit = 1;
    bool _bubbleShown = false;
    bool _justShown = false;  // since the fingers were looked at
};

}  // namespace Dorrik
