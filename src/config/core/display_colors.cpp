/*
 * Finds a resource's display colour by type or by id; an id that parses to a type without a row
 * still throws, since it ends in the type lookup.
 */
#include "config/core/display_colors.hpp"

#include "config/core/res_utils.hpp"
#include "platform/log/log.hpp"

namespace Dorrik {

std::int32_t ResTypeCfgData::GetDisplayColor(ResType resType) const {
    if (const ResTypeCfgItem* row = GetOrDefault(resType)) return row->DisplayColor;
    throw platform::Exception("resType:" + platform::EnumText(resType) + " 不存在");
}

std::int32_t ResTypeCfgData::GetDisplayColor(const std::string& resId) const {
    constexpr std::int32_t plain = 1;
    if (resId.starts_with("legionPattern") || resId.starts_with("legionFlag")) return plain;

    const std::string shownId = ResUtils::GetDisplayResId(resId);
    ResType type;
    // "abc_7" is tried whole, then as "abc"; without a '_' the second try is the whole id again.
    if (ResTypeExtensions::TryParse(shownId, type) || ResTypeExtensions::TryParse(shownId.substr(0, shownId.rfind('_')), type))
        return GetDisplayColor(type);
    platform::Log::Error("resType:{Type} 不存在, 直接返回1", shownId);
    return plain;
}

}  // namespace Dorrik
