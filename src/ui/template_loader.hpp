// Puts an instance of a template under its object, so that a screen can be made of pieces that other screens use too.
#pragma once

#include <cstdint>
#include <string>

#include "platform/scene/scene.hpp"

namespace Dorrik {

class TemplateLoader : public platform::Component {
public:
    platform::Handle<platform::SceneObject> Template;  // before the path
    std::string TemplatePath;                          // for PageMgr::PageLoader
    bool LoadOnAwake = true;
    std::int32_t SiblingIndex = 0;
    // What the instance gets instead of the template's own. Rotation and scale always count, the size where it isn't zero.
    bool ResetPos = false;
    platform::Vec3 Position;
    platform::Quaternion Rotation = platform::Quaternion::Identity();
    platform::Vec3 Scale{1, 1, 1};
    platform::Vec2 SizeDelta;

    platform::Handle<platform::SceneObject> Go;  // the instance

    // Does nothing while the instance lives.
    void LoadTemplate();
    // For an editor in which the game stands still. A running game keeps the instance.
    void DestroyTemplate() {}

    void WhenCreated() override {
        if (LoadOnAwake) LoadTemplate();
    }

    static void Members(auto& self, auto&& v) {
        v("Template", self.Template), v("TemplatePath", self.TemplatePath), v("LoadOnAwake", self.LoadOnAwake);
        v("SiblingIndex", self.SiblingIndex), v("ResetPos", self.ResetPos), v("Position", self.Position);
        v("Rotation", self.Rotation), v("Scale", self.Scale), v("SizeDelta", self.SizeDelta), v("Go", self.Go);
    }
};

}  // namespace Dorrik
