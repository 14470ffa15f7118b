/*
 * Checks the tables behind player portraits, chat emoji and squad pictures. Each test installs its
 * own rows and then reads them back through CfgProvider, while the parsing of emoji in texts and
 * the packing of squad avatar ids are static and need no tables. Random draws are tested either
 * with rows that leave one possible result or with enough draws to see the whole range. Installing
 * again replaces the earlier tables, so references taken before are not used afterwards.
 */
#include "config/progression/avatars.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

AvatarCfgDataItem Avatar(std::int32_t id, AvatarUnlockType condition, std::optional<ResAmount> price = {}) {
    AvatarCfgDataItem item;
    item.Id = id, item.CondId = condition, item.Price = std::move(price);
    item.Time.StartDateTime.DateTimeString = item.Time.EndDateTime.DateTimeString = "2024-05-01T10:00:00";
    return item;
}

ChatEmojiCfgItem Emoji(std::int32_t packageId, std::int32_t emojiId) {
    ChatEmojiCfgItem row;
    row.PackageId = packageId, row.EmojiId = emojiId;
    row.Time.StartDateTime.DateTimeString = row.Time.EndDateTime.DateTimeString = "2024-05-01T10:00:00";
    return row;
}

SquadAvatarCfgDataItem SquadItem(std::int32_t id, SquadAvatarObtainType obtainType = SquadAvatarObtainType::None) {
    SquadAvatarCfgDataItem item;
    item.Id = id, item.ObtainType = obtainType;
    return item;
}

}  // namespace

class AvatarsTest : public GameTest {};

// One avatar is free without a price (2003) and one costs diamonds with a price (2004), so each
// draw has a single outcome. 2001 is free but priced and 2002 lacks its price, so neither may be
// drawn. The result is the box id followed by the avatar id: 1001 and 2003 give "10012003".
TEST_F(AvatarsTest, OnlyWhatIsFreeOrHasAPriceInDiamondsIsDrawn) {
    const ResAmount price("diamond", 5);
    AvatarCfgItem row;
    row.AvatarList = {Avatar(2001, AvatarUnlockType::None, price), Avatar(2002, AvatarUnlockType::Diamond),
                      Avatar(2003, AvatarUnlockType::None), Avatar(2004, AvatarUnlockType::Diamond, price),
                      Avatar(2005, AvatarUnlockType::Season)};
    row.AvatarBoxList = {Avatar(1001, AvatarUnlockType::None), Avatar(1002, AvatarUnlockType::Diamond, price)};
    TestTables().With(&Tables::AvatarCfgData, row).Install();
    const AvatarCfgData& table = *CfgProvider::GetAvatarCfgData();
    EXPECT_EQ(table.GetRandomFreeAvatar(), "10012003");
    EXPECT_EQ(table.GetRandomDiamondAvatar(), "10022004");
    EXPECT_EQ(table.GetAvatarCfgDataItem(2005), &table.AvatarList[4]);
    // Boxes and avatars are looked up apart, so a box id finds no avatar.
    EXPECT_EQ(table.GetAvatarCfgDataItem(1001), nullptr);
    EXPECT_EQ(table.GetAvatarBoxCfgDataItem(1001), &table.AvatarBoxList[0]);

    TestTables().With(&Tables::AvatarCfgData, AvatarCfgItem()).Install();
    EXPECT_THROW(CfgProvider::GetAvatarCfgData()->GetRandomFreeAvatar(), platform::IndexOutOfRangeError);
}

TEST_F(AvatarsTest, FreePortraitsAreDrawn) {
    CharaImgCfgItem free, sold;
    free.Id = 7, free.Type = 1;
    sold.Id = 8, sold.Type = 2;
    TestTables().With(&Tables::CharaImgCfgData, sold, free).Install();
    // The sold portrait comes first in the table. If it could be drawn as often as the free one,
    // twenty draws would miss it about once in a million runs.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(CfgProvider::GetCharaImgCfgData()->GetRandomCharaImg(), 7);
}

TEST_F(AvatarsTest, EmojiComeInPackages) {
    // The rows of package 2 are not next to each other, so a lookup has to gather them from the
    // whole table.
    TestTables().With(&Tables::ChatEmojiCfgData, Emoji(2, 20), Emoji(1, 10), Emoji(2, 21), Emoji(3, 30)).Install();
    const ChatEmojiCfgData& table = *CfgProvider::GetChatEmojiCfgData();
    const auto& rows = table.DataList();
    EXPECT_THAT(table.GetChatEmojiLisByPackageId(2), ElementsAre(rows[0], rows[2]));
    // Despite the name this gives rows, the first of each package in table order, not ids.
    EXPECT_THAT(table.GetAllChatEmojiPackageIdList(), ElementsAre(rows[0], rows[1], rows[3]));
    EXPECT_EQ(table.GetFirstChatEmojiLisByPackageId(4), nullptr);
    EXPECT_TRUE(table.CheckEmojiValid(21));
    // 2 is a package id here and not an emoji id.
    EXPECT_FALSE(table.CheckEmojiValid(2));
}

TEST(ChatEmoji, AreFoundInTexts) {
    using Matches = std::vector<AniEmojiMatch>;
    // A match is a slash, exactly four digits and a capital AE; it keeps the position of the slash
    // and the digits. In the second text the first emoji takes seven characters, so the next
    // starts at 7. In "//1234AE" the failed start at 0 must not swallow the slash at 1. The short
    // texts end in the middle of the pattern.
    const std::pair<std::string_view, Matches> cases[]{
        {"hi /1234AE", {{3, "1234"}}},
        {"/1234AE/5678AE!", {{0, "1234"}, {7, "5678"}}},
        {"//1234AE", {{1, "1234"}}},
        {"/123AE", {}},
        {"/12345AE", {}},
        {"/1234ae", {}},
        {"1234AE", {}},
        {"/1234A", {}},
        {"/1234", {}},
        {"/", {}},
        {"", {}},
    };
    for (const auto& [text, matches] : cases) {
        EXPECT_EQ(ChatEmojiCfgData::MatchAniEmoji(text), matches) << text;
        EXPECT_EQ(ChatEmojiCfgData::HasAniEmoji(text), !matches.empty()) << text;
    }
}

TEST(SquadAvatars, AreOneNumber) {
    // Background 2, colour 3 and icon 5 pack as 2 * 10000 + 3 * 100 + 5 = 20305. Icon and colour
    // have two digits each, so 99 is still an icon alone.
    EXPECT_EQ(SquadAvatarCfgData::GetSquadAvatarId(5, 3, 2), 20305);
    std::int32_t icon, color, background;
    SquadAvatarCfgData::ParseSquadAvatarId(20305, icon, color, background);
    EXPECT_THAT((std::vector{icon, color, background}), ElementsAre(5, 3, 2));
    SquadAvatarCfgData::ParseSquadAvatarId(99, icon, color, background);
    EXPECT_THAT((std::vector{icon, color, background}), ElementsAre(99, 0, 0));
}

TEST_F(AvatarsTest, SquadsHavePicturesAndColours) {
    SquadAvatarCfgItem row;
    row.ForegroundList = {SquadItem(4), SquadItem(5, SquadAvatarObtainType::RepositoryProp), SquadItem(6)};
    row.BackgroundList = {SquadItem(7), SquadItem(8, SquadAvatarObtainType::RepositoryProp)};
    row.Color = {"FF0000", "none", "00F"};
    TestTables().With(&Tables::SquadAvatarCfgData, row).Install();
    const SquadAvatarCfgData& table = *CfgProvider::GetSquadAvatarCfgData();
    // The helper leaves ResId unset; it is filled in on loading from a prefix for the list and the
    // id.
    EXPECT_EQ(table.GetSquadAvatarForegroundCfgDataItem(4)->ResId, "XDTB_4");
    EXPECT_EQ(table.GetSquadAvatarBackgroundCfgDataItem(7)->ResId, "XDBJ_7");
    EXPECT_EQ(table.GetSquadAvatarBackgroundCfgDataItem(7)->GetForegroundResId(), "XDTB_7");
    EXPECT_EQ(table.FreeForegroundCount(), 2);
    EXPECT_EQ(table.FreeBackgroundCount(), 1);
    // An index outside the list moves to its nearest end: -1 gives the first colour and 3 the
    // last, whose short form "00F" means 0000FF. A text that is no colour, like "none", becomes
    // white.
    EXPECT_EQ(table.GetSquadPatternColor(-1), (platform::Color{1, 0, 0, 1}));
    EXPECT_EQ(table.GetSquadPatternColor(1), platform::Color::White());
    EXPECT_EQ(table.GetSquadPatternColor(3), (platform::Color{0, 0, 1, 1}));

    std::set<std::int32_t> drawn;
    for (int i = 0; i < 500; ++i) drawn.insert(table.RandomSquadAvatar());
    // Two backgrounds, three colours and two icons make twelve numbers. The parts count from one
    // and are not the row ids 4 to 8. With 500 draws, missing one of twelve equally likely numbers
    // is practically impossible.
    EXPECT_THAT(drawn, ElementsAre(10101, 10102, 10201, 10202, 10301, 10302, 20101, 20102, 20201, 20202, 20301, 20302));

    TestTables().With(&Tables::SquadAvatarCfgData, SquadAvatarCfgItem()).Install();
    EXPECT_THROW(CfgProvider::GetSquadAvatarCfgData()->RandomSquadAvatar(), platform::IndexOutOfRangeError);
    // An empty colour list has no nearest end, so even index 0 throws.
    EXPECT_THROW(CfgProvider::GetSquadAvatarCfgData()->GetSquadPatternColor(0), platform::IndexOutOfRangeError);
}

}  // namespace Dorrik
