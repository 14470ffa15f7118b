// A grid whose last line, when it isn't full, is aligned by itself.
#pragma once

#include "platform/ui/grid_layout_group.hpp"

namespace Dorrik::CustomUI {

class FlowLayoutGroup : public platform::GridLayoutGroup {
protected:
    bool AlignsLastLine() const override { return true; }
};

}  // namespace Dorrik::CustomUI
