// Keeps parts of a landscape layout clear of the screen's notch. On other screens, and upright, they stand where they were made.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/basics/enums.hpp"
#include "platform/device/device.hpp"
#include "platform/ui/rectangle.hpp"

namespace Dorrik::ScreenHelper {

// Sides, which add up.
enum class PaddingMode : std::int32_t { Left = 1, Right = 2, Top = 4, Bottom = 8 };

// In units of the canvas.
struct ScreenInsets {
    std::int32_t left = 0, right = 0, top = 0, bottom = 0;
    bool operator==(const ScreenInsets&) const = default;
    static void Members(auto& self, auto&& v) {
        v("left", self.left), v("right", self.right), v("top", self.top), v("bottom", self.bottom);
    }
};

// One rectangle, and the layout that it has without insets.
struct PaddingData {
    platform::Handle<platform::UiRectangle> rectTf;  // without one, nothing here does anything
    PaddingMode orgMode{};                           // the sides that get insets in LandscapeLeft
    bool invert = false;                             // left and right it grows outwards
    platform::Vec2 tfSizeDelta, orgPos, orgAnchorMin, orgAnchorMax;

    void Init();
    void Reset() const;
    void PaddingSet(const ScreenInsets& orgPadding) const;

    static void Members(auto& self, auto&& v) {
        v("rectTf", self.rectTf), v("orgMode", self.orgMode), v("invert", self.invert);
        v("tfSizeDelta", self.tfSizeDelta), v("orgPos", self.orgPos);
        v("orgAnchorMin", self.orgAnchorMin), v("orgAnchorMax", self.orgAnchorMax);
    }
};

class ScreenPadding : public platform::Component {
public:
    std::vector<PaddingData> posList;

    // A change shows when the insets are applied next.
    ScreenInsets& Padding() { return padding; }
    void SetPadding(const ScreenInsets& value) { padding = value; }

    // Applies the insets. Also done when the device is turned and when its display changes.
    void PaddingSet();

    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override { posList.clear(); }

    static void Members(auto& self, auto&& v) { v("posList", self.posList), v("padding", self.padding); }

private:
    platform::ScreenOrientation _deviceOrientation = platform::ScreenOrientation::AutoRotation;
    ScreenInsets padding;
};

}  // namespace Dorrik::ScreenHelper

template <>
struct platform::EnumInfo<Dorrik::ScreenHelper::PaddingMode> : platform::PlainEnumInfo<Dorrik::ScreenHelper::PaddingMode> {};
