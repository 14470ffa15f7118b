/*
 * Turns game states into colors and puts color tags around text. The lookups by relation go
 * through tables with one value for each CampDiplomacy, and most answer an unknown value with a
 * fallback color. Text and color meet in the SetColor overloads, which end in the same tag form,
 * and TrimColor takes such a tag apart again. Hex text is parsed once for each spelling and then
 * kept in a shared map.
 */
#include "widgets/pictures/color_utils.hpp"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/basics/errors.hpp"
#include "platform/basics/html_color.hpp"
#include "platform/basics/number_format.hpp"
#include "platform/basics/text.hpp"

namespace Dorrik {

namespace {

using platform::Color;

// The fallback of the lookups that have no better answer for an unknown value.
constexpr Color opaqueBlack{0, 0, 0, 1};

// Alpha counts too, so opaque black is not transparent black. SetColor takes the latter to mean
// that no color is wanted.
bool IsTransparentBlack(Color c) { return c.r * c.r + c.g * c.g + c.b * c.b + c.a * c.a < 1e-10f; }

std::string WithHash(std::string_view color) {
    std::string text(color);
    return color.starts_with('#') ? text : "#" + text;
}

std::string Tagged(std::string_view text, const std::string& color) {
    return "<color=" + color + ">" + std::string(text) + "</color>";
}

// One value for each relation, filled by position.
template <class T>
struct ByRelation {
    T Rivalry, Neutral, Allied, Self, Squad;

    // Gives null for a number that is none of the relations, so that each caller can choose
    // between a fallback and an error.
    const T* Find(CampDiplomacy diplomacy) const {
        switch (diplomacy) {
            case CampDiplomacy::Rivalry: return &Rivalry;
            case CampDiplomacy::Neutral: return &Neutral;
            case CampDiplomacy::Allied: return &Allied;
            case CampDiplomacy::Self: return &Self;
            case CampDiplomacy::Squad: return &Squad;
        }
        return nullptr;
    }
};

// Joins prefix, relation and suffix into the name of a constant: Diplomacy_ and _Selected give
// Diplomacy_Rivalry_Selected and so on. The order must be that of the members of ByRelation, or
// colors of the same type would change places unnoticed.
#define DORRIK_BY_RELATION(prefix, suffix)                                                                            \
    {                                                                                                                 \
        ColorUtils::prefix##Rivalry##suffix, ColorUtils::prefix##Neutral##suffix, ColorUtils::prefix##Allied##suffix, \
            ColorUtils::prefix##Self##suffix, ColorUtils::prefix##Squad##suffix                                       \
    }
constexpr ByRelation<Color> relation = DORRIK_BY_RELATION(Diplomacy_, );
constexpr ByRelation<Color> selectedTroop = DORRIK_BY_RELATION(Diplomacy_, _Selected);
// Unlike the other tables this one holds text, which GetTroopColor sends through ColorFromHex.
constexpr ByRelation<std::string_view> troop = DORRIK_BY_RELATION(Troop_, );
constexpr ByRelation<Color> territory = DORRIK_BY_RELATION(Territory_, );
constexpr ByRelation<Color> selectedCircle = DORRIK_BY_RELATION(Troop_SelectedCircle_, );
constexpr ByRelation<Color> facility = DORRIK_BY_RELATION(Facility_, );
constexpr ByRelation<Color> selectedFacility = DORRIK_BY_RELATION(Facility_, _Selected);
#undef DORRIK_BY_RELATION

Color Or(const Color* found, Color otherwise) { return found ? *found : otherwise; }

}  // namespace

// Alpha is dropped: red at half opacity gives #FF0000, the same as opaque red.
std::string ColorUtils::ToTagHexColor(Color color) {
    const Color32 bytes = platform::ToColor32(color);
    const char digits[] = {static_cast<char>(bytes.r), static_cast<char>(bytes.g), static_cast<char>(bytes.b)};
    return "#" + platform::ToHex({digits, sizeof(digits)}, platform::HexCase::Upper);
}

// The key is the text as given, so the spellings with and without a hash have an entry each. Text
// that can't be parsed is kept as a default Color, and so is not parsed again either.
Color ColorUtils::ColorFromHex(const std::string& hexColor) {
    const auto known = CachedHexColorMap.find(hexColor);
    if (known != CachedHexColorMap.end()) return known->second;
    const Color color = platform::ParseHtmlColor(WithHash(hexColor)).value_or(Color{});
    CachedHexColorMap.emplace(hexColor, color);
    return color;
}

// Returns only what is inside the first complete tag, without the text around it:
// a<color=#FF0000>b</color>c gives b, and htmlColor becomes FF0000. Without such a tag the whole
// source comes back and htmlColor is empty.
std::string ColorUtils::TrimColor(std::string_view source, std::optional<std::string>& htmlColor) {
    constexpr std::string_view opening = "<color=", closing = "</color>";
    htmlColor.reset();
    for (std::size_t at = 0; (at = source.find(opening, at)) != source.npos;) {
        // A tag stands in one line. Where the first one of a line has no end, no other one there has.
        const std::string_view line = source.substr(at, source.find('\n', at) - at);
        const std::size_t colorEnd = line.find('>', opening.size());
        const std::size_t end = colorEnd == line.npos ? line.npos : line.find(closing, colorEnd + 1);
        if (end == line.npos) {
            // Goes on at the line break, so the search continues with the next line and always
            // moves forward.
            at += line.size();
            continue;
        }
        std::string_view color = line.substr(opening.size(), colorEnd - opening.size());
        // For a color that is empty or all hashes the search finds nothing, and the limit by size
        // then leaves an empty text instead of cutting too far.
        color.remove_prefix(std::min(color.find_first_not_of('#'), color.size()));
        htmlColor = color;
        return std::string(line.substr(colorEnd + 1, end - colorEnd - 1));
    }
    return std::string(source);
}

// An empty color or a false flag gives the text back without a tag. The hash may be missing from
// the color, as WithHash adds it.
std::string ColorUtils::WrapColor(std::string_view source, std::string_view color, bool confirmUseClr) {
    return confirmUseClr && !color.empty() ? Tagged(source, WithHash(color)) : std::string(source);
}

std::string ColorUtils::SetColor(std::string_view source, Color color, bool confirmUseClr) {
    return confirmUseClr && !IsTransparentBlack(color) ? Tagged(source, ToTagHexColor(color)) : std::string(source);
}

std::string ColorUtils::SetColor(float source, std::string_view color) {
    // Whole numbers are written without decimals, so 3.0 becomes 3, while 2.5 takes the other way.
    // Infinity equals its own truncated value, so it has to be ruled out first.
    const bool isWhole = std::isfinite(source) && source == std::trunc(source);
    return WrapColor(isWhole ? platform::FormatNumber(source, "0") : platform::NumberText(source), color, true);
}

std::string ColorUtils::SetColor(std::int64_t source, Color color) { return SetColor(std::to_string(source), color, true); }

std::string ColorUtils::SetColor(float source, Color color, std::string_view format) {
    return SetColor(platform::FormatNumber(source, format), color, true);
}

std::string ColorUtils::SetColor(std::string_view source, CampDiplomacy diplomacy) {
    // An unknown relation gets the color of a rival here, whereas GetDiplomacyClr throws.
    return SetColor(source, Or(relation.Find(diplomacy), Diplomacy_Rivalry), true);
}

Color ColorUtils::GetDiplomacyClr(CampDiplomacy diplomacy, bool squadSameWithMe) {
    // Has to come before the table, which would give the squad its own color.
    if (diplomacy == CampDiplomacy::Squad && squadSameWithMe) return Diplomacy_Self;
    if (const Color* const found = relation.Find(diplomacy)) return *found;
    throw platform::ArgumentError(platform::Format("外交关系 {0} 不存在", {static_cast<std::int32_t>(diplomacy)}));
}

Color ColorUtils::GetTerritoryBoundaryClr(CampDiplomacy diplomacy) { return Or(territory.Find(diplomacy), opaqueBlack); }

Color ColorUtils::GetSelectedCircleColor(CampDiplomacy diplomacy) { return Or(selectedCircle.Find(diplomacy), opaqueBlack); }

Color ColorUtils::GetFacilityColor(CampDiplomacy diplomacy, bool selected) {
    return Or((selected ? selectedFacility : facility).Find(diplomacy), opaqueBlack);
}

Color ColorUtils::GetTroopColor(CampDiplomacy diplomacy, bool selected) {
    // Selected troops have finished colors; the others are parsed from text on first use.
    if (selected) return Or(selectedTroop.Find(diplomacy), opaqueBlack);
    const std::string_view* const text = troop.Find(diplomacy);
    return text ? ColorFromHex(std::string(*text)) : opaqueBlack;
}

Color ColorUtils::GetMyInfantrySelectedColor(std::int32_t typeId) {
    switch (typeId) {
        case 1101: return MyInfantryGermanySelected;
        case 2101: return MyInfantryAmericaSelected;
        case 3101: return MyInfantryRussiaSelected;
        // Other types get the color of a selected troop of one's own.
        default: return GetTroopColor(CampDiplomacy::Self, true);
    }
}

Color ColorUtils::GetRegionStrategyColor(std::int32_t strategyId) {
    switch (strategyId) {
        case 401: return RegionStrategyColor_401;
        case 402: return RegionStrategyColor_402;
        case 403: return RegionStrategyColor_403;
        case 404: return RegionStrategyColor_404;
        case 407: return RegionStrategyColor_407;
        case 408: return RegionStrategyColor_408;
        // Ids without a case, such as 405, end here as well.
        default: return opaqueBlack;
    }
}

platform::Color32 ColorUtils::GetQualityColor32(std::int32_t quality, bool light) {
    static constexpr std::array onLight{Quality_1L, Quality_2L, Quality_3L, Quality_4L, Quality_5L, Quality_6L};
    static constexpr std::array onDark{Quality_1D, Quality_2D, Quality_3D, Quality_4D, Quality_5D, Quality_6D};
    // Qualities 1 to 6 are places 0 to 5. Anything else takes the first place, so 0 and 9 look
    // like quality 1 and nothing is read outside the arrays.
    const std::size_t place = quality >= 1 && quality <= 6 ? static_cast<std::size_t>(quality - 1) : 0;
    return platform::ToColor32((light ? onLight : onDark)[place]);
}

std::string ColorUtils::SetQualityLightColor(std::string_view label, std::int32_t quality) {
    return SetColor(label, platform::ToColor(GetQualityColor32(quality, true)), true);
}

std::string ColorUtils::SetQualityDarkColor(std::string_view label, std::int32_t quality) {
    return SetColor(label, platform::ToColor(GetQualityColor32(quality, false)), true);
}

std::string ColorUtils::SetQualityClrWithLightColourBg(std::string_view str, std::int32_t quality) {
    // The range is tested here because GetQualityColor32 would show an unknown quality as 1, while
    // this method gives it the color of one's own side.
    return quality >= 1 && quality <= 6 ? SetQualityLightColor(str, quality) : SetColor(str, Diplomacy_Self, true);
}

}  // namespace Dorrik
