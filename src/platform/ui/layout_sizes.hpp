// The room that things in the user interface want, for whoever lays them out.
#pragma once

#include <cstdint>

#include "platform/scene/scene.hpp"

namespace platform {

// What this object wants, or whether it takes part, has changed: the layouts that count on it run again before the frame is drawn.
void MarkForLayout(const SceneObject& object);

// A component that is this too reports sizes for its object, in units. A negative one is no wish. Of several on an object, those of
// the highest priority count.
class LayoutSizes {
public:
    virtual ~LayoutSizes() = default;

    // Asked before the sizes of their axis are read; the width is settled when it comes to the heights.
    virtual void MeasureHorizontally() {}
    virtual void MeasureVertically() {}

    virtual float MinWidth() const { return 0; }
    virtual float PreferredWidth() const { return 0; }
    virtual float FlexibleWidth() const { return -1; }
    virtual float MinHeight() const { return 0; }
    virtual float PreferredHeight() const { return 0; }
    virtual float FlexibleHeight() const { return -1; }
    virtual std::int32_t LayoutPriority() const { return 0; }
};

// Sizes that a template gives its object, or that the object takes no part in layouts. Who changes them later calls MarkForLayout.
class LayoutElement : public Component, public LayoutSizes {
public:
    struct Axis {
        float Min = -1, Preferred = -1, Flexible = -1;
        static void Members(auto& self, auto&& v) {
            v("Min", self.Min), v("Preferred", self.Preferred), v("Flexible", self.Flexible);
        }
    };
    bool Ignored = false;
    Axis Width, Height;
    std::int32_t Priority = 1;

    void WhenEnabled() override { MarkForLayout(Owner()); }
    void WhenDisabled() override { MarkForLayout(Owner()); }

    float MinWidth() const override { return Width.Min; }
    float PreferredWidth() const override { return Width.Preferred; }
    float FlexibleWidth() const override { return Width.Flexible; }
    float MinHeight() const override { return Height.Min; }
    float PreferredHeight() const override { return Height.Preferred; }
    float FlexibleHeight() const override { return Height.Flexible; }
    std::int32_t LayoutPriority() const override { return Priority; }

    static void Members(auto& self, auto&& v) {
        v("Ignored", self.Ignored), v("Width", self.Width), v("Height", self.Height), v("Priority", self.Priority);
    }
};

}  // namespace platform
