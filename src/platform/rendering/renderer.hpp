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
};

class MeshRenderer : public Renderer {
public:
    std::shared_ptr<platform::Mesh> Mesh;
    std::shared_ptr<platform::Material> Material;

    // Without a mesh, an empty box where the object stands.
    Bounds WorldBounds() const override;
};

}  // namespace platform
