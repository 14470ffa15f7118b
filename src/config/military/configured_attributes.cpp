/*
 * Builds an AttrWrapper from a configured attribute map, and reads the default weapons of the four
 * slots out of such a wrapper.
 */
#include "config/military/configured_attributes.hpp"

namespace Dorrik {

AttrWrapper ConfiguredAttributes(const AttrWrapper::AttrMap& attributes) {
    AttrWrapper result;
    for (const auto& [id, value] : attributes) result.UpdateSpecifyAttr(id, value);
    return result;
}

DefaultWeapons DefaultWeaponsOf(const AttrWrapper& attributes) {
    // Slot 0 is the major weapon.
    return {{0, attributes.MajorWeaponId()},
            {1, attributes.MinorWeapon1()},
            {2, attributes.MinorWeapon2()},
            {3, attributes.MinorWeapon3()}};
}

}  // namespace Dorrik
