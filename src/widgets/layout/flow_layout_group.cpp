/*
 * Registers the grid during static initialisation; its behaviour is set in the header.
 */
#include "widgets/layout/flow_layout_group.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik::CustomUI {

static const platform::RegisterComponents<FlowLayoutGroup> registered;

}  // namespace Dorrik::CustomUI
