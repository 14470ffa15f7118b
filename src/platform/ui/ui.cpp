#include "platform/ui/ui.hpp"

#include <utility>

#include "platform/basics/console.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/graphic.hpp"

namespace platform {

namespace {

// The component as a handler, while it is active.
ClickHandler* AsHandler(Component& component) { return component.IsActive() ? dynamic_cast<ClickHandler*>(&component) : nullptr; }

SceneObject* NearestHandler(SceneObject* object) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (AsHandler(*component)) return object;
    return nullptr;
}

}  // namespace

Ui::Ui() { World::Current().Drawing.Add({this, &Ui::Rebuild}); }

Ui& Ui::Current() { return World::Current().Part<Ui>(); }

void Ui::Press(SceneObject* hit) {
    _pressed = NearestHandler(hit);
    Select(_pressed.Get());
}

void Ui::Release(SceneObject* hit, const PointerEvent& event) {
    const Handle<SceneObject> pressed = std::exchange(_pressed, nullptr);
    if (!pressed || pressed != NearestHandler(hit)) return;
    const std::vector<std::shared_ptr<Component>> components(pressed->Components().begin(), pressed->Components().end());
    for (const auto& component : components) {
        try {
            if (ClickHandler* handler = AsHandler(*component)) handler->WhenClicked(event);
        } catch (...) { Console::Exception(std::current_exception(), component.get()); }
    }
}

void Ui::WaitForRebuild(Graphic& graphic) {
    if (std::exchange(graphic._waits, true)) return;
    _waiting.push_back(std::static_pointer_cast<Graphic>(graphic.shared_from_this()));
}

// What is marked again after its turn waits for the next frame, so that two that mark each other don't hold this one up.
void Ui::Rebuild() {
    for (std::size_t i = 0; i < _waiting.size(); ++i) {
        const auto graphic = _waiting[i];
        graphic->Rebuild(Graphic::layout, &Graphic::RebuildLayout);
    }
    for (const auto& graphic : std::exchange(_waiting, {})) {
        graphic->Rebuild(Graphic::vertices, &Graphic::RebuildVertices);
        graphic->Rebuild(Graphic::material, &Graphic::RebuildMaterial);
        graphic->_waits = false;
        if (graphic->_marks) WaitForRebuild(*graphic);
    }
}

}  // namespace platform
