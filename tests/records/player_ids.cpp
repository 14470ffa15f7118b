/*
 * Checks the conversions around player numbers: ids to short tags and back, the ranges of valid
 * and virtual players, and combined avatar numbers to their parts. Tags are made by Hashids with a
 * salt, so the known pairs guard against a change of salt, alphabet or minimum length, which would
 * break tags already handed out.
 */
#include "records/player_ids.hpp"

#include <gmock/gmock.h>

#include <limits>

#include "platform/basics/errors.hpp"

using namespace Dorrik;
using namespace testing;

TEST(TagUtils, TagsAreIdsBothWays) {
    // Made with another implementation of Hashids.
    const std::pair<std::int64_t, const char*> known[] = {
        {0, "6R1319QLNK"}, {1001, "MPQ5N1J3R6"}, {std::numeric_limits<std::int64_t>::max(), "X6R7RNXXY67KVWRE"}};
    for (const auto& [id, tag] : known) {
        EXPECT_EQ(TagUtils::Encode(id), tag);
        EXPECT_EQ(TagUtils::Decode(tag), id);
    }
    // Ids go 1, 10, 73, 514 and so on. The bound on id keeps id * 7 + 3 from overflowing.
    for (std::int64_t id = 1; id > 0 && id < std::numeric_limits<std::int64_t>::max() / 7; id = id * 7 + 3) {
        const std::string tag = TagUtils::Encode(id);
        EXPECT_THAT(tag, SizeIs(Ge(10u)));
        // The alphabet has no I, O or 0.
        EXPECT_EQ(tag.find_first_not_of("ABCDEFGHJKLMNPQRSTUVWXYZ123456789"), tag.npos) << tag;
        EXPECT_EQ(TagUtils::Decode(tag), id);
    }
    // A negative id has no tag and gives an empty text.
    EXPECT_EQ(TagUtils::Encode(-1), "");
}

TEST(TagUtils, OnlyTheExactTextIsATag) {
    // Most are small changes to MPQ5N1J3R6, the tag of 1001: cut short, extended, in the wrong
    // case, or with one character replaced. Each must be refused.
    for (const char* text :
         {"", "M", "MPQ5N1J3R", "MPQ5N1J3R6M", "mPQ5N1J3R6", "0PQ5N1J3R6", "MPQ5N1J3R7", "AAAAAAAAAAAAAAAAAAAAAAAAAAAAAA"}) {
        // The 5 shows that a failed IsTag resets the id to 0 and doesn't leave it alone.
        std::int64_t id = 5;
        EXPECT_FALSE(TagUtils::IsTag(text, id)) << text;
        EXPECT_EQ(id, 0);
        EXPECT_THROW(TagUtils::Decode(text), platform::FormatError) << text;
    }
}

TEST(TagUtils, AnotherSaltMakesOtherTags) {
    const Hashids other = TagUtils::EncoderWith("abcd");
    EXPECT_NE(other.Encode(1001), TagUtils::Encode(1001));
    EXPECT_EQ(other.Decode(other.Encode(1001)), 1001);
}

TEST(PlayerIdUtils, VirtualPlayersHaveIdsOfTheirOwn) {
    EXPECT_FALSE(PlayerIdUtils::IsVirtualPlayer(1000));
    EXPECT_TRUE(PlayerIdUtils::IsVirtualPlayer(1001));
    EXPECT_FALSE(PlayerIdUtils::IsVirtualPlayer(10000));
    EXPECT_FALSE(PlayerIdUtils::IsValidPlayerId(1000));
    EXPECT_TRUE(PlayerIdUtils::IsValidPlayerId(1001));
}

TEST(AvatarUtils, AvatarsComeApart) {
    std::int32_t box, avatar, flag, pattern;
    // The last four digits are the avatar and the rest is the box: 30010012 gives 12 and 3001. A
    // legion's number keeps two digits for the pattern, so 5207 gives 52 and 7.
    AvatarUtils::ParseUserAvatarId(30010012, avatar, box);
    AvatarUtils::ParseLegionAvatarId(5207, flag, pattern);
    EXPECT_THAT((std::array{box, avatar, flag, pattern}), ElementsAre(3001, 12, 52, 7));
    EXPECT_EQ(AvatarUtils::GetUserAvatarBoxEffectName(3001), "UIEffect_3001Ani");
    EXPECT_EQ(AvatarUtils::GetUserAvatarBoxEffectName(3004), "");
    EXPECT_EQ(AvatarUtils::GetLegionAvatarFlagEffectName(53), "UIEfx_LegionFlag3");
    EXPECT_EQ(AvatarUtils::GetLegionAvatarFlagEffectName(50), "");
}
