// The game's colours, by name.
#pragma once

#include <cstdint>

#include "platform/basics/color_bytes.hpp"

namespace Dorrik {

// A colour as it is written: 0xRRGGBBAA.
consteval platform::Color Rgba(std::uint32_t digits) {
    // The cast keeps the lowest eight bits of what was shifted down. For 0xF6CF1AFF, byte(16)
    // shifts to 0xF6CF and keeps 0xCF, which is 207.
    const auto byte = [digits](int shift) { return static_cast<std::uint8_t>(digits >> shift); };
    // All eight digits are needed. With the opacity left out, 0xF6CF1A would be read as
    // 0x00F6CF1A: red 0, green 246, blue 207 and an opacity of 26 out of 255.
    return platform::ToColor({byte(24), byte(16), byte(8), byte(0)});
}

// ColorUtils derives from this, so its methods and its users reach the colours without naming
// Palette. A name declared there as well hides the one from here: a colour called Troop_Self would
// be covered by the text of that name. A changed value reaches a source only when that is compiled
// again.
struct Palette {
    // The marks of squads: front and background.
    static constexpr platform::Color SquadF_1 = Rgba(0xFFFFFFFF);
    // The fronts run from 1 to 18, as the backgrounds do, so a number that fits one set fits the
    // other. All 36 end in FF and are opaque.
    static constexpr platform::Color SquadF_2 = Rgba(0xF6CF1AFF);
    static constexpr platform::Color SquadF_3 = Rgba(0xFFF395FF);
    static constexpr platform::Color SquadF_4 = Rgba(0x8CD651FF);
    static constexpr platform::Color SquadF_5 = Rgba(0x5CDFB8FF);
    static constexpr platform::Color SquadF_6 = Rgba(0x4FE9E7FF);
    static constexpr platform::Color SquadF_7 = Rgba(0x19CDF3FF);
    static constexpr platform::Color SquadF_8 = Rgba(0x3390E7FF);
    static constexpr platform::Color SquadF_9 = Rgba(0x6078F6FF);
    static constexpr platform::Color SquadF_10 = Rgba(0xA1A8AFFF);
    static constexpr platform::Color SquadF_11 = Rgba(0xB0934BFF);
    static constexpr platform::Color SquadF_12 = Rgba(0x69C25EFF);
    static constexpr platform::Color SquadF_13 = Rgba(0xDACD77FF);
    static constexpr platform::Color SquadF_14 = Rgba(0xE8BB8FFF);
    static constexpr platform::Color SquadF_15 = Rgba(0xF88FA8FF);
    static constexpr platform::Color SquadF_16 = Rgba(0xEFA3D1FF);
    static constexpr platform::Color SquadF_17 = Rgba(0xDD7FF8FF);
    // The last four digits are two pairs: blue at full, then the opacity.
    static constexpr platform::Color SquadF_18 = Rgba(0xA66BFFFF);
    static constexpr platform::Color SquadB_1 = Rgba(0x631C18FF);
    static constexpr platform::Color SquadB_2 = Rgba(0x0C3B4DFF);
    static constexpr platform::Color SquadB_3 = Rgba(0x3F3A70FF);
    static constexpr platform::Color SquadB_4 = Rgba(0x6C2E55FF);
    static constexpr platform::Color SquadB_5 = Rgba(0x60361DFF);
    static constexpr platform::Color SquadB_6 = Rgba(0x60481CFF);
    static constexpr platform::Color SquadB_7 = Rgba(0x4A481FFF);
    static constexpr platform::Color SquadB_8 = Rgba(0x4E4E4EFF);
    // The same white as SquadF_1, so that front on this background can't be seen.
    static constexpr platform::Color SquadB_9 = Rgba(0xFFFFFFFF);
    static constexpr platform::Color SquadB_10 = Rgba(0x32581DFF);
    static constexpr platform::Color SquadB_11 = Rgba(0x1B2C3EFF);
    static constexpr platform::Color SquadB_12 = Rgba(0x302341FF);
    static constexpr platform::Color SquadB_13 = Rgba(0x502751FF);
    static constexpr platform::Color SquadB_14 = Rgba(0x601735FF);
    static constexpr platform::Color SquadB_15 = Rgba(0x402C2BFF);
    static constexpr platform::Color SquadB_16 = Rgba(0x144A26FF);
    // Opaque black, not all zero. WrapColor takes transparent black for no colour and leaves the
    // text as it is, so the FF at the end matters.
    static constexpr platform::Color SquadB_17 = Rgba(0x000000FF);
    static constexpr platform::Color SquadB_18 = Rgba(0xBEB550FF);

    // Qualities, on a light and on a dark background.
    static constexpr platform::Color Quality_1L = Rgba(0x9CA5A0FF);
    // A colour with L has more red, green and blue than the one with D of the same number. For
    // quality 2 that is 115, 153 and 98 against 62, 101 and 52.
    static constexpr platform::Color Quality_2L = Rgba(0x739962FF);
    static constexpr platform::Color Quality_3L = Rgba(0x6695B8FF);
    static constexpr platform::Color Quality_4L = Rgba(0xAB82C7FF);
    static constexpr platform::Color Quality_5L = Rgba(0xE8B855FF);
    static constexpr platform::Color Quality_6L = Rgba(0xED6F53FF);
    static constexpr platform::Color Quality_1D = Rgba(0x656565FF);
    static constexpr platform::Color Quality_2D = Rgba(0x3E6534FF);
    static constexpr platform::Color Quality_3D = Rgba(0x2B53ADFF);
    static constexpr platform::Color Quality_4D = Rgba(0x7F29B1FF);
    static constexpr platform::Color Quality_5D = Rgba(0xA66C08FF);
    static constexpr platform::Color Quality_6D = Rgba(0xAE2626FF);

    // By relation to the player.
    static constexpr platform::Color Diplomacy_Self = Rgba(0x74BCFFFF);
    static constexpr platform::Color Diplomacy_Squad = Rgba(0x547E84FF);
    // Camp_Squad and Camp_Allied hold this value too, each written out on its own, so a change
    // here doesn't carry over to them.
    static constexpr platform::Color Diplomacy_Allied = Rgba(0x57C05AFF);
    static constexpr platform::Color Diplomacy_Neutral = Rgba(0xDFC354FF);
    // CusRedClr uses this one and CusBlueClr uses Diplomacy_Self, so a change to either also
    // changes the texts coloured through them.
    static constexpr platform::Color Diplomacy_Rivalry = Rgba(0xFD5D43FF);
    static constexpr platform::Color Diplomacy_Self_Selected = Rgba(0x015A9DFF);
    // The same value as Diplomacy_Squad, so this pair doesn't show a selection. The other four
    // relations have less red and less green when selected.
    static constexpr platform::Color Diplomacy_Squad_Selected = Rgba(0x547E84FF);
    static constexpr platform::Color Diplomacy_Allied_Selected = Rgba(0x328514FF);
    static constexpr platform::Color Diplomacy_Neutral_Selected = Rgba(0xBCA858FF);
    static constexpr platform::Color Diplomacy_Rivalry_Selected = Rgba(0xCC5252FF);
    // The five territory colours end in B4, an opacity of 180 out of 255 or about 0.71. A colour
    // tag has no opacity, so in a text this one would be a solid #0B48DD.
    static constexpr platform::Color Territory_Self = Rgba(0x0B48DDB4);
    static constexpr platform::Color Territory_Squad = Rgba(0x10ADE7B4);
    static constexpr platform::Color Territory_Allied = Rgba(0x15E000B4);
    static constexpr platform::Color Territory_Neutral = Rgba(0xD6B200B4);
    static constexpr platform::Color Territory_Rivalry = Rgba(0xC80000B4);
    static constexpr platform::Color Troop_SelectedCircle_Self = Rgba(0x9ECBFFFF);
    // Facility3DIconHighlight_Self has the same value, so this colour stands for the squad here
    // and for the player there.
    static constexpr platform::Color Troop_SelectedCircle_Squad = Rgba(0xB1E3F8FF);
    static constexpr platform::Color Troop_SelectedCircle_Allied = Rgba(0x55C566FF);
    static constexpr platform::Color Troop_SelectedCircle_Neutral = Rgba(0xF4F4AAFF);
    static constexpr platform::Color Troop_SelectedCircle_Rivalry = Rgba(0xF4AAAAFF);
    static constexpr platform::Color Facility_Self = Rgba(0x79AAFFFF);
    static constexpr platform::Color Facility_Squad = Rgba(0x01E0E1FF);
    static constexpr platform::Color Facility_Allied = Rgba(0x47FF5DFF);
    static constexpr platform::Color Facility_Neutral = Rgba(0xFFAF00FF);
    static constexpr platform::Color Facility_Rivalry = Rgba(0xFF7070FF);
    static constexpr platform::Color Facility_Self_Selected = Rgba(0x58D7FFFF);
    static constexpr platform::Color Facility_Squad_Selected = Rgba(0x52E7E7FF);
    // The leading 00 is red, not opacity: green, blue and opacity are full. Selection thus turns
    // the green of Facility_Allied into cyan.
    static constexpr platform::Color Facility_Allied_Selected = Rgba(0x00FFFFFF);
    // Only green differs from Facility_Neutral, 175 there and 255 here, which turns orange into
    // yellow.
    static constexpr platform::Color Facility_Neutral_Selected = Rgba(0xFFFF00FF);
    static constexpr platform::Color Facility_Rivalry_Selected = Rgba(0xE57A7AFF);
    static constexpr platform::Color Facility3DIconHighlight_Self = Rgba(0xB1E3F8FF);
    static constexpr platform::Color Facility3DIconHighlight_Squad = Rgba(0xC2ECF3FF);
    static constexpr platform::Color Facility3DIconHighlight_Allied = Rgba(0xCAFFC9FF);
    static constexpr platform::Color Facility3DIconHighlight_Neutral = Rgba(0xFFEDB6FF);
    static constexpr platform::Color Facility3DIconHighlight_Rivalry = Rgba(0xFFB2A8FF);
    static constexpr platform::Color Camp_Self = Rgba(0x93BBF8FF);
    // Squad and allied share one green here, so the colour of a camp doesn't tell them apart; the
    // Facility and Territory sets do.
    static constexpr platform::Color Camp_Squad = Rgba(0x57C05AFF);
    static constexpr platform::Color Camp_Allied = Rgba(0x57C05AFF);
    static constexpr platform::Color Camp_Neutral = Rgba(0xE2B255FF);
    static constexpr platform::Color Camp_Rivalry = Rgba(0xFF6861FF);

    // Single uses.
    static constexpr platform::Color Positive_1 = Rgba(0xFFBC3AFF);
    static constexpr platform::Color Warning = Rgba(0xF15339FF);
    // The same value as Warning, but a constant of its own: to keep the two alike, both must be
    // changed.
    static constexpr platform::Color St_Demolishing = Rgba(0xF15339FF);
    static constexpr platform::Color St_Occupation = Rgba(0xEF8151FF);
    static constexpr platform::Color St_Battle = Rgba(0xEF6751FF);
    static constexpr platform::Color Online = Rgba(0x36BE30FF);
    static constexpr platform::Color Yellow_Num = Rgba(0xE5CA7DFF);
    static constexpr platform::Color ActivityTime = Rgba(0x88E9AAFF);
    static constexpr platform::Color St_Construction = Rgba(0xCCAC51FF);
    // White with an opacity of 217 out of 255, about 0.85. In a colour tag it would lose that and
    // be plain white.
    static constexpr platform::Color Transparent_Num = Rgba(0xFFFFFFD9);
    static constexpr platform::Color Attention = Rgba(0xE2C47BFF);
    // The two gradient pairs run opposite ways: LevUp is lighter than LevDown, but TitleUp is
    // darker than TitleDown.
    static constexpr platform::Color Gradient_LevUp = Rgba(0xF8F8F8FF);
    static constexpr platform::Color Gradient_TitleDown = Rgba(0xEFF2F5FF);
    static constexpr platform::Color Gradient_TitleUp = Rgba(0xD8DDE5FF);
    static constexpr platform::Color Positive_2 = Rgba(0x5BB663FF);
    static constexpr platform::Color St_March = Rgba(0x728FC2FF);
    static constexpr platform::Color St_Garrison = Rgba(0xB89C61FF);
    static constexpr platform::Color Btn_Y = Rgba(0x4A3411FF);
    static constexpr platform::Color Btn_R = Rgba(0x4A2211FF);
    static constexpr platform::Color St_Loading = Rgba(0x6899B3FF);
    static constexpr platform::Color St_Patrol = Rgba(0x817CB2FF);
    static constexpr platform::Color Btn_B2 = Rgba(0xABB2BEFF);
    static constexpr platform::Color St_Repairing = Rgba(0x72A677FF);
    static constexpr platform::Color Gradient_LevDown = Rgba(0x95A4B0FF);
    static constexpr platform::Color Gray_MainText = Rgba(0x9D9D9DFF);
    // One step darker than Gray_MainText, 156 against 157 in each channel, which the eye can
    // hardly tell apart.
    static constexpr platform::Color Offline = Rgba(0x9C9C9CFF);
    static constexpr platform::Color Negative_1 = Rgba(0x949494FF);
    static constexpr platform::Color Btn_B = Rgba(0x30373DFF);
    static constexpr platform::Color Btn_G = Rgba(0x3A3A3AFF);
    static constexpr platform::Color customGreen = Rgba(0x3BC93AFF);
    static constexpr platform::Color customYellow = Rgba(0xF4CD42FF);
    static constexpr platform::Color Troop_Ruined = Rgba(0x151515FF);
    static constexpr platform::Color Diplomacy_Squad_Special = Rgba(0xACE7E1FF);
    // There is a colour for 401 to 404, 407 and 408, but none for 405 and 406. All six have the
    // opacity B4, as the territories do.
    static constexpr platform::Color RegionStrategyColor_401 = Rgba(0xF0F014B4);
    static constexpr platform::Color RegionStrategyColor_402 = Rgba(0xFF1814B4);
    static constexpr platform::Color RegionStrategyColor_403 = Rgba(0xFFC814B4);
    static constexpr platform::Color RegionStrategyColor_404 = Rgba(0xFF9664B4);
    static constexpr platform::Color RegionStrategyColor_407 = Rgba(0xB43C0AB4);
    static constexpr platform::Color RegionStrategyColor_408 = Rgba(0xFA820AB4);
    // In all three of these, blue and opacity are full and only red and green set them apart: 115
    // and 95 here, 35 and 161 in the next.
    static constexpr platform::Color MyInfantryGermanySelected = Rgba(0x735FFFFF);
    static constexpr platform::Color MyInfantryAmericaSelected = Rgba(0x23A1FFFF);
    static constexpr platform::Color MyInfantryRussiaSelected = Rgba(0x6CC0FFFF);
    static constexpr platform::Color MiniGame_WarningTipColor = Rgba(0xE47802FF);
    static constexpr platform::Color MiniGame_PositiveTipColor = Rgba(0x2EB614FF);
    static constexpr platform::Color MiniGame_RedTipColor = Rgba(0xD83C32FF);

    // Named after themselves.
    static constexpr platform::Color _FFBC3AFF = Rgba(0xFFBC3AFF);
    // The name repeats the eight digits, so a new value would make the name untrue; another colour
    // needs a constant of its own. The underscore is needed where the digits begin with a number,
    // as in _5DD15FFF, because no C++ name can begin that way.
    static constexpr platform::Color _FFA54DFF = Rgba(0xFFA54DFF);
    static constexpr platform::Color _FF8164FF = Rgba(0xFF8164FF);
    static constexpr platform::Color _F0B35BFF = Rgba(0xF0B35BFF);
    static constexpr platform::Color _E4B45AFF = Rgba(0xE4B45AFF);
    static constexpr platform::Color _E29A6BFF = Rgba(0xE29A6BFF);
    static constexpr platform::Color _F8E6ABFF = Rgba(0xF8E6ABFF);
    static constexpr platform::Color _F6E3AEFF = Rgba(0xF6E3AEFF);
    // Some values also stand above under another name: this one is Yellow_Num, _5BB663FF is
    // Positive_2, _ABB2BEFF is Btn_B2, _72A677FF is St_Repairing and _30373DFF is Btn_B. Neither
    // of a pair follows a change to the other.
    static constexpr platform::Color _E5CA7DFF = Rgba(0xE5CA7DFF);
    static constexpr platform::Color _FFFFFFFF = Rgba(0xFFFFFFFF);
    static constexpr platform::Color _FFFFFFD9 = Rgba(0xFFFFFFD9);
    // The three whites differ in opacity alone: 255, 217 and here 191 out of 255, about 0.75.
    static constexpr platform::Color _FFFFFFBF = Rgba(0xFFFFFFBF);
    // Read in pairs this is 5D D1 5F FF, so blue is 5F and the opacity FF. Runs of F are easily
    // miscounted, as in _DFDFDFFF.
    static constexpr platform::Color _5DD15FFF = Rgba(0x5DD15FFF);
    static constexpr platform::Color _EDDBA8FF = Rgba(0xEDDBA8FF);
    static constexpr platform::Color _4EAD38FF = Rgba(0x4EAD38FF);
    static constexpr platform::Color _E4C099FF = Rgba(0xE4C099FF);
    static constexpr platform::Color _E9CFCEFF = Rgba(0xE9CFCEFF);
    static constexpr platform::Color _CEB274FF = Rgba(0xCEB274FF);
    static constexpr platform::Color _E6E6E6FF = Rgba(0xE6E6E6FF);
    static constexpr platform::Color _E2E2E3FF = Rgba(0xE2E2E3FF);
    static constexpr platform::Color _DEDFE2FF = Rgba(0xDEDFE2FF);
    static constexpr platform::Color _E0E1E2FF = Rgba(0xE0E1E2FF);
    static constexpr platform::Color _E0E1D9FF = Rgba(0xE0E1D9FF);
    static constexpr platform::Color _E1E1E1FF = Rgba(0xE1E1E1FF);
    static constexpr platform::Color _D5DADFFF = Rgba(0xD5DADFFF);
    static constexpr platform::Color _DFDFDFFF = Rgba(0xDFDFDFFF);
    static constexpr platform::Color _5BB663FF = Rgba(0x5BB663FF);
    static constexpr platform::Color _DEDEDEFF = Rgba(0xDEDEDEFF);
    static constexpr platform::Color _D3D6DDFF = Rgba(0xD3D6DDFF);
    static constexpr platform::Color _D9D9D9FF = Rgba(0xD9D9D9FF);
    static constexpr platform::Color _B4C0D4FF = Rgba(0xB4C0D4FF);
    static constexpr platform::Color _D3D6D7FF = Rgba(0xD3D6D7FF);
    static constexpr platform::Color _D3D4D6FF = Rgba(0xD3D4D6FF);
    static constexpr platform::Color _C7CCD4FF = Rgba(0xC7CCD4FF);
    static constexpr platform::Color _B8C7D1FF = Rgba(0xB8C7D1FF);
    static constexpr platform::Color _C1CAD0FF = Rgba(0xC1CAD0FF);
    static constexpr platform::Color _C4C598FF = Rgba(0xC4C598FF);
    static constexpr platform::Color _CCCCCCFF = Rgba(0xCCCCCCFF);
    static constexpr platform::Color _B2BAC6FF = Rgba(0xB2BAC6FF);
    static constexpr platform::Color _B0B7C2FF = Rgba(0xB0B7C2FF);
    static constexpr platform::Color _C1C1C1FF = Rgba(0xC1C1C1FF);
    static constexpr platform::Color _ABB2BEFF = Rgba(0xABB2BEFF);
    static constexpr platform::Color _A9B3BDFF = Rgba(0xA9B3BDFF);
    static constexpr platform::Color _AAB5B9FF = Rgba(0xAAB5B9FF);
    static constexpr platform::Color _72A677FF = Rgba(0x72A677FF);
    static constexpr platform::Color _9FABB5FF = Rgba(0x9FABB5FF);
    static constexpr platform::Color _B5B5B5FF = Rgba(0xB5B5B5FF);
    static constexpr platform::Color _B3B3B3FF = Rgba(0xB3B3B3FF);
    static constexpr platform::Color _B2B2B2FF = Rgba(0xB2B2B2FF);
    static constexpr platform::Color _92999FFF = Rgba(0x92999FFF);
    static constexpr platform::Color _9F9F9FFF = Rgba(0x9F9F9FFF);
    static constexpr platform::Color _8D9196FF = Rgba(0x8D9196FF);
    static constexpr platform::Color _5F4B35FF = Rgba(0x5F4B35FF);
    static constexpr platform::Color _898A8BFF = Rgba(0x898A8BFF);
    // One dark blue at three opacities: 0x80 is 128 out of 255 or about 0.50, 0x59 is 89 or 0.35,
    // and 0x40 is 64 or 0.25.
    static constexpr platform::Color _0D111B80 = Rgba(0x0D111B80);
    static constexpr platform::Color _0D111B59 = Rgba(0x0D111B59);
    static constexpr platform::Color _0D111B40 = Rgba(0x0D111B40);
    // An opacity of 115 out of 255, about 0.45. The colours after this one are opaque again.
    static constexpr platform::Color _303A4573 = Rgba(0x303A4573);
    static constexpr platform::Color _30333EFF = Rgba(0x30333EFF);
    static constexpr platform::Color _30373DFF = Rgba(0x30373DFF);
    static constexpr platform::Color _34373FFF = Rgba(0x34373FFF);
    static constexpr platform::Color _24272EFF = Rgba(0x24272EFF);
    static constexpr platform::Color _2B2B2BFF = Rgba(0x2B2B2BFF);
};

}  // namespace Dorrik
