/*
 * Lays out arbitrary text with settings from the first byte, then checks that the counts of
 * cursors, lines and quads fit together and that positions stay within a limit.
 */
#include "platform/rendering/text_layout.hpp"

#include <cmath>
#include <cstdlib>

#include "support/even_font.hpp"

// The first byte chooses settings, the rest is the text. Every unit has its place, and nothing is drawn far away.
extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    if (size == 0) return 0;
    static const auto font = std::make_shared<EvenFont>();
    // Each bit switches one setting: 5 is 1 + 4, so the width is 100 and lines may overflow
    // sideways.
    const int choice = data[0];
    platform::TextSettings settings;
    settings.Font = font;
    settings.Extents = {choice & 1 ? 100.0f : 0.0f, 60};
    settings.Anchor = choice & 2 ? platform::TextAnchor::LowerRight : platform::TextAnchor::UpperLeft;
    settings.Horizontal = choice & 4 ? platform::HorizontalOverflow::Overflow : platform::HorizontalOverflow::Wrap;
    settings.Vertical = choice & 8 ? platform::VerticalOverflow::Overflow : platform::VerticalOverflow::Truncate;
    settings.BestFit = choice & 16;
    if (choice & 32) settings.Together = {{2, 9}, {12, 40}};

    const std::u16string text = platform::ToUtf16({data + 1, size - 1});
    platform::TextLayout layout;
    layout.Update(text, settings);
    const std::size_t quads = layout.Vertices().size() / 4;
    // There is a cursor before each unit and one after the last, so three units need four. Even
    // empty text has a line.
    if (layout.Cursors().size() != text.size() + 1 || layout.Lines().empty() || layout.LineOfQuad().size() != quads ||
        layout.QuadsBefore() != platform::QuadsBefore(text) || quads > std::size_t(layout.QuadsBefore().back()))
        std::abort();
    const auto farthest = 5000 * float(text.size() + 1);
    // Written as a negated "less than" so that a NaN, which compares as false, aborts too.
    for (const platform::UiVertex& vertex : layout.Vertices())
        if (!(std::abs(vertex.Position.x) < farthest && std::abs(vertex.Position.y) < farthest)) std::abort();
    return 0;
}
