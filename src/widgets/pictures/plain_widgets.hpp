// The game's own kinds of the common widgets.
#pragma once

#include <functional>

#include "platform/ui/button.hpp"
#include "platform/ui/image.hpp"

namespace Dorrik::CustomUI {

class CustomButton : public platform::Button {
public:
    // For all of them; the game sets it. Every click is heard, also one that the button doesn't accept.
    static inline std::function<void()> OnPlaySound;

    void WhenClicked(const platform::PointerEvent& event) override;
};

class CustomImage : public platform::Image {};

class CustomRawImage : public platform::RawImage {};

// Shows nothing, but takes what hits its rectangle.
class EmptyGraphic : public platform::Graphic {
protected:
    void FillMesh(platform::MeshBuilder&) override {}
};

}  // namespace Dorrik::CustomUI
