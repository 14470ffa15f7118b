/*
 * Works out how long a grid of equal cells wants to be and puts the children into it. Measure
 * turns the constraint into a number of cells on an axis, and Block turns that into a length.
 * Place derives columns and rows, then gives each child a line and a cell by its index. The
 * horizontal pass sets sizes and the vertical one the final positions, so they must run in that
 * order.
 */
#include "platform/ui/grid_layout_group.hpp"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/basics/text.hpp"

namespace platform {

namespace {

// Lines for so many children; at least one.
std::int32_t LinesFor(std::int32_t children, std::int32_t perLine) {
    // Rounds up without adding to perLine, which can be the largest int32 from Fitting and would
    // overflow. For 7 children at 3 per line it is 6 / 3 + 1 = 3.
    return children > perLine ? (children - 1) / perLine + 1 : 1;
}

}  // namespace

std::int32_t GridLayoutGroup::Fitting(LayoutAxis axis) const {
    const float step = (_cellSize + _spacing).*Along(axis);
    if (!(step > 0)) return std::numeric_limits<std::int32_t>::max();
    // There is one gap fewer than there are cells, so one spacing is added: room 320, cells of 100
    // and spacing 10 give 330 / 110 = 3.
    const float room = Length(axis) - PaddingOf(axis) + _spacing.*Along(axis) + 0.001f;  // of which rounding may have taken some
    return std::max(1, SaturatedInt32(std::floor(room / step)));
}

float GridLayoutGroup::Block(LayoutAxis axis, std::int32_t cells) const {
    return static_cast<float>(cells) * _cellSize.*Along(axis) + static_cast<float>(cells - 1) * _spacing.*Along(axis);
}

WantedSize GridLayoutGroup::Measure(LayoutAxis axis) {
    const auto children = static_cast<std::int32_t>(Children().size());
    const float padding = PaddingOf(axis);
    if (children == 0) return {padding, padding, 0};
    const std::int32_t fixed = std::max(1, _constraintCount);
    const bool wide = axis == LayoutAxis::Horizontal;
    std::int32_t min = 1, preferred = 1;
    if (_constraint != GridConstraint::Flexible) {
        // True on the axis whose count is given; the other one gets as many lines as the children
        // fill.
        const bool isFixed = wide == (_constraint == GridConstraint::FixedColumnCount);
        min = preferred = isFixed ? fixed : LinesFor(children, fixed);
    } else if (wide) {
        preferred = static_cast<std::int32_t>(std::ceil(std::sqrt(static_cast<float>(children))));  // about a square
    } else {
        // Needs the width to be set already, since the columns that fit decide the rows.
        min = preferred = LinesFor(children, Fitting(LayoutAxis::Horizontal));
    }
    return {padding + Block(axis, min), padding + Block(axis, preferred), 0};
}

void GridLayoutGroup::Place(LayoutAxis axis) {
    if (axis == LayoutAxis::Horizontal) {  // how many fit is known only with both lengths
        for (const Child& child : Children()) {
            PlaceChild(*child.Rectangle, LayoutAxis::Horizontal, 0, _cellSize.x);
            PlaceChild(*child.Rectangle, LayoutAxis::Vertical, 0, _cellSize.y);
        }
        return;
    }
    const auto children = static_cast<std::int32_t>(Children().size());
    if (children == 0) return;

    const std::int32_t fixed = std::max(1, _constraintCount);
    std::int32_t columns, rows;
    if (_constraint == GridConstraint::FixedColumnCount) columns = fixed, rows = LinesFor(children, fixed);
    else if (_constraint == GridConstraint::FixedRowCount) rows = fixed, columns = LinesFor(children, fixed);
    else columns = Fitting(LayoutAxis::Horizontal), rows = Fitting(LayoutAxis::Vertical);

    const LayoutAxis along = _startAxis;
    const LayoutAxis across = along == LayoutAxis::Horizontal ? LayoutAxis::Vertical : LayoutAxis::Horizontal;
    const std::int32_t perLine = along == LayoutAxis::Horizontal ? columns : rows;
    // With fewer children than a line holds, the block shrinks to them, so that alignment goes by
    // the cells in use.
    const std::int32_t usedPerLine = std::min(perLine, children);
    const std::int32_t lines = std::min(along == LayoutAxis::Horizontal ? rows : columns, LinesFor(children, perLine));
    const std::int32_t fullLines = children / perLine, rest = children % perLine;

    const auto corner = static_cast<int>(_startCorner);
    // Relies on the order of GridCorner: odd values are on the right, 2 and 3 at the bottom.
    const bool fromRight = corner % 2 == 1, fromBottom = corner / 2 == 1;
    const bool alongReversed = along == LayoutAxis::Horizontal ? fromRight : fromBottom;
    const bool acrossReversed = along == LayoutAxis::Horizontal ? fromBottom : fromRight;

    const auto put = [&](UiRectangle& child, LayoutAxis on, float start, std::int32_t cell) {
        const float place = start + (_cellSize + _spacing).*Along(on) * static_cast<float>(cell);
        PlaceChild(child, on, place, _cellSize.*Along(on));
    };
    const float lineStart = StartOffset(along, Block(along, usedPerLine)), firstLine = StartOffset(across, Block(across, lines));
    for (std::int32_t i = 0; i < children; ++i) {
        const std::int32_t line = i / perLine, cell = i % perLine;
        const bool alone = AlignsLastLine() && fullLines > 0 && line == fullLines;
        const std::int32_t cells = alone ? rest : usedPerLine;
        UiRectangle& child = *Children()[static_cast<std::size_t>(i)].Rectangle;
        // Reversed, cells count from the far end: in a line of 3 the first child gets cell 2.
        put(child, along, alone ? StartOffset(along, Block(along, rest)) : lineStart, alongReversed ? cells - 1 - cell : cell);
        put(child, across, firstLine, acrossReversed ? lines - 1 - line : line);
    }
}

}  // namespace platform
