/*
 * Merges the meshes of all active RichImage and RichText elements on and below its object into
 * one. Elements call MarkAbove when their mesh changes or they are disabled, which only sets a
 * flag; EachFrameLate then merges once. OnCombineMesh collects the elements, sorts them by depth,
 * brings them into its own space and hands the result to a MeshRenderer.
 */
#include "widgets/text/rich_text_render.hpp"

#include <algorithm>
#include <functional>
#include <vector>

#include "platform/scene/component_registry.hpp"
#include "widgets/text/rich_image.hpp"
#include "widgets/text/rich_text.hpp"

namespace {

// The pointer is borrowed from the element and is used only within one merge.
struct MeshOrder {
    const platform::Mesh* Mesh;
    float Z;  // the farther ones are drawn first
    platform::Affine ToRoot;
};

// The active ones with a mesh, parents first.
template <class T>
void Collect(const platform::SceneObject& object, std::vector<const T*>& found) {
    // An inactive object hides everything below it as well.
    if (!object.IsActive()) return;
    if (const T* const element = object.Get<T>(); element && element->IsActive() && element->Mesh()) found.push_back(element);
    for (const auto& child : object.Children()) Collect(*child, found);
}

}  // namespace

void RichTextRender::MarkAbove(const platform::Component& element) {
    if (auto* const render = element.Owner().GetHereOrAbove<RichTextRender>()) render->MarkDirty();
}

void RichTextRender::EachFrameLate() {
    if (!m_dirty) return;
    m_dirty = false;
    OnCombineMesh();
}

void RichTextRender::OnCombineMesh() {
    std::vector<const RichImage*> images;
    std::vector<const RichText*> texts;
    Collect(Owner(), images);
    Collect(Owner(), texts);

    // Vertices go from the element to the world and from there into this object's space, so moving
    // this object needs no new merge.
    const platform::Affine toRoot = Owner().Transform().LocalToWorld().Inverse();
    std::vector<MeshOrder> orders;
    std::shared_ptr<platform::Material> material;
    const auto add = [&](const auto& element) {
        const platform::Transform& place = element.Owner().Transform();
        orders.push_back({element.Mesh().get(), place.LocalPosition().z, toRoot * place.LocalToWorld()});
        // Images are added first, so a text's material is used only when there is no image with
        // one.
        if (!material) material = element.Material();
    };
    for (const RichImage* image : images) add(*image);
    for (const RichText* text : texts) add(*text);
    // An element at z = 5 comes before one at 2. At equal z the order of adding stays, so texts
    // are drawn over images.
    std::ranges::stable_sort(orders, std::ranges::greater(), &MeshOrder::Z);

    if (m_mesh) *m_mesh = {};
    if (orders.empty()) {
        // Without a mesh of its own this component has not used the renderer yet and leaves it
        // alone.
        if (auto* const renderer = Owner().Get<platform::MeshRenderer>(); renderer && m_mesh) renderer->SetEnabled(false);
        return;
    }
    if (!m_mesh) m_mesh = std::make_shared<platform::Mesh>();
    for (const MeshOrder& order : orders) m_mesh->Append(*order.Mesh, order.ToRoot);
    auto& renderer = RichTextCommon::GetOrAddComponent<platform::MeshRenderer>(Owner());
    renderer.Mesh = m_mesh;
    renderer.Material = material;
    // An earlier merge without elements may have switched it off.
    renderer.SetEnabled(true);
}

static const platform::RegisterComponents<RichTextRender> registered;
