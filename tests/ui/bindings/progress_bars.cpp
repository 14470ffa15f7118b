/*
 * Checks the bars that turn a share between 0 and 1 into something visible: moved anchors, an
 * image's fill amount or a mask's padding. A bar can be driven directly through SetValue or
 * through a binding that scales a model value first. The last test binds a rectangle's size to a
 * model and follows a change in both directions.
 */
#include "ui/bindings/progress_bars.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using platform::Vec2;
using platform::Vec4;

using ProgressBarsTest = ElementTest;

TEST_F(ProgressBarsTest, AnAnchorMoves) {
    auto& rectangle = World.Create("bar").Add<platform::UiRectangle>();
    auto& bar = Add<AnchorProgressBar>(rectangle);
    // A vertical bar keeps its upper end: 0.25 leaves the strip from 0.75 to 1. Shares outside the
    // range are clamped, so 1.7 fills the rectangle and -0.5 leaves it no width.
    const struct {
        ProgressBarDirection Direction;
        float Value;
        Vec2 Min, Max;
    } cases[] = {
        {ProgressBarDirection::Horizontal, 0.25f, {0, 0}, {0.25f, 1}},
        {ProgressBarDirection::Vertival, 0.25f, {0, 0.75f}, {1, 1}},
        {ProgressBarDirection::Vertival, 1.7f, {0, 0}, {1, 1}},
        {ProgressBarDirection::Horizontal, -0.5f, {0, 0}, {0, 1}},
    };
    for (const auto& each : cases) {
        // The bar writes into these anchors, so they are spread out again, lest a leftover of the
        // previous case pass for a result.
        rectangle.SetAnchorMin({0, 0});
        rectangle.SetAnchorMax({1, 1});
        bar.Direction = each.Direction;
        bar.SetValue(each.Value);
        EXPECT_EQ(rectangle.AnchorMin(), each.Min);
        EXPECT_EQ(rectangle.AnchorMax(), each.Max);
        EXPECT_EQ(bar.Value(), std::clamp(each.Value, 0.0f, 1.0f));
    }
}

TEST_F(ProgressBarsTest, AFilledImageFills) {
    auto& image = Widget<platform::Image>();
    auto& bar = Add<FillAmountProgressBar>(image);
    bar.SetValue(0.5f);
    // An image that is not of the Filled kind keeps its fill amount, while the bar still remembers
    // its value.
    EXPECT_EQ(image.FillAmount(), 1);
    EXPECT_EQ(bar.Value(), 0.5f);
    image.SetKind(platform::ImageKind::Filled);
    auto& binding = Add<ProgressBarBinding>(image);
    EXPECT_EQ(binding.BindingDirection, BindingDirection::ModelToViewOnly);
    // With Max at 10, a model value of 4 becomes 0.4.
    binding.Max = 10;
    Show(binding, 4);
    EXPECT_EQ(image.FillAmount(), 0.4f);
}

TEST_F(ProgressBarsTest, AMaskCoversTheRest) {
    auto& mask = Widget<platform::RectMask>();
    auto& bar = Add<RectMaskProgressBar>(mask);
    bar.UiRect->SetSize({200, 40});
    using enum ProgressBarDirection;
    const struct {
        ProgressBarDirection Direction;
        std::int32_t Origin;
        Vec4 Padding;
    } cases[] = {
        {Horizontal, 2, {0, 0, 150, 0}}, {Horizontal, 0, {150, 0, 0, 0}}, {Horizontal, 3, {0, 0, 150, 0}},
        {Vertival, 2, {0, 0, 0, 30}},    {Vertival, 1, {0, 30, 0, 0}},
    };
    // The padding covers what is not reached: 0.75 of 200 is 150 across, 0.75 of 40 is 30 upright.
    // The origin picks the side that is padded.
    for (const auto& each : cases) {
        bar.Direction = each.Direction;
        bar.SetOriginDirection(each.Origin);
        bar.SetValue(0.25f);
        EXPECT_EQ(mask.Padding, each.Padding);
    }
    bar.SetOriginDirection(4);
    // An origin out of range is accepted when set and throws only once a value has to be laid out.
    EXPECT_THROW(bar.SetValue(0), platform::ArgumentOutOfRangeError);
    // Without a mask on the object, setting a value must pass quietly.
    Add<RectMaskProgressBar>(World.Create("bare")).SetValue(0.5f);
}

TEST_F(ProgressBarsTest, GivenReferencesStay) {
    auto &own = Widget<platform::Image>(), &other = Widget<platform::Image>();
    auto& bar = own.Owner().Add<FillAmountProgressBar>();
    bar.Image = &other;
    bar.WhenValidated();
    EXPECT_EQ(bar.Image.Get(), &other);
}

TEST_F(ProgressBarsTest, ASizeGoesBothWays) {
    auto& rectangle = World.Create("panel").Add<platform::UiRectangle>();
    const auto size = std::make_shared<Vector2Property>(Vec2{100, 40});
    Bind(Add<UiRectSizeBinding>(rectangle), size);
    rectangle.SetSize({120, 40});
    // The way from view to model needs a frame; the way back, below, works at once.
    RunFrames(1);
    EXPECT_EQ(size->GetValue(), (Vec2{120, 40}));
    size->SetValue(Vec2{80, 40});
    EXPECT_EQ(rectangle.Size(), (Vec2{80, 40}));
}
