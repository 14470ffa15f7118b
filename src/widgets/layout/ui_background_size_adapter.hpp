// Makes a background so large that it covers the whole canvas, or a fixed size, without changing its proportions.
#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "platform/basics/delegate.hpp"
#include "platform/ui/rectangle.hpp"
#include "widgets/layout/canvas_scaler_controller.hpp"

namespace Dorrik {

class UiBackgroundSizeAdapter : public platform::Component {
public:
    platform::Handle<platform::UiRectangle> RectTrans;  // what is sized; its own object's when none is set
    platform::Vec2 OriginalSize{1, 1};                  // of the picture, in pixels
    bool UseFixedSize = false;                          // covers FixedSize in place of the canvas
    platform::Vec2 FixedSize{1, 1};

    // The size of a picture before it was packed, by its name. The game sets it. An answer that isn't positive is no size.
    static inline std::function<platform::Vec2(const std::string& name)> GetTextureOriginalSize;
    platform::Event<platform::Vec2> OnSizeChanged;

    // The smallest scale at which the item covers the area.
    static float CalcAdaptScale(platform::Vec2 screenActiveSize, platform::Vec2 itemOriginalSize);

    void WhenCreated() override;
    void WhenEnabled() override { EachFrame(); }
    void EachFrame() override;

    static void Members(auto& self, auto&& v) {
        // Templates of old say "rect". Nothing is written under that name.
        if constexpr (!std::is_const_v<std::remove_reference_t<decltype(self)>>) v("rect", self.RectTrans);
        v("RectTrans", self.RectTrans), v("OriginalSize", self.OriginalSize);
        v("UseFixedSize", self.UseFixedSize), v("FixedSize", self.FixedSize);
    }

private:
    void Adapt();

    ScreenSizeWatch _screen;
};

}  // namespace Dorrik
