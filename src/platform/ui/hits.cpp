/*
 * Finds the object under a point of the screen and tells Ui of presses and releases there. HitAt
 * collects the topmost active canvases, orders them from back to front and searches them from the
 * front. Topmost walks the tree of a canvas against the drawing order and stops at the first
 * object that is hit.
 */
#include "platform/ui/hits.hpp"

#include <algorithm>
#include <ranges>
#include <vector>

#include "platform/scene/world.hpp"
#include "platform/ui/graphic.hpp"

namespace platform {

namespace {

// Only the topmost ones: those inside are drawn with them.
void FindCanvases(const SceneObject& object, std::vector<const Canvas*>& found) {
    if (!object.IsActive()) return;
    // The descent ends here; canvases further inside are searched by Topmost with the rest of the
    // tree.
    if (const auto* const canvas = object.Get<Canvas>(); canvas && canvas->IsActive()) return found.push_back(canvas);
    for (const auto& child : object.Children()) FindCanvases(*child, found);
}

bool Covers(const UiRectangle& rectangle, Vec2 screenPoint, const Camera* camera) {
    const std::optional<Vec2> point = rectangle.SeenAt(screenPoint, camera);
    if (!point || !Contains(rectangle.Area(), *point)) return false;
    if (!camera) return true;
    const Ray ray = Camera::RayThrough(camera, screenPoint);
    return Dot(rectangle.ToWorld({point->x, point->y, 0}) - ray.Origin, ray.Direction) >= 0;  // not behind the camera
}

// What is drawn last is on top: children over their parent, the last child over the others.
SceneObject* Topmost(SceneObject& object, Vec2 screenPoint, const Camera* camera) {
    if (!object.IsActive()) return nullptr;
    const Graphic* hit = nullptr;
    for (const auto& component : object.Components()) {
        if (!component->IsActive()) continue;
        // One active filter that refuses shuts out the object and everything below it.
        if (const auto* const filter = CastTo<const HitFilter>(component.get()))
            if (!filter->AcceptsHit(screenPoint, camera)) return nullptr;
        if (const auto* const graphic = CastTo<const Graphic>(component.get()))
            if (graphic->TakesHits() && !graphic->Hidden) hit = graphic;
    }
    for (const auto& child : object.Children() | std::views::reverse)
        if (SceneObject* const found = Topmost(*child, screenPoint, camera)) return found;
    // The object's own area is checked after the children, which can reach beyond it and still be
    // hit there.
    return hit && Covers(hit->Rectangle(), screenPoint, camera) ? &object : nullptr;
}

}  // namespace

Hit HitAt(Vec2 screenPoint) {
    std::vector<const Canvas*> canvases;
    for (const auto& root : World::Current().Roots()) FindCanvases(*root, canvases);
    // What lies right on the screen covers what a camera sees.
    std::ranges::stable_sort(canvases, [](const Canvas* a, const Canvas* b) {
        // Canvases with depth 1, no camera and depth 0 are sorted as 0, 1, none, and the reversed
        // loop starts with none. Equal ones keep the order of the tree, so the later one is tried
        // first.
        return a->Camera && (!b->Camera || a->Camera->Depth < b->Camera->Depth);
    });
    for (const Canvas* const canvas : canvases | std::views::reverse) {
        Camera* const camera = canvas->Camera.Get();
        if (SceneObject* const found = Topmost(canvas->Owner(), screenPoint, camera)) return {found, camera};
    }
    return {};
}

void PressAt(Vec2 screenPoint, PointerButton button, int finger) {
    const Hit hit = HitAt(screenPoint);
    Ui::Current().Press(hit.Object, {screenPoint, button, hit.Camera, finger});
}

void ReleaseAt(Vec2 screenPoint, PointerButton button, int finger) {
    // Looked up anew, so it can be another object than the one that was pressed, or none.
    const Hit hit = HitAt(screenPoint);
    Ui::Current().Release(hit.Object, {screenPoint, button, hit.Camera, finger});
}

}  // namespace platform
