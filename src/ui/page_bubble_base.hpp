// A bubble: a small page with an arrow at the thing it speaks of, and a body beside that which stays on the screen.
// BubbleManager shows it.
#pragma once

#include "enums/BubbleDirection.hpp"
#include "platform/ui/graphic.hpp"
#include "platform/ui/ui.hpp"
#include "ui/abstract_page.hpp"

namespace Dorrik {

// Tells when its rectangle gets another size.
class UiRectListener : public platform::Component {
public:
    platform::Event<> rectSizeChanged;

    void WhenResized() override { rectSizeChanged(); }
};

// Tapping an element with this leaves the bubble open.
class BubbleClickIgnore : public platform::Component, public platform::ClickHandler {
public:
    bool ignore = true;

    void WhenClicked(const platform::PointerEvent& event) override;

    static void Members(auto& self, auto&& v) { v("ignore", self.ignore); }
};

class PageBubbleBase : public AbstractPage {
public:
    platform::Handle<platform::Graphic> arrowImage;
    platform::Handle<platform::UiRectangle> arrowRect;
    platform::Handle<platform::UiRectangle> bodyRect;

    // The side of the thing on which it stands. Each show sets it.
    virtual BubbleDirection Direction() const { return _direction; }
    virtual void SetDirection(BubbleDirection direction) { _direction = direction; }

    virtual bool UseFingerMoveHide() const { return true; }  // a drag closes it
    virtual bool UseFingerCtrl() const { return true; }      // fingers close it at all

    virtual void PlaceArrowAndBody();
    virtual void PlaceArrow();
    virtual void PlaceBody();
    virtual float BodyOffset() const { return 17; }  // from the thing to the body

    static void Members(auto& self, auto&& v) {
        AbstractPage::Members(self, v);
        v("arrowImage", self.arrowImage), v("arrowRect", self.arrowRect), v("bodyRect", self.bodyRect);
    }

protected:
    void OnCreate() override {}
    void OnBringIn() override {}
    void OnPrepareBringIn() override;
    void OnRefresh() override;
    void OnDismiss(bool destroyed) override;

private:
    void OnBodySizeChanged() { PlaceArrowAndBody(); }

    BubbleDirection _direction = BubbleDirection::Left;
    platform::Handle<UiRectListener> rectSizeListener;
};

}  // namespace Dorrik
