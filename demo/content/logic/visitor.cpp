// Stands in for the player and the screen: it tells what the home page shows, and presses its button.
#include "platform/basics/console.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/ui.hpp"
#include "ui/page_mgr.hpp"

namespace Dorrik::HomeLogic {

namespace {

void AddTexts(const platform::SceneObject& object, std::string& texts) {
    if (const auto* label = object.Get<platform::Label>()) texts += "  [" + label->Text() + "]";
    for (const auto& child : object.Children()) AddTexts(*child, texts);
}

void Tell(const AbstractPage& page) {
    std::string texts = page.PageName + ":";
    AddTexts(page.Owner(), texts);
    platform::Console::Info(texts);
}

}  // namespace

class Visitor : public platform::Component {
public:
    void WhenStarted() override {
        const AbstractPage& home = *PageMgr::CurrentBasePage();
        Tell(home);
        platform::Ui::Current().Click(*home.Owner().FindChild("Build"));
        Tell(home);
    }
};

static const platform::RegisterComponents<Visitor> registered;

}  // namespace Dorrik::HomeLogic
