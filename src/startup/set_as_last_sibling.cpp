#include "startup/set_as_last_sibling.hpp"

#include <limits>

#include "platform/scene/component_registry.hpp"

namespace Dorrik {

void SetAsLastSibling::EachFrame() { Owner().SetSiblingIndex(std::numeric_limits<int>::max()); }

static const platform::RegisterComponents<SetAsLastSibling> registered;

}  // namespace Dorrik
