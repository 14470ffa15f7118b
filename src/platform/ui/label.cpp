/*
 * Turns a text and its font into quads for the canvas, and measures it for the layout. The setters
 * return early if nothing changes and otherwise mark what has to be redone. Later FillMesh brings
 * _layout up to date, and AddText copies its quads into the mesh. Measuring and drawing both take
 * their input from Settings, so they agree on size and style. Layouts count in pixels and the
 * canvas in its own units, so results are divided by PixelsPerUnit on the way out.
 */
#include "platform/ui/label.hpp"

#include <utility>

#include "platform/basics/console.hpp"
#include "platform/basics/text.hpp"
#include "platform/scene/world.hpp"

namespace platform {

namespace {

// Once: the game has forgotten it for all labels alike.
void TellOfMissingFont() {
    // A type of its own makes the flag a separate part of the current world, and std::exchange
    // reads and sets it in one step.
    struct Told {
        bool IsTold = false;
    };
    if (std::exchange(World::Current().Part<Told>().IsTold, true)) return;
    Console::Warning("Texts stay empty: neither the label has a font nor is there a Label::DefaultFont.");
}

}  // namespace

void Label::SetText(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    MarkLayout();
    MarkVertices();
}

void Label::SetFont(std::shared_ptr<platform::Font> font) {
    if (font == _font) return;
    _font = std::move(font);
    // More than SetText marks, since another font also brings another MainTexture.
    MarkAll();
}

std::shared_ptr<Texture> Label::MainTexture() const { return Font() ? Font()->Texture() : Graphic::MainTexture(); }

float Label::PixelsPerUnit() const {
    const platform::Canvas* const canvas = Canvas();
    return canvas ? canvas->ScaleFactor() : 1;
}

TextSettings Label::Settings(Vec2 extents) const {
    TextSettings settings;
    settings.Font = Font();
    settings.FontSize = _fontSize;
    settings.Style = _fontStyle;
    settings.ScaleFactor = PixelsPerUnit();
    settings.LineSpacing = _lineSpacing;
    settings.Color = Color();
    settings.Anchor = _alignment;
    settings.Horizontal = _horizontal;
    settings.Vertical = _vertical;
    settings.RichText = _richText;
    settings.BestFit = _bestFit;
    settings.MinSize = _bestFitMinSize;
    settings.MaxSize = _bestFitMaxSize;
    settings.Extents = extents;
    settings.Pivot = Rectangle().Pivot();
    return settings;
}

float Label::PreferredWidth() const { return MeasureText(ToUtf16(_text), Settings({})).x / PixelsPerUnit(); }
// Takes the present width, because wrapping decides how many lines there are; the width must be
// settled before the height is asked for.
float Label::PreferredHeight() const {
    return MeasureText(ToUtf16(_text), Settings({Rectangle().Size().x, 0})).y / PixelsPerUnit();
}

void Label::RebuildVertices() {
    if (!Font() && !_text.empty()) TellOfMissingFont();
    Graphic::RebuildVertices();
}

void Label::FillMesh(MeshBuilder& mesh) {
    // Nothing is drawn if the layout reports failure.
    if (_layout.Update(_text, Settings(Rectangle().Size()))) AddText(_layout, mesh);
}

void Label::AddText(const TextLayout& layout, MeshBuilder& mesh) const {
    const std::vector<UiVertex>& vertices = layout.Vertices();
    if (vertices.empty()) return;
    mesh.Vertices.reserve(mesh.Vertices.size() + vertices.size());
    const float unit = 1 / PixelsPerUnit();
    // The shift that snaps the first corner is applied to all of them, so the letters keep their
    // distances.
    const Vec2 first = Vec2{vertices[0].Position.x, vertices[0].Position.y} * unit, moved = Snapped(first) - first;
    // Four corners make a letter's quad: eight vertices give two rounds, at 0 and 4.
    for (std::size_t i = 0; i + 3 < vertices.size(); i += 4) {
        UiQuad quad{vertices[i], vertices[i + 1], vertices[i + 2], vertices[i + 3]};
        for (UiVertex& vertex : quad) vertex.Position = vertex.Position * unit + Vec3{moved.x, moved.y, 0};
        mesh.AddQuad(quad);
    }
}

}  // namespace platform
