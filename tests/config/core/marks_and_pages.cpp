/*
 * Tests marks that refer to each other, whose leaves and parents are worked out when the table
 * loads, and pages whose redirect lists carry parameters. The helpers build rows in memory; a test
 * installs or loads them and then reads the derived lists. Repeated references, a circle and a
 * very long chain show where working out the lists has to stop.
 */
#include "config/core/marks_and_pages.hpp"

#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

class MarksAndPagesTest : public GameTest {
protected:
    static MarkMiscCfgItem Mark(std::int32_t id, std::vector<std::int32_t> children) {
        MarkMiscCfgItem row;
        row.MarkId = ConstMark{id};
        for (const std::int32_t child : children) row.ReferenceId.push_back(ConstMark{child});
        return row;
    }
    static RedirectPageCfgItem Page(PageNo id, std::vector<std::string> redirect) {
        RedirectPageCfgItem row;
        row.Id = id, row.RedirectPage = std::move(redirect);
        return row;
    }
    // FillPageParams needs only the redirect list, so the page gets an empty number.
    static platform::ValueMap Params(std::vector<std::string> redirect) {
        platform::ValueMap params;
        Page({}, std::move(redirect)).FillPageParams(params);
        return params;
    }
};

TEST_F(MarksAndPagesTest, MarksKnowTheirLeavesAndParents) {
    // Marks 2 and 3 both lead from 1 to 4, and 3 names 4 twice. Marks 5 and 6 refer to each other,
    // and 9 has no row.
    TestTables()
        .With(&Tables::MarkMiscCfgData, Mark(1, {2, 3}), Mark(2, {4}), Mark(3, {4, 4}), Mark(4, {}), Mark(5, {6, 9}),
              Mark(6, {5}))
        .Install();
    const MarkMiscCfgData& marks = *CfgProvider::GetMarkMiscCfgData();
    const auto lists = [&](std::int32_t id) {
        const MarkMiscCfgItem& row = marks.Get(ConstMark{id});
        return std::tuple(row.TotalChild, row.TotalParent, row.TotalReference);
    };
    using List = std::vector<std::int32_t>;
    // TotalChild has only the leaves: 2 and 3 lie on the way and are left out, and 4 is listed
    // once though several ways lead to it.
    EXPECT_EQ(lists(1), std::tuple(List{4}, List{}, List{4}));
    EXPECT_EQ(lists(2), std::tuple(List{4}, List{1}, (List{4, 1})));
    // A leaf is its own only leaf. TotalParent goes up each way in turn, so 1 appears behind 2 and
    // again behind 3, while TotalReference joins both lists and keeps each id once, in the order
    // of its first appearance.
    EXPECT_EQ(lists(4), std::tuple(List{4}, (List{2, 1, 3, 1}), (List{4, 2, 1, 3})));
    // 9 counts as a leaf even without a row. The way up from 5 ends once it has come round to 5
    // itself.
    EXPECT_EQ(lists(5), std::tuple(List{9}, (List{6, 5}), (List{9, 6, 5})));  // in a circle with 6

    // The addresses show that the kept list is returned and not a copy; an id without a row gets
    // the shared EmptyList.
    EXPECT_EQ(&marks.GetAllReferenceId(4), &marks.Get(ConstMark{4}).TotalReference);
    EXPECT_EQ(&marks.GetAllReferenceId(9), &marks.EmptyList);
    EXPECT_THAT(marks.GetAllParentId(4), IsEmpty());
    EXPECT_THAT(marks.GetAllChildId(1), IsEmpty());
    EXPECT_EQ(Mark(1, {46, 50}).ToString(), "{ markId:BuildOp,referenceId:[ChatGroup,Chat],}");
    EXPECT_EQ(MarkMiscCfgItem::RowTypeId, 1467676126);
}

TEST_F(MarksAndPagesTest, AChainOfMarksTooLongToKeepIsAnError) {
    // Each mark refers to the next, so the last has all the others as parents. The lists grow with
    // the square of the length: 500 marks keep 500 * 499 / 2 = 124750 parents in total, but 20000
    // would keep almost 200 million, and loading refuses that.
    const auto loadChain = [](std::int32_t length) {
        std::vector<MarkMiscCfgItem> rows;
        for (std::int32_t id = 1; id <= length; ++id) rows.push_back(Mark(id, {id + 1}));
        const std::string blob = BlobWriter().Put(rows).Bytes;
        TableBuffer buffer(blob);
        return TableOperations<MarkMiscCfgData>::Load(buffer);
    };
    EXPECT_THAT(loadChain(500)->Get(ConstMark{500}).TotalParent, SizeIs(499));
    EXPECT_THROW(loadChain(20'000), platform::FormatError);
}

TEST_F(MarksAndPagesTest, LinksPassParameters) {
    using platform::Value;
    // Behind the target come pairs of name and value. A # makes the value a number and is dropped
    // from the name, a pair with @ is left out, and other values stay texts.
    EXPECT_THAT(Params({"target", "#id", "12", "@note", "v", "tab", "2"}),
                ElementsAre(Pair("id", Value(12)), Pair("tab", Value("2"))));
    // index becomes a number even without the #.
    EXPECT_THAT(Params({"target", "index", "3"}), ElementsAre(Pair("index", Value(3))));
    EXPECT_THAT(Params({"target"}), IsEmpty());
    EXPECT_THAT(Params({}), IsEmpty());
    // Bad lists throw instead of being skipped: a name without a value, a # with a text that is no
    // number, and a name used twice.
    EXPECT_THROW(Params({"target", "a"}), platform::IndexOutOfRangeError);
    EXPECT_THROW(Params({"target", "#a", "x"}), platform::FormatError);
    EXPECT_THROW(Params({"target", "a", "x", "a", "y"}), platform::DuplicateKeyError);
}

TEST_F(MarksAndPagesTest, PagesKnowTheirRedirectAndFacility) {
    TestTables().With(&Tables::RedirectPageCfgData, Page(PageNo::UI_2100101, {"a", "b"})).Install();
    const RedirectPageCfgData& pages = *CfgProvider::GetRedirectPageCfgData();
    EXPECT_EQ(pages.GetRedirectPageCfgItem(PageNo::UI_2100101)->ToString(),
              "{ id:UI_2100101,redirectPage:[a,b],isBattlePage:False,}");
    EXPECT_EQ(pages.GetRedirectPageCfgItem(PageNo::None), nullptr);
    EXPECT_EQ(RedirectPageCfgItem::RowTypeId, -1787176340);

    EXPECT_EQ(pages.GetRelatedTypeId(2100101), 11001);
    // Only UI_2100101 has a row here, so this answer doesn't come from the installed table.
    EXPECT_EQ(pages.GetRelatedTypeId(2101401), 11014);
    // A page without a known answer throws and doesn't give 0.
    EXPECT_THROW(pages.GetRelatedTypeId(2101501), platform::NotImplementedError);
}

}  // namespace Dorrik
