// Hides what its object's children show outside of its rectangle.
#pragma once

#include "platform/ui/rectangle.hpp"

namespace platform {

class RectMask : public Component {
public:
    using Needs = UiRectangle;

    Vec4 Padding;  // how much smaller than the rectangle the window is: left, bottom, right, top

    static void Members(auto& self, auto&& v) { v("Padding", self.Padding); }
};

}  // namespace platform
