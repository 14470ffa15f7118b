// How a page comes in and goes out: components on the page or below it, whose animations run side by side.
#pragma once

#include <optional>

#include "platform/scene/animation_curve.hpp"
#include "platform/scene/tween.hpp"
#include "platform/ui/canvas.hpp"

namespace Dorrik {

class PageTweener : public platform::Component {
public:
    float Delay = 0;  // in seconds, as the duration
    float Duration = 0.2f;
    platform::AnimationCurve Ease{{0, 0, 2, 2}, {1, 1, 0, 0}};

    // New at each call; none where nothing is to move.
    virtual std::optional<platform::Tween> ForwardTweener() = 0;
    virtual std::optional<platform::Tween> ReverseTweener() = 0;
    // Puts the target where the forward animation begins.
    virtual void InitOnCreate() = 0;

    static void Members(auto& self, auto&& v) { v("Delay", self.Delay), v("Duration", self.Duration), v("Ease", self.Ease); }
};

class VectorPageTweener : public PageTweener {
public:
    platform::Vec3 From{1, 1, 1};
    platform::Vec3 To{1, 1, 1};

    std::optional<platform::Tween> ForwardTweener() override { return MakeTween(From, To); }
    // Eased as the way in, not mirrored.
    std::optional<platform::Tween> ReverseTweener() override { return MakeTween(To, From); }
    void InitOnCreate() override { Update(From); }
    void WhenCreated() override { Prepare(); }

    static void Members(auto& self, auto&& v) {
        PageTweener::Members(self, v);
        v("From", self.From), v("To", self.To);
    }

protected:
    // Once, before the first value.
    virtual void InitTweenParams() = 0;
    virtual void UpdateValue(platform::Vec3 newValue) = 0;

private:
    // `start` is a member, read when the tween starts.
    platform::Tween MakeTween(const platform::Vec3& start, platform::Vec3 end);
    void Update(platform::Vec3 value);
    void Prepare();

    bool _prepared = false;
};

// Fades. Only the third components count.
class PageAlphaTweener : public VectorPageTweener {
public:
    using Needs = platform::CanvasGroup;

    // What a new one has in an editor: it fades in from nothing.
    void Reset();

protected:
    void InitTweenParams() override { _canvasGroup = Owner().Get<platform::CanvasGroup>(); }
    void UpdateValue(platform::Vec3 newValue) override;

private:
    platform::Handle<platform::CanvasGroup> _canvasGroup;
};

// Scales, relative to the scale that the object had at first.
class PageScaleTweener : public VectorPageTweener {
public:
    // What a new one has in an editor: it comes in a little too large and settles.
    void Reset();

protected:
    void InitTweenParams() override { originalScale = Owner().Transform().LocalScale(); }
    void UpdateValue(platform::Vec3 newValue) override;

private:
    platform::Vec3 originalScale;
};

}  // namespace Dorrik
