// Draws the texts and images on and below its object as one mesh, with the material of the first of them.
#pragma once

#include <memory>

#include "platform/rendering/renderer.hpp"

class RichTextRender : public platform::Component {
public:
    // The mesh is merged anew in the next frame, once for all that changed.
    void MarkDirty() { m_dirty = true; }
    // The nearest one on the component's object or above, if there is one.
    static void MarkAbove(const platform::Component& element);

    void WhenEnabled() override { MarkDirty(); }
    void EachFrameLate() override;
    void OnCombineMesh();

private:
    std::shared_ptr<platform::Mesh> m_mesh;
    bool m_dirty = false;
};
