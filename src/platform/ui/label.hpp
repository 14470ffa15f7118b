// A text on the screen.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/rendering/text_layout.hpp"
#include "platform/ui/graphic.hpp"
#include "platform/ui/layout_sizes.hpp"

namespace platform {

class Label : public Graphic, public LayoutSizes {
public:
    // Of all labels that name none. The game sets it.
    static inline std::shared_ptr<platform::Font> DefaultFont;

    const std::string& Text() const { return _text; }
    virtual void SetText(std::string text);

    // Null only without a default font: the label is empty then.
    const std::shared_ptr<platform::Font>& Font() const { return _font ? _font : DefaultFont; }
    void SetFont(std::shared_ptr<platform::Font> font);
    std::int32_t FontSize() const { return _fontSize; }
    void SetFontSize(std::int32_t size) { Change(_fontSize, size); }
    platform::FontStyle FontStyle() const { return _fontStyle; }
    void SetFontStyle(platform::FontStyle style) { Change(_fontStyle, style); }
    float LineSpacing() const { return _lineSpacing; }
    void SetLineSpacing(float spacing) { Change(_lineSpacing, spacing); }
    TextAnchor Alignment() const { return _alignment; }
    void SetAlignment(TextAnchor alignment) { Change(_alignment, alignment); }
    platform::HorizontalOverflow HorizontalOverflow() const { return _horizontal; }
    void SetHorizontalOverflow(platform::HorizontalOverflow overflow) { Change(_horizontal, overflow); }
    platform::VerticalOverflow VerticalOverflow() const { return _vertical; }
    void SetVerticalOverflow(platform::VerticalOverflow overflow) { Change(_vertical, overflow); }
    // Whether tags format the text, or are shown.
    bool RichText() const { return _richText; }
    void SetRichText(bool rich) { Change(_richText, rich); }
    // The size between these two at which the text fills its rectangle, in place of the font size.
    bool BestFit() const { return _bestFit; }
    void SetBestFit(bool fits) { Change(_bestFit, fits); }
    std::int32_t BestFitMinSize() const { return _bestFitMinSize; }
    void SetBestFitMinSize(std::int32_t size) { Change(_bestFitMinSize, size); }
    std::int32_t BestFitMaxSize() const { return _bestFitMaxSize; }
    void SetBestFitMaxSize(std::int32_t size) { Change(_bestFitMaxSize, size); }

    // Of the canvas, 1 without one.
    float PixelsPerUnit() const;
    // How its texts are laid out in a rectangle of this size.
    TextSettings Settings(Vec2 extents) const;
    // Of what is shown, as it was drawn last.
    TextLayout& Layout() { return _layout; }
    const TextLayout& Layout() const { return _layout; }

    std::shared_ptr<platform::Texture> MainTexture() const override;

    float PreferredWidth() const override;
    float PreferredHeight() const override;

    static void Members(auto& self, auto&& v) {
        Graphic::Members(self, v);
        v("Text", self._text), v("Font", self._font), v("FontSize", self._fontSize), v("FontStyle", self._fontStyle);
        v("LineSpacing", self._lineSpacing), v("Alignment", self._alignment);
        v("HorizontalOverflow", self._horizontal), v("VerticalOverflow", self._vertical), v("RichText", self._richText);
        v("BestFit", self._bestFit), v("BestFitMinSize", self._bestFitMinSize), v("BestFitMaxSize", self._bestFitMaxSize);
    }

protected:
    void RebuildVertices() override;
    void FillMesh(MeshBuilder& mesh) override;
    // The whole of a laid-out text, in units of the canvas.
    void AddText(const TextLayout& layout, MeshBuilder& mesh) const;

private:
    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        member = value;
        MarkLayout();
        MarkVertices();
    }

    std::string _text;
    std::shared_ptr<platform::Font> _font;
    std::int32_t _fontSize = 14;
    platform::FontStyle _fontStyle{};
    float _lineSpacing = 1;
    TextAnchor _alignment = TextAnchor::UpperLeft;
    platform::HorizontalOverflow _horizontal = platform::HorizontalOverflow::Wrap;
    platform::VerticalOverflow _vertical = platform::VerticalOverflow::Truncate;
    bool _richText = true, _bestFit = false;
    std::int32_t _bestFitMinSize = 10, _bestFitMaxSize = 40;

    TextLayout _layout;
};

}  // namespace platform
