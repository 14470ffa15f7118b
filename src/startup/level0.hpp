// The first scene's component: it starts the content update.
#pragma once

#include "platform/basics/object.hpp"
#include "platform/ui/canvas.hpp"

namespace Dorrik {

class Level0 : public platform::Component {
public:
    platform::Handle<platform::Canvas> Canvas;
    platform::Handle<platform::UiRectangle> UIParent;
    static void Members(auto& self, auto&& v) { v("Canvas", self.Canvas), v("UIParent", self.UIParent); }

    void WhenCreated() override;
};

}  // namespace Dorrik
