/*
 * Lets DontDestroy keep its object across scenes and registers it as a component.
 */
#include "core/services/singletons.hpp"

#include "platform/scene/component_registry.hpp"

namespace Dorrik {

void DontDestroy::WhenCreated() { Owner().KeepAcrossScenes(); }

static const platform::RegisterComponents<DontDestroy> registered;

}  // namespace Dorrik
