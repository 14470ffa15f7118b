// What is seen of an object in the scene.
#pragma once

#include <memory>

#include "platform/rendering/rendering.hpp"
#include "platform/scene/scene.hpp"

namespace platform {

class Renderer : public Component {
public:
    // The box in the world that holds all it draws.
    virtual Bounds WorldBounds() const = 0;
    // Whether it is in the picture of some active camera.
    bool IsSeen() const;

protected:
    // The box around one that is given in the object's own space.
    Bounds InWorld(const Bounds& box) const;
};

class MeshRenderer : public Renderer {
public:
    std::shared_ptr<platform::Mesh> Mesh;
    std::shared_ptr<platform::Material> Material;

    // Without a mesh, an empty box where the object stands.
    Bounds WorldBounds() const override;
    static void Members(auto& self, auto&& v) { v("Mesh", self.Mesh), v("Material", self.Material); }
};

// A picture in the scene, around the place of its object.
class SpriteRenderer : public Renderer {
public:
    std::shared_ptr<platform::Sprite> Sprite;
    std::int32_t SortingOrder = 0;  // higher ones cover lower ones

    Bounds WorldBounds() const override;
    static void Members(auto& self, auto&& v) { v("Sprite", self.Sprite), v("SortingOrder", self.SortingOrder); }
};

}  // namespace platform
