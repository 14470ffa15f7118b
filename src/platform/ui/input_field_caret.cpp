// Draws the caret and the selection, in an object of their own beneath the label.
#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/basics/color_bytes.hpp"
#include "platform/device/device.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/input_field.hpp"

namespace platform {

namespace {

double Now() { return World::Current().Clock.UnscaledTime; }

}  // namespace

// Only asks for a new drawing; the mesh is made when Rebuild is called for the overlay stage.
void InputField::MarkGeometryAsDirty() {
    if (IsActive()) Ui::Current().Ask(*this, RebuildStage::Overlay);
}

void InputField::Rebuild(RebuildStage stage) {
    if (stage != RebuildStage::Overlay || !shouldHideMobileInput() || !_textComponent) return;
    // Made at the first drawing and kept from then on. It isn't saved, as it can be made again
    // here.
    if (!_caretRect) {
        SceneObject& overlay = World::Current().Create(Owner().Name + " Input Caret", _textComponent->Owner().Parent());
        overlay.HideFlags = HideFlags(std::int32_t(HideFlags::NotSavedInEditor) | std::int32_t(HideFlags::NotSavedInBuild));
        // First among its siblings, it is drawn before the label and so lies beneath it.
        overlay.SetSiblingIndex(0);
        overlay.Add<CanvasRenderer>();
        // Otherwise a layout on the parent would give the caret a place of its own.
        overlay.Add<LayoutElement>().Ignored = true;
        _caretRect = &static_cast<UiRectangle&>(overlay.Transform());
        UpdateCaretMaterial();
    }
    AssignPositioningIfNeeded();

    MeshBuilder builder;
    // Without focus the builder stays empty, and filling the mesh from it removes the caret or
    // selection drawn before.
    if (isFocused()) {
        const Vec2 offset = _textComponent->Snapped({});
        if (hasSelection()) GenerateHightlight(builder, offset);
        else GenerateCaret(builder, offset);
    }
    if (!_mesh) _mesh = std::make_shared<Mesh>();
    builder.Fill(*_mesh);
    if (auto* const renderer = _caretRect->Owner().Get<CanvasRenderer>()) renderer->DrawnMesh = _mesh;
}

void InputField::UpdateCaretMaterial() {
    auto* const renderer = _caretRect ? _caretRect->Owner().Get<CanvasRenderer>() : nullptr;
    if (!renderer || !_textComponent) return;
    renderer->DrawnMaterial = _textComponent->Material();
    // The quads bring their own color, so they take the label's material but not its texture.
    renderer->DrawnTexture = Texture::White();
}

// The caret's object is created under the label's parent, so the same local values put it exactly
// over the label. This lets the mesh use coordinates of the label's layout unchanged.
void InputField::AssignPositioningIfNeeded() {
    if (!_caretRect || !_textComponent) return;
    const UiRectangle& label = _textComponent->Rectangle();
    _caretRect->SetLocalRotation(label.LocalRotation());
    _caretRect->SetLocalScale(label.LocalScale());
    _caretRect->SetAnchorMin(label.AnchorMin());
    _caretRect->SetAnchorMax(label.AnchorMax());
    _caretRect->SetSizeDelta(label.SizeDelta());
    _caretRect->SetPivot(label.Pivot());
    _caretRect->SetLocalPosition(label.LocalPosition());
}

void InputField::GenerateCaret(MeshBuilder& mesh, Vec2 roundingOffset) const {
    const TextLayout& layout = _textComponent->Layout();
    if (!_caretVisible || layout.Lines().empty()) return;
    // The layout knows only the shown part of the text: with a draw start of 10 the caret position
    // 12 is unit 2 there.
    const auto unit = static_cast<std::size_t>(std::max(caretPositionInternal() - _drawStart, 0));
    const TextLine& line = layout.Lines()[static_cast<std::size_t>(layout.LineOf(static_cast<std::int32_t>(unit)))];
    const float pixels = _textComponent->PixelsPerUnit();
    const Rect area = _textComponent->Rectangle().Area();
    const float left = unit < layout.Cursors().size() ? layout.Cursors()[unit].Position.x / pixels : 0;
    // A caret behind a line that fills the label would stand outside, so it is held at the right
    // edge. Top is the upper edge of the line and y grows upwards, which is why the quad starts at
    // top - height.
    const float x = std::min(left, area.x + area.width), top = line.Top / pixels, height = line.Height / pixels;
    mesh.AddQuad(Rect{x + roundingOffset.x, top - height + roundingOffset.y, static_cast<float>(_caretWidth), height}, {},
                 ToColor32(caretColor()));

    // The input method shows its choices there.
    const Canvas* const canvas = _textComponent->Canvas();
    const Vec2 onScreen =
        Camera::ToScreen(canvas ? canvas->Camera.Get() : nullptr, _textComponent->Rectangle().ToWorld({x, top, 0}));
    const auto screenHeight = static_cast<float>(Device::Current().Screen.Height);
    // Turns a height counted from the bottom of the screen into one from the top: 1000 on a screen
    // of 1080 becomes 80.
    Ui::Current().SetCompositionCursor({onScreen.x, screenHeight - onScreen.y});
}

void InputField::GenerateHightlight(MeshBuilder& mesh, Vec2 roundingOffset) const {
    const TextLayout& layout = _textComponent->Layout();
    if (layout.Lines().empty()) return;
    // The anchor may lie behind the focus, so both are sorted. The braces matter: this form of
    // minmax returns values, while the one with two arguments would return references to
    // temporaries that are gone after this line.
    const auto [first, second] = std::minmax({caretPositionInternal(), caretSelectPositionInternal()});
    std::int32_t start = std::max(first - _drawStart, 0);
    // The last unit is included. A selection from 3 to 7 with a draw start of 2 gives 1 to 4; one
    // that ends before the shown part gives -1, and the loop draws nothing.
    const std::int32_t last = std::min(std::max(second - _drawStart, 0), static_cast<std::int32_t>(layout.Cursors().size())) - 1;
    const float pixels = _textComponent->PixelsPerUnit();
    const Rect area = _textComponent->Rectangle().Area();
    const Color32 color = ToColor32(_selectionColor);
    // One box for each line.
    const auto lines = static_cast<std::int32_t>(layout.Lines().size());
    for (std::int32_t number = layout.LineOf(start); start <= last; ++number) {
        // The bottom line has no next one to end it, so the selection's own end is taken.
        const std::int32_t end = number + 1 < lines ? std::min(GetLineEndPosition(layout, number), last) : last;
        const TextLine& line = layout.Lines()[static_cast<std::size_t>(number)];
        const TextCursor& from = layout.Cursors()[static_cast<std::size_t>(start)];
        const TextCursor& to = layout.Cursors()[static_cast<std::size_t>(end)];
        const float left = from.Position.x / pixels, height = line.Height / pixels;
        float right = (to.Position.x + to.Advance) / pixels;
        // A right edge that falls outside on either side is put at the label's right edge.
        if (right > area.x + area.width || right < area.x) right = area.x + area.width;
        mesh.AddQuad(Rect{left + roundingOffset.x, line.Top / pixels - height + roundingOffset.y, right - left, height}, {},
                     color);
        start = end + 1;
    }
}

void InputField::SetCaretVisible() {
    if (!isFocused()) return;
    _caretVisible = true;
    // Starts the period anew, so the caret stays visible for its first half, for instance after it
    // was moved.
    _blinkStartTime = Now();
    SetCaretActive();
}

void InputField::SetCaretActive() {
    if (!isFocused()) return;
    // At a rate of 0 no routine is needed: the caret is shown, and drawn again only if it was
    // hidden.
    if (!(_caretBlinkRate > 0)) {
        if (!std::exchange(_caretVisible, true)) MarkGeometryAsDirty();
    } else if (!_blinkRoutine || !_blinkRoutine->IsRunning()) {
        // Only when none is running, or two routines would blink the same caret.
        _blinkRoutine = StartRoutine(*this, CaretBlink());
    }
}

Routine InputField::CaretBlink() {
    const auto nextFrame = NextFrame();
    _caretVisible = true;
    co_yield nextFrame;
    while (isFocused() && _caretBlinkRate > 0) {
        const double period = 1 / static_cast<double>(_caretBlinkRate);
        // Visible in the first half of each period: at 0.85 blinks a second that is about 0.59 of
        // 1.18 seconds.
        const bool visible = std::fmod(Now() - _blinkStartTime, period) < period / 2;
        if (visible != _caretVisible) {
            _caretVisible = visible;
            // A selection is drawn in place of the caret, so blinking would change nothing in the
            // mesh.
            if (!hasSelection()) MarkGeometryAsDirty();
        }
        co_yield nextFrame;
    }
}

}  // namespace platform
