// Game logic with a page: a text, a list and a button.
#include "core/texts/language_manager.hpp"
#include "platform/rendering/font.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/ui/label.hpp"
#include "startup/update_step.hpp"
#include "ui/bindings/collection_bindings.hpp"
#include "ui/bindings/text_bindings.hpp"
#include "ui/page_mgr.hpp"

namespace Dorrik::HomeLogic {

// An entry of the list, which pages/Building.json shows.
class Building : public UIBinding::ItemContext {
public:
    UIBinding::Property<std::string> Name;  // the key of its text

    explicit Building(std::string name) : Name(std::move(name)) {}
    static void Members(auto& self, auto&& v) { v("Name", self.Name); }

protected:
    void OnBinding() override { BindModel(*this, ModelView()); }
};

class HomePage : public AbstractPage {
public:
    UIBinding::IntProperty Gold{100};
    UIBinding::Collection<Building> Buildings;

    void Build() {
        if (Gold < 60) return;
        Gold.SetValue(Gold - 60);
        Buildings.Add(std::make_shared<Building>("Factory"));
    }

    // What pages/HomePage.json names as paths.
    static void Members(auto& self, auto&& v) {
        AbstractPage::Members(self, v);
        v("Gold", self.Gold), v("Buildings", self.Buildings), v("Build", &HomePage::Build);
    }

protected:
    void OnCreate() override {
        BindModel(*this, Owner().Get<UIBinding::ModelView>());
        Buildings.Add(std::make_shared<Building>("Barracks"));
    }
    void OnBringIn() override {}
};

// Stands on the canvas of all pages. It fills what the client leaves to the game, and shows the first one.
class Home : public platform::Component {
public:
    using Needs = platform::Canvas;

    void WhenStarted() override {
        platform::Label::DefaultFont = platform::LoadAsset<platform::Font>("DejaVuSans");
        UIBinding::TextBinding::I18NModifier = [](const std::string& key) { return LanguageMgr::GetValue(key); };
        PageMgr::PageLoader = DefaultAssetUpdateStep::LoadAsset<platform::SceneObject>;
        UIBinding::ItemCollectionBinding::TemplateLoader = DefaultAssetUpdateStep::LoadAsset<platform::SceneObject>;
        PagePathPoint::DefaultBasePageName = "HomePage";

        PageMgr::Init(*Owner().Get<platform::Canvas>(), *Owner().Get<platform::UiRectangle>());
        PageMgr::ShowBasePage<HomePage>();
    }
};

static const platform::RegisterComponents<HomePage, Home> registered;

}  // namespace Dorrik::HomeLogic
