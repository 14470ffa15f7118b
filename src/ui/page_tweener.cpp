#include "ui/page_tweener.hpp"

#include <utility>

#include "platform/scene/component_registry.hpp"

namespace Dorrik {

platform::Tween VectorPageTweener::MakeTween(const platform::Vec3& start, platform::Vec3 end) {
    // The tween ends with its target, so that neither function outlives this.
    auto tween = platform::TweenTo<platform::Vec3>([&start] { return start; }, [this](platform::Vec3 value) { Update(value); },
                                                   end, Duration);
    tween.Delay = Delay;
    tween.Ease = Ease;
    tween.Target = this;
    return tween;
}

void VectorPageTweener::Update(platform::Vec3 value) {
    Prepare();
    UpdateValue(value);
}

// A page that was loaded ahead is put into its start state before its components are created.
void VectorPageTweener::Prepare() {
    if (!std::exchange(_prepared, true)) InitTweenParams();
}

void PageAlphaTweener::Reset() {
    Delay = 0, Duration = 0.2f;
    From = {0, 0, 0}, To = {1, 1, 1};
}

void PageAlphaTweener::UpdateValue(platform::Vec3 newValue) {
    if (_canvasGroup) _canvasGroup->Alpha = newValue.z;
}

void PageScaleTweener::Reset() {
    Delay = 0, Duration = 0.2f;
    From = {1.1f, 1.1f, 1.1f}, To = {1, 1, 1};
}

void PageScaleTweener::UpdateValue(platform::Vec3 newValue) {
    Owner().Transform().SetLocalScale({newValue.x * originalScale.x, newValue.y * originalScale.y, newValue.z * originalScale.z});
}

static const platform::RegisterComponents<PageAlphaTweener, PageScaleTweener> registered;

}  // namespace Dorrik
