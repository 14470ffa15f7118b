/*
 * Builds widgets from scene objects: each widget keeps a value and shows it by changing those
 * objects. Toggle and Slider do so when the value is set and again when they are enabled, while
 * Dropdown refreshes its caption late in every frame. Opening a dropdown lays a curtain over the
 * canvas and puts a copy of the list on it, which FillList gives an item for each option. A tap on
 * an item leads through Choose to Close and SetValue.
 */
#include "platform/ui/controls.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/scene/world.hpp"
#include "platform/ui/hits.hpp"

namespace platform {

namespace {

// The object in a copy that stands where the part does in the original; null when that isn't inside.
SceneObject* InCopy(SceneObject& copy, const SceneObject& original, const SceneObject* part) {
    // Climbs from the part to the original, then descends the copy by the same sibling indexes:
    // child 2 of child 0 becomes copy.Children()[0]->Children()[2]. The copy must still have its
    // children in the original's order along that path.
    if (!part || part == &original) return part ? &copy : nullptr;
    const SceneObject* const parent = InCopy(copy, original, part->Parent());
    return parent ? parent->Children()[static_cast<std::size_t>(part->SiblingIndex())].get() : nullptr;
}

void Show(const DropdownOption& option, Label* text, Image* image) {
    if (text && text->Text() != option.Text) text->SetText(option.Text);
    if (!image) return;
    image->SetSprite(option.Image);
    image->SetEnabled(option.Image != nullptr);
}

}  // namespace

void Toggle::SetIsOn(bool on) {
    // _on is new before anyone is told, so listeners read the new state. Keep Changed last: a
    // listener may destroy this toggle, as Dropdown::Choose does by closing the list.
    if (std::exchange(_on, on) == on) return;
    ShowMark();
    Changed(on);
}

void Toggle::WhenEnabled() {
    Selectable::WhenEnabled();
    ShowMark();
}

void Toggle::ShowMark() {
    if (Mark) Mark->SetEnabled(_on);
}

void Slider::SetValue(float value) {
    // Rounds first and clamps afterwards, so the value stays within ends that aren't whole: with a
    // maximum of 2.5, 2.8 becomes 3 and then 2.5. If the ends are crossed, the minimum wins.
    _value = std::max(std::min(_wholeNumbers ? std::nearbyint(value) : value, _maxValue), _minValue);
    ShowValue();
}

void Slider::SetMinValue(float min) {
    _minValue = min;
    SetValue(_value);
}

// Set the ends before the value: 5 written while the maximum is 1 becomes 1, and a later maximum
// of 10 doesn't bring it back.
void Slider::SetMaxValue(float max) {
    _maxValue = max;
    SetValue(_value);
}

void Slider::SetWholeNumbers(bool whole) {
    _wholeNumbers = whole;
    SetValue(_value);
}

void Slider::WhenEnabled() {
    Selectable::WhenEnabled();
    ShowValue();
}

void Slider::ShowValue() {
    const float share = Share();
    if (Fill) {
        Fill->SetAnchorMin({0, Fill->AnchorMin().y});
        Fill->SetAnchorMax({share, Fill->AnchorMax().y});
    }
    if (Knob) {
        Knob->SetAnchorMin({share, Knob->AnchorMin().y});
        Knob->SetAnchorMax({share, Knob->AnchorMax().y});
    }
}

const UiRectangle& Slider::Track() const {
    const UiRectangle* const part = Knob ? Knob.Get() : Fill.Get();
    const SceneObject* const parent = part ? part->Owner().Parent() : nullptr;
    const auto* const track = parent ? CastTo<const UiRectangle>(&parent->Transform()) : nullptr;
    return track ? *track : static_cast<const UiRectangle&>(Owner().Transform());
}

float Slider::ShareUnder(const PointerEvent& event) const {
    // Not clamped here, since SetValue does that. On a track from -100 with width 200, a pointer
    // at 50 gives 0.75.
    const Rect area = Track().Area();
    return area.width > 0 ? (Track().FromScreen(event.Position, event.Camera.Get()).x - area.x) / area.width : 0;
}

void Slider::WhenPressed(const PointerEvent& event) {
    Selectable::WhenPressed(event);
    if (!Hears(event)) return;
    const bool onKnob = Knob && Contains(Knob->Area(), Knob->FromScreen(event.Position, event.Camera.Get()));
    // Keeps the knob from jumping: taken at 0.53 while the share is 0.5, _grabbed is 0.03, and a
    // drag to 0.73 gives 0.7. Beside the knob it must be 0 before WhenDragged brings the value to
    // the finger.
    _grabbed = onKnob ? ShareUnder(event) - Share() : 0;
    if (!onKnob) WhenDragged(event);
}

void Slider::WhenDragged(const PointerEvent& event) {
    if (Hears(event)) SetValue(_minValue + (ShareUnder(event) - _grabbed) * (_maxValue - _minValue));
}

void Slider::WhenTyped(std::span<const KeyEvent> keys) {
    if (!Interactable()) return;
    const float step = _wholeNumbers ? 1 : (_maxValue - _minValue) / 10;
    for (const KeyEvent& key : keys) {
        if (key.Code == Key::Left) SetValue(_value - step);
        if (key.Code == Key::Right) SetValue(_value + step);
    }
}

void Dropdown::SetValue(std::int32_t index) {
    if (std::exchange(_value, index) != index) Changed(index);
}

// Options come and go without a word.
void Dropdown::EachFrameLate() {
    static const DropdownOption none;
    const bool isThere = _value >= 0 && _value < std::ssize(Options);
    Show(isThere ? Options[static_cast<std::size_t>(_value)] : none, Caption.Get(), CaptionImage.Get());
}

void Dropdown::WhenDisabled() {
    // The curtain hangs under the canvas and not under the dropdown, so it has to be removed here.
    Close();
    Selectable::WhenDisabled();
}

void Dropdown::Open() {
    Canvas* canvas = nullptr;
    // Goes on to the root, so the last canvas found, the topmost one, gets the curtain.
    for (const SceneObject* above = &Owner(); above; above = above->Parent())
        if (auto* const found = above->Get<Canvas>()) canvas = found;
    if (!IsActive() || _curtain || !canvas || !List || !Item || Options.empty()) return;

    // On top of everything, so that a tap beside the list closes it and does nothing else.
    World& world = World::Current();
    SceneObject& curtain = world.Create(Owner().Name + " Curtain", &canvas->Owner());
    _curtain = &curtain;
    curtain.Add<Graphic>().SetColor({});
    curtain.Add<Button>().Clicked.Add({this, &Dropdown::Close});
    auto& all = static_cast<UiRectangle&>(curtain.Transform());
    all.SetAnchorMin({0, 0});
    all.SetAnchorMax({1, 1});
    all.SetSizeDelta({});

    SceneObject& list = world.Instantiate(List->Owner(), &curtain);
    auto& place = static_cast<UiRectangle&>(list.Transform());
    const Vec3 scale = List->LocalToWorld().Scale(), ofCanvas = all.LocalToWorld().Scale();
    place.SetAnchorMin({0.5f, 0.5f});
    place.SetAnchorMax({0.5f, 0.5f});
    place.SetSizeDelta(List->Size());
    place.SetPosition(List->Position());
    place.SetRotation(List->Rotation());
    // The copy has the curtain as its parent, so its scale is made relative to that: 0.5 in the
    // world on a canvas of 0.25 gives 2.
    place.SetLocalScale({scale.x / ofCanvas.x, scale.y / ofCanvas.y, 1});
    FillList(list);
    // Near the lower edge of the canvas it stands on that.
    const float outside = all.Area().y - (place.LocalPosition().y + place.Area().y * place.LocalScale().y);
    if (outside > 0) place.SetLocalPosition(place.LocalPosition() + Vec3{0, outside, 0});
    list.SetActive(true);
}

void Dropdown::FillList(SceneObject& list) {
    SceneObject* const original = InCopy(list, List->Owner(), &Item->Owner());
    if (!original || original == &list) return;
    const float height = static_cast<const UiRectangle&>(Item->Owner().Transform()).Size().y;
    auto& column = static_cast<UiRectangle&>(original->Parent()->Transform());
    column.SetSize({column.Size().x, height * static_cast<float>(Options.size())});
    for (std::int32_t i = 0; i < std::ssize(Options); ++i) {
        SceneObject& item = World::Current().Instantiate(*original, original->Parent());
        const auto part = [&]<class T>(const Handle<T>& of) -> T* {
            // ItemText and ItemImage name parts of the template, so the path is read there, where
            // the items added to the open list shift no index.
            SceneObject* const found = of ? InCopy(item, Item->Owner(), &of->Owner()) : nullptr;
            return found ? found->Get<T>() : nullptr;
        };
        Show(Options[static_cast<std::size_t>(i)], part(ItemText), part(ItemImage));

        auto& place = static_cast<UiRectangle&>(item.Transform());
        place.SetAnchorMin({place.AnchorMin().x, 1});
        place.SetAnchorMax({place.AnchorMax().x, 1});
        place.SetSizeDelta({place.SizeDelta().x, height});
        // Measured from the column's top edge to the item's pivot: with height 30 and pivot 0.5
        // the items lie at -15, -45, -75.
        place.SetAnchoredPosition({place.AnchoredPosition().x, -height * (static_cast<float>(i) + 1 - place.Pivot().y)});

        Toggle& toggle = *item.Get<Toggle>();
        // Comes before the listener is added; otherwise marking the chosen item would call Choose
        // and close the list while it is being filled.
        toggle.SetIsOn(i == _value);
        toggle.Changed.Add([this, i](bool) { Choose(i); });  // also when it is the one that was chosen before
        item.SetActive(true);
    }
    World::Current().DestroyNow(*original);
}

void Dropdown::Choose(std::int32_t index) {
    Close();
    if (index < std::ssize(Options)) SetValue(index);  // they may have changed since the list opened
}

void Dropdown::Close() {
    // _curtain isn't cleared: Open counts on the handle testing false once its object is
    // destroyed.
    if (_curtain) World::Current().DestroyNow(*_curtain);
}

}  // namespace platform
