/*
 * Looks up each layer's number and mask on first use and keeps them in one shared table.
 */
#include "widgets/map/layer_mgr.hpp"

#include "platform/scene/layers.hpp"

namespace Dorrik {

LayerMgr::Layer::Layer(const char* name)
    : Number(platform::Layers::NumberOf(name)), Mask(static_cast<std::int32_t>(1u << (Number & 31))) {}

LayerMgr::Layers& LayerMgr::All() {
    static Layers all;
    return all;
}

}  // namespace Dorrik
