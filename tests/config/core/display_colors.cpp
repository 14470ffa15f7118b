/*
 * Tests how a resource id leads to a display color, and the texts of two kinds of rows. SetUp
 * installs rows for just two types, with the colors 4 and 5, so a 1 can only be the fallback.
 * Messages written on the way are checked through TakeTexts.
 */
#include "config/core/display_colors.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class DisplayColorsTest : public GameTest {
protected:
    static ResTypeCfgItem Color(ResType type, std::int32_t color) {
        ResTypeCfgItem row;
        row.Id = type, row.DisplayColor = color;
        return row;
    }
    void SetUp() override {
        TestTables().With(&Tables::ResTypeCfgData, Color(ResType::money, 4), Color(ResType::JSK_600, 5)).Install();
    }
};

TEST_F(DisplayColorsTest, AResourceIdHasTheColorOfItsType) {
    const ResTypeCfgData& colors = *CfgProvider::GetResTypeCfgData();
    // A number behind the type doesn't matter, even if the type's own name ends in one. Containing
    // a type's name isn't always enough: WXJSK_600 takes the 5 of JSK_600, but legionPatternmoney
    // gets 1 and not money's 4.
    for (const auto& [id, color] : {std::pair("money", 4),
                                    {"money_7", 4},
                                    {"JSK_600", 5},
                                    {"JSK_600_7", 5},
                                    {"WXJSK_600", 5},
                                    {"legionFlag_x", 1},
                                    {"legionPatternmoney", 1}})
        EXPECT_EQ(colors.GetDisplayColor(id), color) << id;
    // Nothing was written so far, so the message expected next belongs to "nothing" alone.
    EXPECT_THAT(TakeTexts(), IsEmpty());

    EXPECT_EQ(colors.GetDisplayColor("nothing"), 1);
    EXPECT_THAT(TakeTexts(), ElementsAre("resType:nothing 不存在, 直接返回1"));
    // Unlike "nothing", oil gets no fallback: without a row it throws, and so does a number that
    // has none.
    EXPECT_THAT([&] { colors.GetDisplayColor("oil"); }, ThrowsMessage<platform::Exception>("resType:oil 不存在"));
    EXPECT_THAT([&] { colors.GetDisplayColor(ResType{-1}); }, ThrowsMessage<platform::Exception>("resType:-1 不存在"));
}

TEST_F(DisplayColorsTest, RowsHaveTheirTexts) {
    EXPECT_EQ(Color(ResType::money, 4).ToString(), "{ id:money,displayColor:4,}");
    EXPECT_EQ(ResTypeCfgItem::RowTypeId, -1624242083);

    StandardsColorCfgItem row;
    row.Id = 1, row.Desc = "d", row.HtmlRGBA = "#FFFFFFFF", row.GroupDesc = "g", row.GroupId = 2, row.FontSize = {24, 18};
    row.FieldName = "f";
    // The text has its own spelling of the names: GroupDesc turns into groupDesc, while Desc stays
    // as it is.
    EXPECT_EQ(row.ToString(), "{ id:1,Desc:d,HtmlRGBA:#FFFFFFFF,groupDesc:g,groupId:2,fontSize:[24,18],fieldName:f,}");
    EXPECT_EQ(StandardsColorCfgItem::RowTypeId, -2035118838);
}

}  // namespace Dorrik
