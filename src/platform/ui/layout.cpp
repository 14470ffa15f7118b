/*
 * Works out what room the parts of a tree want, then sizes and places them. MarkForLayout climbs
 * through the groups above an object to the topmost one and asks its first active controller for a
 * rebuild. Rebuild notes that object in laidOut and hands it to LayoutPass, which lists the parts
 * below and measures and places the widths, then the heights. Groups keep their child list and
 * wanted sizes from measuring to placing, so that order must hold.
 */
#include "platform/ui/layout.hpp"

#include <algorithm>
#include <limits>
#include <ranges>
#include <utility>

#include "platform/scene/world.hpp"

namespace platform {

namespace {

// The topmost object of the layouts that run right now.
const SceneObject* laidOut = nullptr;

template <class T>
T* FindActive(const SceneObject& object) {
    for (const auto& component : object.Components())
        if (component->IsActive())
            if (T* const found = CastTo<T>(component.get())) return found;
    return nullptr;
}

UiRectangle* RectangleOf(const SceneObject& object) { return CastTo<UiRectangle>(&object.Transform()); }

// Up to where groups count on the sizes of what is below them.
const SceneObject& Topmost(const SceneObject& object) {
    // Climbs only while the direct parent has an active group. An object without one ends the
    // climb, so what is below it is laid out on its own.
    const SceneObject* top = &object;
    while (top->Parent() && FindActive<LayoutGroup>(*top->Parent())) top = top->Parent();
    return *top;
}

// The wish of the highest priority; of equal ones the largest.
struct Wish {
    float Size = 0;
    std::int32_t Priority = std::numeric_limits<std::int32_t>::min();

    void Hear(const LayoutSizes& sizes, float (LayoutSizes::*size)() const, std::int32_t priority) {
        if (priority < Priority) return;  // measuring a text takes time
        const float wanted = (sizes.*size)();
        // Turns down negative wishes and NaN before Priority is raised, so they don't silence
        // lower priorities: -1 at priority 1 and 40 at priority 0 give 40, while 30 at priority 1
        // wins over that 40.
        if (!(wanted >= 0)) return;
        Size = priority > Priority ? wanted : std::max(Size, wanted);
        Priority = priority;
    }
};

}  // namespace

void MarkForLayout(const SceneObject& object) {
    // One controller is enough, as its run covers the tree; without an active one nothing is
    // asked.
    if (auto* const first = FindActive<LayoutController>(Topmost(object))) Ui::Current().Ask(*first, RebuildStage::Layout);
}

bool LayoutsRun() { return laidOut; }

WantedSize WantedSizeOf(const SceneObject& object, LayoutAxis axis) {
    const bool wide = axis == LayoutAxis::Horizontal;
    Wish min, preferred, flexible;
    for (const auto& component : object.Components()) {
        const auto* const sizes = component->IsActive() ? CastTo<const LayoutSizes>(component.get()) : nullptr;
        if (!sizes) continue;
        const std::int32_t priority = sizes->LayoutPriority();
        min.Hear(*sizes, wide ? &LayoutSizes::MinWidth : &LayoutSizes::MinHeight, priority);
        preferred.Hear(*sizes, wide ? &LayoutSizes::PreferredWidth : &LayoutSizes::PreferredHeight, priority);
        flexible.Hear(*sizes, wide ? &LayoutSizes::FlexibleWidth : &LayoutSizes::FlexibleHeight, priority);
    }
    return {min.Size, std::max(min.Size, preferred.Size), flexible.Size};
}

// One run over an object and what is below it, as far as there are groups to count on that. What runs on the way may change the
// tree, so the list is made first: who comes later asks for a run of its own. The next run uses its memory again.
class LayoutPass {
public:
    void Run(const SceneObject& top) {
        _parts.clear();
        Collect(top);
        for (const LayoutAxis axis : {LayoutAxis::Horizontal, LayoutAxis::Vertical}) Measure(axis), Place(axis);
    }

private:
    struct Part {
        platform::Component* Component;  // also one that was destroyed stays in memory to the end of the frame
        LayoutController* Controller;
        LayoutSizes* Sizes;
        bool TakesPart = true;  // until it misses a measurement
    };

    // From the leaves up.
    void Measure(LayoutAxis axis) {
        // Collect lists parents before children, so in reverse the children are measured before
        // the group that adds them up.
        for (Part& part : _parts | std::views::reverse) {
            // A part that missed a measurement may hold old sizes or children, so it stays out
            // even if it is switched on again.
            if (!part.Component->IsActive()) part.TakesPart = false;
            if (!part.TakesPart) continue;
            if (LayoutController* const controller = part.Controller) {
                controller->_sizeBefore = controller->Rectangle().Size();
                if (const UiRectangle* const parent = controller->ParentRectangle())
                    controller->_parentSizeBefore = parent->Size();
            }
            if (part.Sizes) axis == LayoutAxis::Horizontal ? part.Sizes->MeasureHorizontally() : part.Sizes->MeasureVertically();
        }
    }

    // From the top down.
    void Place(LayoutAxis axis) {
        for (const Part& part : _parts)
            if (part.Controller && part.TakesPart && part.Component->IsActive()) part.Controller->Place(axis);
    }

    void Collect(const SceneObject& object) {
        const bool hasGroup = FindActive<LayoutGroup>(object);
        // Groups come last: they place children in the size that the object itself has got.
        for (const bool groups : {false, true}) {
            for (const auto& component : object.Components()) {
                if (!component->IsActive() || (CastTo<LayoutGroup>(component.get()) != nullptr) != groups) continue;
                auto* const controller = CastTo<LayoutController>(component.get());
                auto* const sizes = CastTo<LayoutSizes>(component.get());
                if (controller || sizes) _parts.push_back({component.get(), controller, sizes});
            }
            // Without an active group here, the objects below have a topmost object and a run of
            // their own.
            if (!hasGroup) return;
        }
        for (const auto& child : object.Children())
            if (child->IsActive()) Collect(*child);
    }

    std::vector<Part> _parts;
};

UiRectangle* LayoutController::ParentRectangle() const {
    const SceneObject* const parent = Owner().Parent();
    return parent ? RectangleOf(*parent) : nullptr;
}

void LayoutController::WhenResized() {
    // In the tree that is being laid out, its turn comes after that of whoever resized it.
    if (&Topmost(Owner()) != laidOut) MarkForLayout(Owner());
}

void LayoutController::ResizeSelf(LayoutAxis axis, float size) {
    Vec2 wanted = Rectangle().Size();
    wanted.*Along(axis) = size;
    Rectangle().SetSize(wanted);
    const SceneObject* const parent = Owner().Parent();
    // WhenResized stays silent inside the running tree, so a parent group that measured with the
    // old size has to be marked here.
    if (Rectangle().Size().*Along(axis) != _sizeBefore.*Along(axis) && parent && FindActive<LayoutGroup>(*parent))
        MarkForLayout(*parent);
}

void LayoutController::ResizeParent(LayoutAxis axis, float size) {
    UiRectangle* const parent = ParentRectangle();
    if (!parent) return;
    Vec2 wanted = parent->Size();
    wanted.*Along(axis) = size;
    parent->SetSize(wanted);
    if (parent->Size().*Along(axis) != _parentSizeBefore.*Along(axis)) MarkForLayout(parent->Owner());
}

void LayoutController::Rebuild(RebuildStage) {
    // Clears laidOut on exceptions too; left set, it would make WhenResized ignore later resizes
    // in that tree.
    struct Scope {
        explicit Scope(const SceneObject& top) { laidOut = &top; }
        ~Scope() { laidOut = nullptr; }
    } const scope(Owner());
    // The pass and its list are used by all runs, so none may start inside another.
    World::Current().Part<LayoutPass>().Run(Owner());
}

void LayoutGroup::WhenDisabled() {
    LayoutController::WhenDisabled();
    if (!Owner().IsActive()) return;
    for (const auto& child : Owner().Children()) MarkForLayout(*child);  // what is below may have waited for this group's turn
}

// Makes the child list that the vertical measurement and both placements use again, so it has to
// come first. The sizes stay 0 until the group's own Measure fills them.
void LayoutGroup::MeasureHorizontally() {
    _children.clear();
    for (const auto& child : Owner().Children()) {
        if (!child->IsActive()) continue;
        UiRectangle* const rectangle = RectangleOf(*child);
        const auto* const element = FindActive<LayoutElement>(*child);
        if (rectangle && !(element && element->Ignored)) _children.push_back({rectangle, {}});
    }
    _wanted[0] = Measure(LayoutAxis::Horizontal);
}

WantedSize LayoutGroup::InLine(LayoutAxis axis, float spacing) const {
    // For an empty list the unsigned size() - 1 would wrap to a huge count. Children of minimum
    // 20, 30 and 50 with spacing 5 and padding 8 in all give 8 + 10 + 100 = 118.
    const float fixed = PaddingOf(axis) + (_children.empty() ? 0 : spacing * static_cast<float>(_children.size() - 1));
    WantedSize total{fixed, fixed, 0};
    for (const Child& child : _children) {
        total.Min += child.Size.Min;
        total.Preferred += child.Size.Preferred;
        total.Flexible += child.Size.Flexible;
    }
    total.Preferred = std::max(total.Min, total.Preferred);
    return total;
}

// The largest child decides, not the sum: minimums 20 and 50 with padding 8 give 58.
WantedSize LayoutGroup::SideBySide(LayoutAxis axis) const {
    const float padding = PaddingOf(axis);
    WantedSize total{padding, padding, 0};
    for (const Child& child : _children) {
        total.Min = std::max(total.Min, child.Size.Min + padding);
        total.Preferred = std::max(total.Preferred, child.Size.Preferred + padding);
        total.Flexible = std::max(total.Flexible, child.Size.Flexible);
    }
    total.Preferred = std::max(total.Min, total.Preferred);
    return total;
}

float LayoutGroup::PaddingOf(LayoutAxis axis) const {
    return axis == LayoutAxis::Horizontal ? _padding.Left + _padding.Right : _padding.Top + _padding.Bottom;
}

float LayoutGroup::Alignment(LayoutAxis axis) const {
    // The value 5, for example, gives 5 % 3 = 2, so 1 across, and 5 / 3 = 1, so 0.5 down.
    const int anchor = static_cast<int>(_childAlignment);  // row by row from the upper left
    return static_cast<float>(axis == LayoutAxis::Horizontal ? anchor % 3 : anchor / 3) / 2;
}

float LayoutGroup::StartOffset(LayoutAxis axis, float block) const {
    return PaddingBefore(axis) + (Length(axis) - PaddingOf(axis) - block) * Alignment(axis);
}

float LayoutGroup::LineStart(LayoutAxis axis, float length) const {
    const WantedSize& wanted = Wanted(axis);
    const bool aligned = wanted.Flexible == 0 && length > wanted.Preferred;
    // Preferred includes the padding, which StartOffset takes off itself, so it is subtracted here
    // to count only once.
    return aligned ? StartOffset(axis, wanted.Preferred - PaddingOf(axis)) : PaddingBefore(axis);
}

void LayoutGroup::PlaceChild(UiRectangle& child, LayoutAxis axis, float place) const {
    // With both anchors in one point the size delta is the size itself, and positions count from
    // the parent's upper left corner.
    constexpr Vec2 upperLeft{0, 1};
    if (child.AnchorMin() != upperLeft) child.SetAnchorMin(upperLeft);
    if (child.AnchorMax() != upperLeft) child.SetAnchorMax(upperLeft);
    const Vec2 size = child.SizeDelta();
    Vec2 position = child.AnchoredPosition();
    // The position is that of the pivot, and y grows upwards: at place 10, a child of 40 with its
    // pivot in the middle gets x = 30 or y = -30.
    if (axis == LayoutAxis::Horizontal) position.x = place + size.x * child.Pivot().x;
    else position.y = -place - size.y * (1 - child.Pivot().y);
    child.SetAnchoredPosition(position);
}

void LayoutGroup::PlaceChild(UiRectangle& child, LayoutAxis axis, float place, float size) const {
    Vec2 delta = child.SizeDelta();
    delta.*Along(axis) = std::max(size, 0.0f);
    // The size has to be set before placing, which reads it back from SizeDelta to find the pivot.
    child.SetSizeDelta(delta);
    PlaceChild(child, axis, place);
}

}  // namespace platform
