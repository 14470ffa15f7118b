// Scales the canvas on its object with the screen, so that layouts can be made for one reference size.
#pragma once

#include "platform/ui/canvas.hpp"

namespace platform {

class CanvasScaler : public Component {
public:
    using Needs = UiRectangle;

    // In units of the canvas. Sizes that aren't positive leave the canvas as it is.
    Vec2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vec2 size);
    // 0: the canvas is as wide as the reference. 1: as high. In between its scale lies between those of the two.
    float MatchWeight() const { return _matchWeight; }
    void SetMatchWeight(float weight);

    void WhenEnabled() override { Scale(); }
    void EachFrame() override { Scale(); }  // the screen may have changed

    static void Members(auto& self, auto&& v) { v("ReferenceSize", self._referenceSize), v("MatchWeight", self._matchWeight); }

protected:
    virtual void Scale();

private:
    Vec2 _referenceSize{800, 600};
    float _matchWeight = 0;
};

}  // namespace platform
