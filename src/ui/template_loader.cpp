/*
 * Makes the instance and lays it out under the owner. LoadTemplate prefers the template object,
 * otherwise asks PageMgr::PageLoader for the path, and keeps the result in Go, which blocks a
 * second load. The layout steps run only once there is an instance.
 */
#include "ui/template_loader.hpp"

#include "platform/scene/component_registry.hpp"
#include "platform/scene/world.hpp"
#include "platform/ui/rectangle.hpp"
#include "ui/page_mgr.hpp"

namespace Dorrik {

void TemplateLoader::LoadTemplate() {
    if (Go) return;
    platform::World& world = platform::World::Current();
    if (Template) {
        Go = &world.Instantiate(*Template, &Owner());
    } else if (!TemplatePath.empty() && PageMgr::PageLoader) {
        if (const auto original = PageMgr::PageLoader(TemplatePath)) {
            Go = &world.Instantiate(*original, &Owner());
            Go->Name = TemplatePath;
        }
    }
    // Go stays null here, so a later call tries again.
    if (!Go) return;

    Go->SetSiblingIndex(SiblingIndex);
    auto* const rectangle = Go->Get<platform::UiRectangle>();
    if (ResetPos && rectangle) rectangle->SetAnchoredPosition({Position.x, Position.y});
    else if (ResetPos) Go->Transform().SetLocalPosition(Position);
    Go->Transform().SetLocalRotation(Rotation);
    Go->Transform().SetLocalScale(Scale);
    // Squared, so a negative size counts too; below a length of 0.00001 the template's own size
    // stays.
    const bool hasSize = SizeDelta.x * SizeDelta.x + SizeDelta.y * SizeDelta.y >= 1e-10f;
    if (hasSize && rectangle) rectangle->SetSizeDelta(SizeDelta);
}

static const platform::RegisterComponents<TemplateLoader> registered;

}  // namespace Dorrik
