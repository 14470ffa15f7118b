/*
 * Checks the places and sizes that the layout groups and size fitters give to children, mostly as
 * spans of start and size along one axis. The first tests build a group in code, change one
 * setting after another and read the places again, so each expectation builds on the settings
 * before it. The last two watch whole trees over several frames and use a component that counts
 * how often it is measured, to show that the layout comes to rest.
 */
#include "platform/scene/component_registry.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/templates.hpp"
#include "support/even_font.hpp"
#include "widgets/layout/auto_fit_layout_group.hpp"
#include "widgets/layout/button_layout_group.hpp"
#include "widgets/layout/flow_layout_group.hpp"
#include "widgets/layout/layout_test.hpp"
#include "widgets/layout/size_fitters.hpp"

using namespace Dorrik::CustomUI;
using platform::GridConstraint;
using platform::GridCorner;
using platform::TextAnchor;
using platform::Vec2;
using testing::ElementsAre;

namespace {

// How often layouts measured anything.
int measured = 0;

// Takes part in layout like any other component with sizes but only counts. The count is shared by
// all instances, so a test resets it before the frames it is about.
class MeasureCounter : public platform::Component, public platform::LayoutSizes {
public:
    void MeasureHorizontally() override { ++measured; }
};

// Registered so that a page template can name it in its "Type".
const platform::RegisterComponents<MeasureCounter> registered;

}  // namespace

using LayoutTemplateTest = LayoutTest;
using AutoFitLayoutGroupTest = LayoutTest;
using ButtonLayoutGroupTest = LayoutTest;
using FlowLayoutGroupTest = LayoutTest;

TEST_F(AutoFitLayoutGroupTest, StacksWhatFitsAndSqueezesTheRest) {
    auto& group = Add<AutoFitLayoutGroup>({100, 200});
    for (const float height : {100.0f, 50.0f, 80.0f}) AddChild(group, {40, height});
    // The spacing is 15, so the children start at 0, 115 and 180. Only 20 of the 200 are left for
    // the last one, which wants 80.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{0, 100}, Span{115, 50}, Span{180, 20}));
    group.SetLastChildForceExpand(true);
    group.Rectangle().SetSize({100, 300});
    // The last child takes all that is left, 300 - 180 = 120, which is more than it wants.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{0, 100}, Span{115, 50}, Span{180, 120}));

    group.SetLastChildForceExpand(false);
    group.SetChildAlignment(TextAnchor::LowerCenter);
    // Together they need 100 + 15 + 50 + 15 + 80 = 260 of 300, so aligning to the lower edge moves
    // them down by 40.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{40, 100}, Span{155, 50}, Span{220, 80}));
    group.Rectangle().SetSize({100, 110});  // what lies beyond the edge has no size left
    // The second child would start at 115, beyond the edge at 110, and the third stands at 125,
    // one spacing behind the edge.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{0, 100}, Span{115, 0}, Span{125, 0}));
}

TEST_F(AutoFitLayoutGroupTest, ExpandsOnceAndTellsTheGroupAbove) {
    auto& above = Add<AutoFitLayoutGroup>({100, 1000});
    auto& group = World.Create("group", &above.Owner()).Add<AutoFitLayoutGroup>();
    // The group above leaves the size of this child alone, as the child finds its own height from
    // its content.
    above.IgnoreControlAlongAxisChildren = {&group.Rectangle()};
    AddChild(above, {40, 10});
    group.SetContainerStyle(AutoFitLayoutGroup::AutoFitType::ContainerExpand);
    for (const float height : {100.0f, 50.0f, 80.0f}) AddChild(group, {40, height});
    // The inner group has grown to 260, and the group above has to hear of it, or its next child
    // wouldn't start at 275.
    EXPECT_THAT(Places(above, Axis::Vertical), ElementsAre(Span{0, 260}, Span{275, 10}));
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{0, 100}, Span{115, 50}, Span{180, 80}));
}

TEST_F(AutoFitLayoutGroupTest, SizesChildrenOnlyWhereItControlsThem) {
    auto& group = Add<AutoFitLayoutGroup>({100, 200});
    // The values are left, top, right and bottom.
    group.SetPadding({10, 0, 20, 0});
    platform::UiRectangle& scaled = AddChild(group, {40, 30});
    scaled.SetLocalScale({2, 2, 1});
    // The child prefers a width of 50 but is 30 wide, which tells whether the group controls its
    // width.
    AddChild(group, {50, 30}).SetSize({30, 30});
    group.IgnoreControlAlongAxisChildren = {&scaled};
    // The first child keeps its height of 30, but at a scale of 2 it takes up 60, so the next one
    // starts at 60 + 15 = 75.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{0, 30}, Span{75, 30}));
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{10, 40}, Span{10, 30}));
    group.SetControlChildOtherAxisSize(true);
    group.SetChildAlignment(TextAnchor::UpperRight);
    // The right padding of 20 ends the space at 80: 80 - 40 = 40 and 80 - 50 = 30. The second
    // child now has the width it prefers.
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{40, 40}, Span{30, 50}));
    group.SetExpandChildOtherAxisSize(true);
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{10, 70}, Span{10, 70}));
    // The widest child, 50, with the padding of 10 and 20.
    EXPECT_EQ(group.PreferredWidth(), 80);
}

TEST_F(ButtonLayoutGroupTest, PicturesKeepTheirSize) {
    class OtherImage : public platform::Image {};
    auto& group = Add<ButtonLayoutGroup>({300, 60});
    group.SetPadding({0, 5, 0, 5});
    group.SetChildAlignment(TextAnchor::MiddleLeft);
    // The index comes as a float and its fraction is cut off: 1.7 means the second child, which
    // moves by -8.
    group.offsetIdx = {{1.7f, -8}};
    AddChild(group, {80, 30}).Owner().Add<platform::Image>();
    AddChild(group, {70, 40}).Owner().Add<platform::Image>();
    AddChild(group, {50, 20});
    AddChild(group, {10, 20}).Owner().Add<OtherImage>();  // a picture, but of no listed class
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{0, 80}, Span{95, 70}, Span{180, 50}, Span{245, 10}));
    // Between the paddings 50 are left. The pictures keep their heights and are centred: 5 + 10 =
    // 15 for the first, and 5 + 5 - 8 = 2 for the second. The others are stretched to 50.
    EXPECT_THAT(Places(group, Axis::Vertical), ElementsAre(Span{15, 30}, Span{2, 40}, Span{5, 50}, Span{5, 50}));
    EXPECT_THAT(group.OutLimit(), ElementsAre(false, false));
    // The row ends at 245 + 10 = 255, so one unit less is enough to report that it goes over the
    // limit.
    group.Rectangle().SetSize({254, 60});
    RunFrames(1);
    EXPECT_THAT(group.OutLimit(), ElementsAre(true, false));
}

TEST_F(ButtonLayoutGroupTest, ShrinksTowardsTheMinimumAndGrowsByShares) {
    auto& group = Add<ButtonLayoutGroup>({250, 60});
    group.SetSpacing(0);
    // The share of 0.5 makes 60 the least width of this child.
    AddChild(group, {120, 10}, 0.5f);
    platform::UiRectangle& second = AddChild(group, {180, 10});
    second.Owner().Get<platform::LayoutElement>()->Width.Min = 140;  // 200 to 300 together
    // 250 is halfway between 200 and 300, so each child is halfway between its least and its
    // preferred width: 60 + 30 and 140 + 20.
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{0, 90}, Span{90, 160}));
    group.Rectangle().SetSize({100, 60});
    // Below the least widths nothing shrinks any more, and the row reaches beyond the group.
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{0, 60}, Span{60, 140}));
    group.Rectangle().SetSize({400, 60});
    group.SetChildAlignment(TextAnchor::UpperCenter);
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{50, 120}, Span{170, 180}));
    second.Owner().Get<platform::LayoutElement>()->Width.Flexible = 2;
    // The 100 to spare go to the child with a flexible share, and nothing is left to be centred.
    EXPECT_THAT(Places(group, Axis::Horizontal), ElementsAre(Span{0, 120}, Span{120, 280}));
}

TEST_F(FlowLayoutGroupTest, AlignsTheLastLineByItself) {
    auto& group = Add<FlowLayoutGroup>({400, 320});
    group.SetSpacing({10, 10});
    group.SetConstraint(GridConstraint::FixedColumnCount);
    group.SetConstraintCount(3);
    group.SetChildAlignment(TextAnchor::UpperCenter);
    // Only the starts are compared, since the cells are all equally large whatever size a child
    // asks for.
    const auto starts = [&](Axis axis) {
        std::vector<float> result;
        for (const Span& place : Places(group, axis)) result.push_back(place.Start);
        return result;
    };
    for (int i = 0; i < 2; ++i) AddChild(group, {1, 1});
    // Cells are 100 wide with 10 between them, so two take 210 and start at (400 - 210) / 2 = 95.
    EXPECT_THAT(starts(Axis::Horizontal), ElementsAre(95, 205));  // the only line
    for (int i = 0; i < 5; ++i) AddChild(group, {1, 1});
    // Full lines take 320 and start at 40. The seventh child is alone in its line and is centred
    // there, at (400 - 100) / 2 = 150.
    EXPECT_THAT(starts(Axis::Horizontal), ElementsAre(40, 150, 260, 40, 150, 260, 150));
    group.SetStartCorner(GridCorner::UpperRight);
    EXPECT_THAT(starts(Axis::Horizontal), ElementsAre(260, 150, 40, 260, 150, 40, 150));

    group.SetStartCorner(GridCorner::UpperLeft);
    group.SetStartAxis(Axis::Vertical);
    group.SetConstraint(GridConstraint::FixedRowCount);
    group.SetConstraintCount(2);
    group.SetChildAlignment(TextAnchor::MiddleLeft);
    // Filled by columns, the same holds for the height of 320: two cells start at 55, and the
    // single one in the last column at 110.
    EXPECT_THAT(starts(Axis::Vertical), ElementsAre(55, 165, 55, 165, 55, 165, 110));
}

// A list that scrolls: a row of two buttons, a text that wraps, and a bubble as large as its text.
TEST_F(LayoutTemplateTest, APageIsRightAfterOneFrame) {
    platform::Label::DefaultFont = std::make_shared<EvenFont>();  // letters of 10 x 20
    const auto page = platform::ReadTemplate(R"({
      "Components": [{"Type": "platform.ScrollView", "Members": {"Content": "List"}}],
      "Children": [{"Name": "List", "Components": [
        {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 200, "y": 0}, "Pivot": {"x": 0.5, "y": 1}}},
        {"Type": "Dorrik.CustomUI.CustomContentSizeFitter", "Members": {"VerticalFit": "PreferredSize",
            "controlInteractable": true, "controlAxis": "Vertical"}},
        {"Type": "Dorrik.CustomUI.AutoFitLayoutGroup", "Members": {"m_Spacing": 5, "m_ControlChildOtherAxisSize": true,
            "m_ExpandChildOtherAxisSize": true, "IgnoreControlAlongAxisChildren": ["List/Bubble"]}}],
      "Children": [
        {"Name": "Buttons", "Components": [{"Type": "Dorrik.CustomUI.ButtonLayoutGroup"}], "Children": [
          {"Name": "Ok", "Components": [{"Type": "platform.Image"},
              {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 60, "y": 30}}}]},
          {"Name": "Cancel", "Components": [{"Type": "platform.Image"},
              {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 80, "y": 40}}}]}]},
        {"Name": "Text", "Components": [{"Type": "(anonymous namespace).MeasureCounter"},
            {"Type": "platform.Label", "Members": {"FontSize": 20, "Text": "Attack at dawn, commander"}}]},
        {"Name": "Bubble", "Components": [{"Type": "platform.UiRectangle"}], "Children": [
          {"Name": "Words", "Components": [{"Type": "platform.Label", "Members": {"FontSize": 20, "Text": "Yes"}},
              {"Type": "Dorrik.CustomUI.ParentSizeFitter", "Members": {"m_VerticalFit": "PreferredSize",
                  "m_FitParentVertical": true, "m_PaddingToParent": {"Top": 4, "Bottom": 6}}}]}]},
        {"Name": "Last", "Components": [{"Type": "platform.Label", "Members": {"FontSize": 20, "Text": "End"}}]}]}]})");
    platform::SceneObject& shown = World.Instantiate(*page);
    RunFrames(1);
    const int measuredAtFirst = std::exchange(measured, 0);
    // Makes sure that the counter was reached at all, as the zero after the second frame would
    // otherwise show nothing.
    EXPECT_GT(measuredAtFirst, 0);
    RunFrames(1);
    EXPECT_EQ(measured, 0);

    const auto& list = *shown.FindChild("List")->Get<AutoFitLayoutGroup>();
    EXPECT_EQ(list.Rectangle().Size(), (Vec2{200, 145}));
    EXPECT_TRUE(shown.Get<platform::ScrollView>()->Vertical);
    // The text wraps after "Attack at dawn," because a line holds 20 letters, so it is 40 high.
    // The bubble is its word's 20 with the padding of 4 and 6. With a spacing of 5 the last child
    // ends at 145, the height of the list.
    EXPECT_THAT(Places(list, Axis::Vertical), ElementsAre(Span{0, 40}, Span{45, 40}, Span{90, 30}, Span{125, 20}));
    EXPECT_THAT(Places(*shown.FindChild("List/Buttons")->Get<ButtonLayoutGroup>(), Axis::Horizontal),
                ElementsAre(Span{0, 60}, Span{75, 80}));
    platform::Label::DefaultFont = nullptr;
}

// A group above that gives it less room doesn't keep the two at work for ever.
TEST_F(LayoutTemplateTest, AnExpandingGroupInAFullOneComesToRest) {
    auto& above = Add<AutoFitLayoutGroup>({100, 50});
    auto& group = World.Create("group", &above.Owner()).Add<AutoFitLayoutGroup>();
    group.SetContainerStyle(AutoFitLayoutGroup::AutoFitType::ContainerExpand);
    AddChild(group, {40, 80}).Owner().Add<MeasureCounter>();
    RunFrames(2);
    // Two frames are allowed for settling. Groups that kept correcting each other, one wanting 80
    // and the other having 50, would measure again in the next two.
    measured = 0;
    RunFrames(2);
    EXPECT_EQ(measured, 0);
}
