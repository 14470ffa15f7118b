// Draws the caret and the selection, in an object of their own beneath the label.
#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "widgets/emoji_input_field.hpp"

namespace Dorrik::CustomUI {

using platform::CanvasRenderer;
using platform::Rect;
using platform::UiRectangle;
using platform::Vec2;
using platform::Vec3;

namespace {

// Unscaled, so that blinking doesn't depend on how fast the game's time runs.
double Now() { return platform::World::Current().Clock.UnscaledTime; }

}  // namespace

// Draws nothing itself: it asks for the Overlay stage, in which Rebuild makes the mesh anew.
void EmojiInputField::MarkGeometryAsDirty() {
    if (IsActive()) platform::Ui::Current().Ask(*this, platform::RebuildStage::Overlay);
}

// Creates the overlay object on the first pass that needs it, then refills its mesh on each pass
// with either the selection or the caret.
void EmojiInputField::Rebuild(platform::RebuildStage stage) {
    if (stage != platform::RebuildStage::Overlay || !shouldHideMobileInput() || !m_TextComponent) return;
    if (!caretRect) {
        platform::SceneObject& overlay =
            platform::World::Current().Create(Owner().Name + " Input Caret", m_TextComponent->Owner().Parent());
        overlay.HideFlags = platform::HideFlags(std::int32_t(platform::HideFlags::NotSavedInEditor) |
                                                std::int32_t(platform::HideFlags::NotSavedInBuild));
        overlay.SetSiblingIndex(0);
        overlay.Add<CanvasRenderer>();
        // Keeps a layout on the parent from making room for the overlay.
        overlay.Add<platform::LayoutElement>().Ignored = true;
        caretRect = &static_cast<UiRectangle&>(overlay.Transform());
        // Only after caretRect is set, since the method returns early without it.
        UpdateCaretMaterial();
    }
    AssignPositioningIfNeeded();

    platform::MeshBuilder builder;
    // Without focus the builder stays empty, and filling the mesh from it wipes out what was drawn
    // before.
    if (isFocused()) {
        const Vec2 offset = m_TextComponent->Snapped({});
        if (hasSelection()) GenerateHightlight(builder, offset);
        else GenerateCaret(builder, offset);
    }
    if (!m_Mesh) m_Mesh = std::make_shared<platform::Mesh>();
    builder.Fill(*m_Mesh);
    if (auto* const renderer = caretRect->Owner().Get<CanvasRenderer>()) renderer->DrawnMesh = m_Mesh;
}

// Takes the label's material, but a white texture, so that the quads show their plain vertex
// colour.
void EmojiInputField::UpdateCaretMaterial() {
    auto* const renderer = caretRect ? caretRect->Owner().Get<CanvasRenderer>() : nullptr;
    if (!renderer || !m_TextComponent) return;
    renderer->DrawnMaterial = m_TextComponent->Material();
    renderer->DrawnTexture = platform::Texture::White();
}

// The quads are computed in the label's own coordinates, so the overlay must have the same
// rectangle. The position is set last, to have the final word over whatever the anchors, size and
// pivot do to it.
void EmojiInputField::AssignPositioningIfNeeded() {
    if (!caretRect || !m_TextComponent) return;
    const UiRectangle& label = m_TextComponent->Rectangle();
    caretRect->SetLocalRotation(label.LocalRotation());
    caretRect->SetLocalScale(label.LocalScale());
    caretRect->SetAnchorMin(label.AnchorMin());
    caretRect->SetAnchorMax(label.AnchorMax());
    caretRect->SetSizeDelta(label.SizeDelta());
    caretRect->SetPivot(label.Pivot());
    caretRect->SetLocalPosition(label.LocalPosition());
}

void EmojiInputField::GenerateCaret(platform::MeshBuilder& mesh, Vec2 roundingOffset) const {
    const platform::TextLayout& layout = m_TextComponent->Layout();
    if (!m_CaretVisible || layout.Lines().empty()) return;
    // The layout covers the text from m_DrawStart on: with a caret at 12 and a start of 5, the
    // cursor wanted is number 7. A caret before the drawn part is shown at its beginning.
    const auto unit = static_cast<std::size_t>(std::max(caretPositionInternal() - m_DrawStart, 0));
    const platform::TextLine& line = layout.Lines()[static_cast<std::size_t>(layout.LineOf(static_cast<std::int32_t>(unit)))];
    const float pixels = m_TextComponent->PixelsPerUnit();
    const Rect area = m_TextComponent->Rectangle().Area();
    const float left = unit < layout.Cursors().size() ? layout.Cursors()[unit].Position.x / pixels : 0;
    // The layout counts in pixels, the rectangle in units. With 2 pixels per unit, a Top of 40 and
    // a Height of 30 give a quad from y = 5 up to y = 20. A caret beyond the right edge is held at
    // that edge.
    const float x = std::min(left, area.x + area.width), top = line.Top / pixels, height = line.Height / pixels;
    mesh.AddQuad(Rect{x + roundingOffset.x, top - height + roundingOffset.y, static_cast<float>(m_CaretWidth), height}, {},
                 platform::ToColor32(caretColor()));

    // The input method shows its choices there.
    const platform::Canvas* const canvas = m_TextComponent->Canvas();
    const Vec2 onScreen =
        platform::Camera::ToScreen(canvas ? canvas->Camera.Get() : nullptr, m_TextComponent->Rectangle().ToWorld({x, top, 0}));
    // The height is turned round, from counting upwards to counting downwards: 300 on a screen
    // 1080 high becomes 780.
    const auto screenHeight = static_cast<float>(platform::Device::Current().Screen.Height);
    platform::Ui::Current().SetCompositionCursor({onScreen.x, screenHeight - onScreen.y});
}

void EmojiInputField::GenerateHightlight(platform::MeshBuilder& mesh, Vec2 roundingOffset) const {
    const platform::TextLayout& layout = m_TextComponent->Layout();
    if (layout.Lines().empty()) return;
    // The braces matter: given a list, std::minmax returns copies, while with two arguments it
    // would return references to temporaries that are already gone.
    const auto [first, second] = std::minmax({caretPositionInternal(), caretSelectPositionInternal()});
    std::int32_t start = std::max(first - m_DrawStart, 0);
    // The last selected unit, inclusive, and held below the number of cursors so that the lookups
    // stay in range. If nothing of the selection is drawn, it lies before start and the loop
    // doesn't run.
    const std::int32_t last = std::min(std::max(second - m_DrawStart, 0), static_cast<std::int32_t>(layout.Cursors().size())) - 1;
    const float pixels = m_TextComponent->PixelsPerUnit();
    const Rect area = m_TextComponent->Rectangle().Area();
    const platform::Color32 color = platform::ToColor32(m_SelectionColor);
    // One box for each line.
    const auto lines = static_cast<std::int32_t>(layout.Lines().size());
    // With units 3 to 7 selected and a first line that ends at 5, the boxes cover 3 to 5 and then
    // 6 to 7.
    for (std::int32_t number = layout.LineOf(start); start <= last; ++number) {
        const std::int32_t end = number + 1 < lines ? std::min(GetLineEndPosition(layout, number), last) : last;
        const platform::TextLine& line = layout.Lines()[static_cast<std::size_t>(number)];
        const platform::TextCursor& from = layout.Cursors()[static_cast<std::size_t>(start)];
        const platform::TextCursor& to = layout.Cursors()[static_cast<std::size_t>(end)];
        const float left = from.Position.x / pixels, height = line.Height / pixels;
        float right = (to.Position.x + to.Advance) / pixels;
        // An end that lies outside the area, on either side, makes the box reach to the right
        // edge.
        if (right > area.x + area.width || right < area.x) right = area.x + area.width;
        mesh.AddQuad(Rect{left + roundingOffset.x, line.Top / pixels - height + roundingOffset.y, right - left, height}, {},
                     color);
        start = end + 1;
    }
}

// Starts the blinking period anew, so that the caret is in its visible half right after this call.
void EmojiInputField::SetCaretVisible() {
    if (!isFocused()) return;
    m_CaretVisible = true;
    m_BlinkStartTime = Now();
    SetCaretActive();
}

// At a rate of zero or less the caret stands still, and a redraw is asked for only if it was
// hidden. Otherwise a routine is started unless one still runs, so that two don't blink against
// each other.
void EmojiInputField::SetCaretActive() {
    if (!isFocused()) return;
    if (!(m_CaretBlinkRate > 0)) {
        if (!std::exchange(m_CaretVisible, true)) MarkGeometryAsDirty();
    } else if (!m_BlinkRoutine || !m_BlinkRoutine->IsRunning()) {
        m_BlinkRoutine = platform::StartRoutine(*this, CaretBlink());
    }
}

// Runs once a frame until the focus is lost or the rate is no longer positive. The rate is read
// again each time, so a change takes effect while it runs.
platform::Routine EmojiInputField::CaretBlink() {
    const auto nextFrame = platform::NextFrame();
    m_CaretVisible = true;
    co_yield nextFrame;
    while (isFocused() && m_CaretBlinkRate > 0) {
        const double period = 1 / static_cast<double>(m_CaretBlinkRate);
        // Visible in the first half of each period. At a rate of 0.5 the period is 2 seconds: 2.5
        // seconds after the start the remainder is 0.5, less than 1, so the caret shows.
        const bool visible = std::fmod(Now() - m_BlinkStartTime, period) < period / 2;
        if (visible != m_CaretVisible) {
            m_CaretVisible = visible;
            // The selection is drawn whatever m_CaretVisible says, so a blink needs no new mesh
            // then.
            if (!hasSelection()) MarkGeometryAsDirty();
        }
        co_yield nextFrame;
    }
}

}  // namespace Dorrik::CustomUI
