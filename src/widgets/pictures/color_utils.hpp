// The right colour for a relation, a quality or a unit, and texts in colour.
//
// A text in colour stands in a tag that the text widgets understand: <color=#FF0000>text</color>. Opacity is no part of it.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "enums/CampDiplomacy.hpp"
#include "platform/basics/value.hpp"
#include "widgets/pictures/palette.hpp"

namespace Dorrik {

class ColorUtils : public Palette {
public:
    using Color = platform::Color;
    using Color32 = platform::Color32;

    static constexpr std::string_view TimeColorHex = "#fed267";
    static constexpr std::string_view BuffValueColorHex = "#FFBC3A";
    static constexpr std::string_view Troop_Self = "004B89";
    static constexpr std::string_view Troop_Squad = "486A6F";
    static constexpr std::string_view Troop_Allied = "0C7616";
    static constexpr std::string_view Troop_Neutral = "90702A";
    static constexpr std::string_view Troop_Rivalry = "631C1C";

    // What ColorFromHex has read, by the text as it was given.
    static inline platform::OrderedMap<std::string, Color> CachedHexColorMap;

    static std::string ToTagHexColor(Color color);  // "#FF0000"
    static bool Equal(Color32 c1, Color32 c2) { return c1 == c2; }
    // With or without "#" in front. All zero for what is no colour.
    static Color ColorFromHex(const std::string& hexColor);
    static Color AlphaColor(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

    // The text in the first colour tag, and that tag's colour without "#". Without a tag, the whole text and none.
    static std::string TrimColor(std::string_view source, std::optional<std::string>& htmlColor);

    // The source stays as it is without a colour (an empty text, or transparent black) and where confirmUseClr is false.
    static std::string WrapColor(std::string_view source, std::string_view color, bool confirmUseClr);
    static std::string SetColor(std::string_view source, std::string_view color, bool confirmUseClr) {
        return WrapColor(source, color, confirmUseClr);
    }
    static std::string SetColor(std::string_view source, Color color, bool confirmUseClr);
    static std::string SetColor(float source, std::string_view color);
    // As a float: beyond 16777216 the last digits are rounded.
    static std::string SetColor(std::int32_t source, std::string_view color) {
        return SetColor(static_cast<float>(source), color);
    }
    static std::string SetColor(std::int32_t source, Color color) { return SetColor(std::int64_t{source}, color); }
    static std::string SetColor(std::int64_t source, Color color);
    static std::string SetColor(float source, Color color, std::string_view format);
    static std::string SetColor(std::string_view source, CampDiplomacy diplomacy);

    static std::string CusGrClr(std::string_view source) { return SetColor(source, customGreen, true); }
    static std::string CusYelClr(std::string_view source) { return SetColor(source, customYellow, true); }
    static std::string CusRedClr(std::string_view source) { return SetColor(source, Diplomacy_Rivalry, true); }
    static std::string CusBlueClr(std::string_view source) { return SetColor(source, Diplomacy_Self, true); }
    static std::string CussYellowHeightClr(std::string_view source) { return SetColor(source, ColorFromHex("D1A55C"), true); }
    static std::string CussBrownHeightClr(std::string_view source) { return SetColor(source, ColorFromHex("7C4822"), true); }
    static std::string CusClrBrown01(std::string_view source) { return SetColor(source, ColorFromHex("3A2B16"), true); }

    // What is no relation is an ArgumentError here, and opaque black in the lookups below.
    static Color GetDiplomacyClr(CampDiplomacy diplomacy, bool squadSameWithMe);
    static std::string SetDiplomacyClr(std::string_view source, CampDiplomacy diplomacy, bool squadSameWithMe) {
        return SetColor(source, GetDiplomacyClr(diplomacy, squadSameWithMe), true);
    }
    static Color GetTerritoryBoundaryClr(CampDiplomacy diplomacy);
    static Color GetSelectedCircleColor(CampDiplomacy diplomacy);
    static Color GetFacilityColor(CampDiplomacy diplomacy, bool selected);
    static Color GetTroopColor(CampDiplomacy diplomacy, bool selected);
    static Color GetMyInfantrySelectedColor(std::int32_t typeId);
    static Color GetRegionStrategyColor(std::int32_t strategyId);

    // Qualities run from 1 to 6; any other looks like 1.
    static Color32 GetQualityColor32(std::int32_t quality, bool light);
    static std::string SetQualityLightColor(std::string_view label, std::int32_t quality);
    static std::string SetQualityDarkColor(std::string_view label, std::int32_t quality);
    // Any other quality looks like the player's own.
    static std::string SetQualityClrWithLightColourBg(std::string_view str, std::int32_t quality);
};

}  // namespace Dorrik
