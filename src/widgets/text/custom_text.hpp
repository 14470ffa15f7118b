// A text that can end in three dots where it is too long, and finds its own font size.
#pragma once

#include <cstdint>
#include <string_view>

#include "platform/ui/label.hpp"

namespace Dorrik::CustomUI {

class CustomText : public platform::Label {
public:
    static constexpr std::string_view Ellipsis = "...";

    bool UseEllipsis = false;  // the text breaks no lines by itself then
    bool LimitPreferredWidth = false;
    float MaxPreferredWidth = 0;

    float PreferredWidth() const override;

    static void Members(auto& self, auto&& v) {
        Label::Members(self, v);
        v("UseEllipsis", self.UseEllipsis), v("LimitPreferredWidth", self.LimitPreferredWidth);
        v("MaxPreferredWidth", self.MaxPreferredWidth);
    }

protected:
    void FillMesh(platform::MeshBuilder& mesh) override;

    // With one font size in place of best fit, and room for a line that is too long.
    platform::TextSettings GetEllipsisGenerationSettings(platform::TextSettings settings, std::u16string_view text);
    // The largest font size tried at which all of the text is inside the rectangle, or the smallest allowed one. The search begins at
    // `tempSize` and halves the way down to the smallest size until the text fits; then it goes up by ones, half the way at most.
    static std::int32_t CalcBestFitMin(const platform::TextSettings& settings, std::u16string_view text, std::int32_t tempSize);

    // How a laid-out text comes into the mesh.
    struct Placement {
        std::size_t Quads = 0;     // the first so many are drawn
        bool HasEllipsis = false;  // instead of the others
        float Unit = 1;            // of the canvas, for a pixel
        platform::Vec2 Moved{};    // in units

        platform::UiVertex operator()(platform::UiVertex vertex) const;
        platform::UiQuad operator()(const platform::TextLayout& layout, std::size_t quad) const;
    };
    // Lays the text out in Layout().
    Placement Lay(std::u16string_view text, const platform::TextSettings& settings);

    // How many quads at the end give way to the dots, and how far the others move then, in pixels.
    std::size_t UseEllipsisReplaceCharacterCount(const platform::TextLayout& layout, const platform::TextSettings& settings,
                                                 platform::Vec2& offsetPos);
    // Of a text that is too wide: its first letter comes to the left edge, however it is aligned.
    static platform::Vec2 GetEllipsisOffPos(const platform::TextLayout& layout, const platform::TextSettings& settings);
    // The last letter ends behind the right edge of a rectangle that begins with the first.
    static bool IsOverEdge(const platform::TextLayout& layout);
    // Three dots from this corner on, the lower right one of the last letter.
    void PopulateEllipsis(platform::Vec3 start, platform::MeshBuilder& toFill) const;

private:
    struct FittedSize {
        std::u16string Text;
        platform::TextSettings Settings;
        std::int32_t Size = 0;
    };

    FittedSize _fitted;  // the last search and what it found
    platform::TextLayout _dots;
};

}  // namespace Dorrik::CustomUI
