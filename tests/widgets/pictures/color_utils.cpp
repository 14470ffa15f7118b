/*
 * Checks how ColorUtils puts colour tags around texts and numbers, takes them off again, reads hex
 * colours and chooses palette colours by relation or quality. The expectations are written as
 * literal tags or bytes, which fixes both the values and their notation. The hex cache is static
 * and outlives a test, so the test that counts its entries clears it first.
 */
#include "widgets/pictures/color_utils.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"

using namespace Dorrik;
using platform::Color;
using platform::Color32;

namespace {

// The half alpha of red shows that tags leave alpha out: it still gives #FF0000.
constexpr Color red{1, 0, 0, 0.5f}, none{};
// A number outside the named relations, to reach the fallbacks.
constexpr auto noRelation = static_cast<CampDiplomacy>(5);

}  // namespace

TEST(ColorUtilsTest, ThePaletteIsInBytes) {
    EXPECT_EQ(platform::ToColor32(ColorUtils::Territory_Self), (Color32{0x0B, 0x48, 0xDD, 0xB4}));
    // The last two hex digits in the name are alpha: 0x80 is 128 of 255.
    EXPECT_EQ(ColorUtils::_0D111B80.a, 128 / 255.f);
}

TEST(ColorUtilsTest, TextsGetATag) {
    // A hex text may come with or without its #, and the tag has exactly one. Letters keep the
    // case they were given, while a Color is written in capitals.
    EXPECT_EQ(ColorUtils::SetColor("x", "ff0000", true), "<color=#ff0000>x</color>");
    EXPECT_EQ(ColorUtils::SetColor("x", "#ff0000", true), "<color=#ff0000>x</color>");
    EXPECT_EQ(ColorUtils::SetColor("x", "ff0000", false), "x");
    EXPECT_EQ(ColorUtils::SetColor("x", "", true), "x");
    EXPECT_EQ(ColorUtils::SetColor("x", red, true), "<color=#FF0000>x</color>");
    EXPECT_EQ(ColorUtils::SetColor("x", red, false), "x");
    EXPECT_EQ(ColorUtils::SetColor("x", none, true), "x");
    EXPECT_EQ(ColorUtils::SetColor("x", CampDiplomacy::Allied), "<color=#57C05A>x</color>");
    // Unlike GetDiplomacyClr, which throws for this value, tagging a text falls back to a colour.
    EXPECT_EQ(ColorUtils::SetColor("x", noRelation), "<color=#FD5D43>x</color>");
    EXPECT_EQ(ColorUtils::CussYellowHeightClr("x"), "<color=#D1A55C>x</color>");
}

TEST(ColorUtilsTest, NumbersGetATag) {
    EXPECT_EQ(ColorUtils::SetColor(12, red), "<color=#FF0000>12</color>");
    EXPECT_EQ(ColorUtils::SetColor(12, none), "12");
    // Too large for 32 bits, so the 64-bit value must not be narrowed on the way.
    EXPECT_EQ(ColorUtils::SetColor(std::int64_t{-9000000000}, none), "-9000000000");
    EXPECT_EQ(ColorUtils::SetColor(1.5f, "ff0000"), "<color=#ff0000>1.5</color>");
    EXPECT_EQ(ColorUtils::SetColor(12, ""), "12");
    // With a colour given as text the number passes through a float. That holds 24 bits, so
    // 16777217, which is 2^24 + 1, becomes 16777216.
    EXPECT_EQ(ColorUtils::SetColor(16777217, "f00"), "<color=#f00>16777216</color>");
    // Eight digits are still written out in full, not shortened or given an exponent.
    EXPECT_EQ(ColorUtils::SetColor(-12345678, ""), "-12345678");
    // 1.25 is exact in binary, so this is a true tie, and it's rounded away from zero.
    EXPECT_EQ(ColorUtils::SetColor(1.25f, red, "F1"), "<color=#FF0000>1.3</color>");
    EXPECT_EQ(ColorUtils::SetColor(0.5f, none, "0.00"), "0.50");
}

TEST(ColorUtilsTest, TagsAreTakenOff) {
    // TrimColor gives what is inside the first complete tag and drops the text around it. The
    // inside ends at the first closing tag and can't contain a line break; an opening tag that
    // fails on this is passed over and the next one tried. Without a match the source comes back
    // unchanged and the colour is nullopt, which differs from the empty colour of "<color=#>".
    const struct {
        const char *Source, *Text;
        std::optional<std::string> Color;
    } cases[] = {
        {"a<color=#FF0000>b</color>c", "b", "FF0000"},
        {"<color=##red></color>", "", "red"},
        {"<color=#>b</color>", "b", ""},
        {"no tag", "no tag", std::nullopt},
        {"<color=red>a\nb</color>", "<color=red>a\nb</color>", std::nullopt},
        {"<color=red>a\n<color=blue>b</color>", "b", "blue"},
        {"<color=red>a<color=blue>b</color>", "a<color=blue>b", "red"},
        {"<color=red</color>", "<color=red</color>", std::nullopt},
    };
    for (const auto& [source, text, color] : cases) {
        // Starts with a value to show that a text without a tag resets it.
        std::optional<std::string> found = "before";
        EXPECT_EQ(ColorUtils::TrimColor(source, found), text) << source;
        EXPECT_EQ(found, color) << source;
    }
}

TEST(ColorUtilsTest, HexTextsAreKeptAsTheyWereGiven) {
    ColorUtils::CachedHexColorMap.clear();
    EXPECT_EQ(ColorUtils::ColorFromHex("FF0000"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(ColorUtils::ColorFromHex("#FF0000"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(ColorUtils::ColorFromHex("nothing"), none);
    // The key is the text as given, so the same colour with and without # takes two entries. The
    // unreadable text is the third: failures are remembered too, and asking again adds nothing.
    EXPECT_EQ(ColorUtils::CachedHexColorMap.size(), 3u);
    EXPECT_EQ(ColorUtils::ColorFromHex("nothing"), none);
    EXPECT_EQ(ColorUtils::CachedHexColorMap.size(), 3u);
}

TEST(ColorUtilsTest, EachRelationHasItsColours) {
    constexpr Color black{0, 0, 0, 1};
    EXPECT_EQ(ColorUtils::GetDiplomacyClr(CampDiplomacy::Squad, true), ColorUtils::Diplomacy_Self);
    EXPECT_EQ(ColorUtils::GetDiplomacyClr(CampDiplomacy::Squad, false), ColorUtils::Diplomacy_Squad);
    EXPECT_EQ(ColorUtils::GetTerritoryBoundaryClr(CampDiplomacy::Neutral), ColorUtils::Territory_Neutral);
    EXPECT_EQ(ColorUtils::GetSelectedCircleColor(CampDiplomacy::Rivalry), ColorUtils::Troop_SelectedCircle_Rivalry);
    EXPECT_EQ(ColorUtils::GetFacilityColor(CampDiplomacy::Allied, false), ColorUtils::Facility_Allied);
    EXPECT_EQ(ColorUtils::GetFacilityColor(CampDiplomacy::Allied, true), ColorUtils::Facility_Allied_Selected);
    EXPECT_EQ(ColorUtils::ToTagHexColor(ColorUtils::GetTroopColor(CampDiplomacy::Self, false)), "#004B89");
    EXPECT_EQ(ColorUtils::GetMyInfantrySelectedColor(2101), ColorUtils::MyInfantryAmericaSelected);
    EXPECT_EQ(ColorUtils::ToTagHexColor(ColorUtils::GetMyInfantrySelectedColor(4101)), "#015A9D");
    // These lookups answer an unknown value with opaque black instead of an error.
    for (const Color color : {ColorUtils::GetTerritoryBoundaryClr(noRelation), ColorUtils::GetSelectedCircleColor(noRelation),
                              ColorUtils::GetFacilityColor(noRelation, true), ColorUtils::GetTroopColor(noRelation, false),
                              ColorUtils::GetTroopColor(noRelation, true), ColorUtils::GetRegionStrategyColor(405)})
        EXPECT_EQ(color, black);
    // Caught by hand to compare the message, which has to contain the number of the relation.
    try {
        ColorUtils::GetDiplomacyClr(noRelation, true);
        FAIL();
    } catch (const platform::Exception& error) { EXPECT_EQ(error.Message(), "外交关系 5 不存在"); }
}

TEST(ColorUtilsTest, QualitiesBeyondTheSixLookLikeTheFirst) {
    // Qualities go from 1 to 6; 0 and 7 test both sides of that range. The flag chooses between
    // the L and D colours.
    EXPECT_EQ(ColorUtils::GetQualityColor32(0, true), platform::ToColor32(ColorUtils::Quality_1L));
    EXPECT_EQ(ColorUtils::GetQualityColor32(7, false), platform::ToColor32(ColorUtils::Quality_1D));
    EXPECT_EQ(ColorUtils::GetQualityColor32(6, false), platform::ToColor32(ColorUtils::Quality_6D));
    EXPECT_EQ(ColorUtils::SetQualityDarkColor("x", 2), "<color=#3E6534>x</color>");
    EXPECT_EQ(ColorUtils::SetQualityClrWithLightColourBg("x", 6), "<color=#ED6F53>x</color>");
    EXPECT_EQ(ColorUtils::SetQualityClrWithLightColourBg("x", 7), "<color=#74BCFF>x</color>");
}
