// Places children in cells of one size, line after line.
#pragma once

#include "platform/ui/layout.hpp"

namespace platform {

// Where the first child stands.
enum class GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight };
template <>
struct EnumInfo<GridCorner> : PlainEnumInfo<GridCorner> {};

// Flexible has as many columns and rows as there is room for.
enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };
template <>
struct EnumInfo<GridConstraint> : PlainEnumInfo<GridConstraint> {};

class GridLayoutGroup : public LayoutGroup {
public:
    GridCorner StartCorner() const { return _startCorner; }
    void SetStartCorner(GridCorner corner) { Change(_startCorner, corner); }
    // Along which a line runs.
    LayoutAxis StartAxis() const { return _startAxis; }
    void SetStartAxis(LayoutAxis axis) { Change(_startAxis, axis); }
    Vec2 CellSize() const { return _cellSize; }
    void SetCellSize(Vec2 size) { Change(_cellSize, size); }
    Vec2 Spacing() const { return _spacing; }
    void SetSpacing(Vec2 spacing) { Change(_spacing, spacing); }
    GridConstraint Constraint() const { return _constraint; }
    void SetConstraint(GridConstraint constraint) { Change(_constraint, constraint); }
    // Of the fixed columns or rows; below 1 it counts as 1.
    std::int32_t ConstraintCount() const { return _constraintCount; }
    void SetConstraintCount(std::int32_t count) { Change(_constraintCount, count); }

    static void Members(auto& self, auto&& v) {
        LayoutGroup::Members(self, v);
        v("StartCorner", self._startCorner), v("StartAxis", self._startAxis), v("CellSize", self._cellSize);
        v("Spacing", self._spacing), v("Constraint", self._constraint), v("ConstraintCount", self._constraintCount);
    }

protected:
    WantedSize Measure(LayoutAxis axis) override;
    void Place(LayoutAxis axis) override;
    // Whether a last line that isn't full is aligned by itself, not with the lines before it.
    virtual bool AlignsLastLine() const { return false; }

private:
    // How many cells the room on this axis holds.
    std::int32_t Fitting(LayoutAxis axis) const;
    // The length of so many cells.
    float Block(LayoutAxis axis, std::int32_t cells) const;

    GridCorner _startCorner = GridCorner::UpperLeft;
    LayoutAxis _startAxis = LayoutAxis::Horizontal;
    Vec2 _cellSize{100, 100};
    Vec2 _spacing;
    GridConstraint _constraint = GridConstraint::Flexible;
    std::int32_t _constraintCount = 2;
};

}  // namespace platform
