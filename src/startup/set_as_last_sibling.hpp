// Keeps its object above its siblings on the screen.
#pragma once

#include "platform/scene/scene.hpp"

namespace Dorrik {

class SetAsLastSibling : public platform::Component {
public:
    void EachFrame() override;
};

}  // namespace Dorrik
