// A whole screen of a game, from its template to its end: a shop with a list of offers, a slider, texts and a button.
#include "pages_test.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/ui/controls.hpp"
#include "platform/ui/label.hpp"
#include "platform/ui/templates.hpp"
#include "platform/ui/ui.hpp"
#include "ui/bindings/collection_bindings.hpp"
#include "ui/bindings/text_bindings.hpp"
#include "ui/model_view.hpp"

using namespace Dorrik;
using namespace Dorrik::UIBinding;
using testing::ElementsAre;

namespace Game {

// One entry of the shop's list. The names given in Members are the paths that the bindings in the
// offer template look up.
class Offer : public ItemContext {
public:
    Property<std::string> Name;
    IntProperty Price;

    Offer(std::string name, int price) : Name(std::move(name)), Price(price) {}
    static void Members(auto& self, auto&& v) { v("Name", self.Name), v("Price", self.Price); }

protected:
    // Connects the members to the view that shows this offer.
    void OnBinding() override { BindModel(*this, ModelView()); }
};

// The page under test: its properties feed the labels, the slider and the list, and the Buy button
// calls back into it.
class ShopPage : public AbstractPage {
public:
    IntProperty Gold{100}, Amount{1};
    Property<std::string> Chosen{"nothing"};
    Collection<Offer> Offers;

    void Buy() {
        // Needs a selected offer, since the next line dereferences it. The template guards this by
        // keeping the button disabled while Chosen is "nothing".
        const auto offer = Offers.SelectedItem();
        // Runs the handlers of Gold at once, while the offer is still in the list. The language
        // test below relies on being called in the middle of this method.
        Gold.SetValue(Gold - Amount * offer->Price);
        Offers.Remove(offer);
    }

    static void Members(auto& self, auto&& v) {
        // The members of the base page are visited first, then the page's own. Buy is passed as a
        // method, so a click binding can find it by name like a property.
        AbstractPage::Members(self, v);
        v("Gold", self.Gold), v("Amount", self.Amount), v("Chosen", self.Chosen), v("Offers", self.Offers);
        v("Buy", &ShopPage::Buy);
    }

protected:
    void OnCreate() override {
        // The word class makes the name mean the type even where a member of the same name would
        // hide it.
        BindModel(*this, Owner().Get<class ModelView>());
        // Copies the text of the name, so the order label keeps showing it after the offer has
        // been removed.
        Offers.OnItemClick.Add([this](const std::shared_ptr<Offer>& offer) { Chosen.SetValue(offer->Name.GetValue()); });
    }
    void OnBringIn() override {}
};

// Registers the page when the program starts, so that the template can name it as "Game.ShopPage".
static const platform::RegisterComponents<ShopPage> registered;

// Every Path names an entry in ShopPage::Members. The part of a format between dollar signs is a
// key for translation: without a modifier "{0} $gold$" shows "100 gold". The condition on the Buy
// button is inverted, so it can be clicked once Chosen is something other than "nothing".
constexpr const char* pageText = R"({
  "Name": "ShopPage",
  "Components": [{"Type": "platform.UiRectangle"}, {"Type": "Game.ShopPage"}, {"Type": "Dorrik.UIBinding.RootModelView"}],
  "Children": [
    {"Name": "Gold", "Components": [
      {"Type": "platform.Label"},
      {"Type": "Dorrik.UIBinding.Widgets.UiTextBinding", "Members": {"Path": "Gold", "Format": "{0} $gold$"}}]},
    {"Name": "Amount", "Components": [
      {"Type": "platform.Slider"},
      {"Type": "Dorrik.UIBinding.Widgets.UiSliderBinding", "Members": {"Path": "Amount", "Max": 10}}]},
    {"Name": "Order", "Components": [
      {"Type": "platform.Label"},
      {"Type": "Dorrik.UIBinding.Widgets.UiMultiTextBinding", "Members": {
        "Paths": ["Amount", "Chosen"], "Format": "{0} x {1}"}}]},
    {"Name": "Offers", "Components": [
      {"Type": "platform.UiRectangle"},
      {"Type": "Dorrik.UIBinding.Widgets.UiItemCollectionBinding", "Members": {"Path": "Offers", "TemplatePath": "Offer"}}]},
    {"Name": "Buy", "Components": [
      {"Type": "platform.Button"},
      {"Type": "Dorrik.UIBinding.Widgets.UiOnClickBinding", "Members": {"Path": "Buy"}},
      {"Type": "Dorrik.UIBinding.Widgets.UiInteractableBinding", "Members": {
        "Path": "Chosen", "CheckType": "EqualToString", "StringReference": "nothing", "Invert": true}}]}]
})";

// The view of one offer. The button sits on the root and the label on a child, so a click on the
// name has to find its way up to the button.
constexpr const char* offerText = R"({
  "Name": "Offer",
  "Components": [{"Type": "platform.Button"}, {"Type": "Dorrik.UIBinding.ItemModelView"},
                 {"Type": "Dorrik.UIBinding.Widgets.UiClickItemBinding"}],
  "Children": [
    {"Name": "Name", "Components": [
      {"Type": "platform.Label"},
      {"Type": "Dorrik.UIBinding.Widgets.UiTextBinding", "Members": {"Path": "Name"}}]}]
})";

class ScreenTest : public PagesTest {
protected:
    ScreenTest() {
        const auto read = platform::ReadTemplate(pageText);
        // Filed under the page's name, which the loader of PagesTest looks up before it falls back
        // to the common template.
        Templates["ShopPage"] = platform::ReadTemplate(platform::WriteTemplate(*read));  // every binding can be stored
        // The offer template is read once and then returned for whatever path is asked for.
        ItemCollectionBinding::TemplateLoader = [offer = platform::ReadTemplate(offerText)](const std::string&) { return offer; };
    }
    // The loader is static and would otherwise stay set for the tests that follow.
    ~ScreenTest() override { ItemCollectionBinding::TemplateLoader = nullptr; }

    // Looks below the root for base pages and dereferences the result, so the path has to exist.
    platform::SceneObject& Find(const std::string& path) { return *Root("BaseParent").FindChild("ShopPage/" + path); }
    std::string Text(const std::string& path) { return Find(path).Get<platform::Label>()->Text(); }
    std::vector<std::string> OfferNames() {
        std::vector<std::string> names;
        // Reads the labels in the order of the children, which shows whether the views follow the
        // order of the collection.
        for (const auto& view : Find("Offers").Children())
            names.push_back(view->FindChild("Name")->Get<platform::Label>()->Text());
        return names;
    }
    void Click(const std::string& path) {
        RunFrames(6);  // clicks in quick succession count once
        platform::Ui::Current().Click(Find(path));
    }
};

TEST_F(ScreenTest, AShopFromItsTemplateToItsEnd) {
    ShopPage& shop = *PageMgr::ShowBasePage<ShopPage>();
    shop.Offers.Add(std::make_shared<Offer>("Tank", 10));
    shop.Offers.Add(std::make_shared<Offer>("Ship", 30));
    // Goes between the two others, so the views must be rearranged and not just appended.
    shop.Offers.Insert(std::make_shared<Offer>("Plane", 20), 1);
    EXPECT_THAT(OfferNames(), ElementsAre("Tank", "Plane", "Ship"));
    EXPECT_EQ(Text("Gold"), "100 gold");
    EXPECT_EQ(Text("Order"), "1 x nothing");

    Click("Buy");  // not before something is chosen
    EXPECT_EQ(Text("Gold"), "100 gold");
    // Views are named by position: Offer_1 is the Plane, although it was added last.
    Click("Offers/Offer_1/Name");
    platform::Ui::Current().Select(&Find("Amount"));
    // Each press of the right key moves the slider by one, so the amount goes from 1 to 3.
    for (int i = 0; i < 2; ++i) platform::Ui::Current().Type({.Code = platform::Key::Right, .CommandName = {}});
    RunFrames(2);
    EXPECT_EQ(Text("Order"), "3 x Plane");

    // While another page covers it, and when the player comes back from a third one, it is as it was left.
    AbstractPage* const help = PageMgr::ShowPopPage("HelpPage");
    // Changed while the help page lies on top; the purchase further down has to start from this
    // 200.
    shop.Gold.SetValue(200);
    PageMgr::HidePage(help, false, true);
    PageMgr::ShowBasePage("CityPage");
    EXPECT_FALSE(shop.Owner().IsActive());
    PageMgr::ReturnPage();
    EXPECT_TRUE(shop.Owner().IsActive());
    EXPECT_EQ(Text("Order"), "3 x Plane");

    Click("Buy");
    // 200 - 3 * 20 = 140.
    EXPECT_EQ(Text("Gold"), "140 gold");
    EXPECT_THAT(OfferNames(), ElementsAre("Tank", "Ship"));

    // Taken while the page is alive, so that its properties can still be looked at after it has
    // been destroyed.
    const platform::Handle<ShopPage> closed(&shop);
    PageMgr::Hide("ShopPage", false, true);
    World.DestroyNow(shop.Owner());
    RunFrames(1);
    // No handler may be left behind by the bindings of the destroyed views.
    EXPECT_EQ(closed->Gold.OnChange.Count(), 0u);
    EXPECT_EQ(closed->Offers.OnItemInsert.Count(), 0u);
}

TEST_F(ScreenTest, AClickMayChangeTheLanguage) {
    PagePathPoint::DefaultBasePageName = "CityPage";
    std::string language = " in English";
    // Holds the language by reference, so a label built after the change gets the new ending.
    TextBinding::I18NModifier = [&](const std::string& key) { return key + language; };
    ShopPage& shop = *PageMgr::ShowBasePage<ShopPage>();
    shop.Offers.Add(std::make_shared<Offer>("Tank", 10));
    EXPECT_EQ(Text("Gold"), "100 gold in English");
    Click("Offers/Offer_0");
    // Runs inside Buy, when Gold has just gone from 100 to 90. It unloads the pages and shows them
    // anew while the click is still being handled.
    shop.Gold.OnChange.Add([&](bool) {
        language = " in German";
        // A copy, because the path point it comes from belongs to the cache that is unloaded next.
        const std::string page = PageCache::Inst()->CurrentPathPoint->BasePageName;
        PageCache::Inst()->Unload();
        // Shown before the shop, so that ReturnPage has the city to go back to.
        PageMgr::ShowBasePage(PagePathPoint::DefaultBasePageName);
        PageMgr::ShowBasePage(page);
    });
    Click("Buy");
    // The shop was built again from its template and starts with 100 gold, not with the 90 left by
    // the purchase.
    EXPECT_EQ(Text("Gold"), "100 gold in German");
    PageMgr::ReturnPage();
    EXPECT_EQ(PageMgr::CurrentBasePage()->PageName, "CityPage");
    // The modifier refers to a local variable and must not outlive this test.
    TextBinding::I18NModifier = nullptr;
}

TEST_F(ScreenTest, AClickMayTakeItsOwnOfferAway) {
    ShopPage& shop = *PageMgr::ShowBasePage<ShopPage>();
    for (const char* name : {"Tank", "Plane"}) shop.Offers.Add(std::make_shared<Offer>(name, 10));
    // Takes the offer out of the list while the click on its own view is still being handled.
    shop.Offers.OnItemClick.Add([&](const std::shared_ptr<Offer>& offer) { shop.Offers.Remove(offer); });
    Click("Offers/Offer_0");
    EXPECT_THAT(OfferNames(), ElementsAre("Plane"));
}

}  // namespace Game
