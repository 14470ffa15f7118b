/*
 * Records pages by one-letter names and compares what PagePathPoint then holds. Pop pages and tip
 * pages go to separate records, and the kind passed in decides which of them a call touches.
 */
#include "ui/page_path_point.hpp"

#include <gtest/gtest.h>

using namespace Dorrik;

namespace {

// Joins the names in the order of the record, so one short string shows both content and order.
std::string Names(const PageRecord& record) {
    std::string names;
    for (const PathInfo& page : record.Pages) names += page.PageName;
    return names;
}

void Record(PagePathPoint& point, std::string_view names) {
    for (const char name : names) point.RecordPage(std::string(1, name), PageType::PopPage);
}

}  // namespace

TEST(PagePathPoint, RecordsEachPageOnceAndFiveAtMost) {
    // What was recorded, and what is then in the record, the latest in front.
    constexpr std::pair<const char*, const char*> cases[] = {
        {"ABC", "CBA"}, {"ABCDEF", "FDCBA"}, {"ABCDEB", "BDCA"}, {"ABCDB", "BDCA"}, {"AA", "A"}, {"ABCDEE", "EDCBA"},
    };
    for (const auto& [recorded, expected] : cases) {
        PagePathPoint point;
        Record(point, recorded);
        // A full record gives up its latest page, not its oldest: after ABCDE, recording F drops E
        // and gives FDCBA. Recording B instead drops E too and moves B to the front, giving BDCA.
        EXPECT_EQ(Names(point.returnablePageNameRecord), expected) << recorded;
    }
}

TEST(PagePathPoint, OnlyPopAndTipPagesAreRecorded) {
    PagePathPoint point;
    for (const PageType kind : {PageType::BasePage, PageType::TabPage, PageType::TopPage}) point.RecordPage("A", kind);
    point.RecordPage("", PageType::PopPage);
    point.RemoveReturnablePageRecord("A");
    // Neither the other kinds, the empty name nor removing an unrecorded page leaves a trace.
    EXPECT_EQ(point.ToString(), "BasePage: , PopPages: 个数0, 内容[], OtherPages: 个数0, 内容[]");

    point.BasePageName = "Main";
    Record(point, "ABC");
    point.RecordPage("Tip", PageType::TipPage);
    // Has no effect, because "Tip" is in the other record. The text below lists A before C, the
    // reverse of the order in Pages.
    point.DeRecordPage("Tip", PageType::PopPage);
    point.DeRecordPage("B", PageType::PopPage);
    EXPECT_EQ(point.ToString(), R"(BasePage: Main, PopPages: 个数2, 内容[{"PageName":"A"},{"PageName":"C"}], )"
                                R"(OtherPages: 个数1, 内容[{"PageName":"Tip"}])");
    point.ClearRecord();
    EXPECT_EQ(Names(point.returnablePageNameRecord) + Names(point.otherPageNameRecord), "");
}
