// Makes its object as large as what is on it wants to be.
#pragma once

#include "platform/ui/layout.hpp"

namespace platform {

enum class FitMode { Unconstrained, MinSize, PreferredSize };
template <>
struct EnumInfo<FitMode> : PlainEnumInfo<FitMode> {};

// Each axis has its own mode, so the width can follow the content while the height stays as set.
class ContentSizeFitter : public LayoutController {
public:
    FitMode HorizontalFit() const { return _horizontalFit; }
    void SetHorizontalFit(FitMode fit) { Change(_horizontalFit, fit); }
    FitMode VerticalFit() const { return _verticalFit; }
    void SetVerticalFit(FitMode fit) { Change(_verticalFit, fit); }

    // Goes to the fields directly, not through the setters and their Change.
    static void Members(auto& self, auto&& v) { v("HorizontalFit", self._horizontalFit), v("VerticalFit", self._verticalFit); }

protected:
    // Handles one axis per call. An unconstrained one returns before anything is measured and
    // keeps its size; with a minimum of 40 and a preferred size of 120, MinSize asks for 40 and
    // PreferredSize for 120.
    void Place(LayoutAxis axis) override {
        const FitMode fit = axis == LayoutAxis::Horizontal ? _horizontalFit : _verticalFit;
        if (fit == FitMode::Unconstrained) return;
        const WantedSize wanted = WantedSizeOf(Owner(), axis);
        ResizeSelf(axis, fit == FitMode::MinSize ? wanted.Min : wanted.Preferred);
    }

private:
    FitMode _horizontalFit = FitMode::Unconstrained, _verticalFit = FitMode::Unconstrained;
};

}  // namespace platform
