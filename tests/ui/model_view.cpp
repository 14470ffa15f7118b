/*
 * Connects views with models through small bindings and checks what passes between them. A view
 * gathers the bindings nearest to it; BindModel looks up a binding's path among the members that
 * the model lists in Members, and from then on values run from the model to the widget, and back
 * when the widget sets one. The bindings here keep their state in plain fields, so a test reads a
 * field instead of a drawn widget. PageA is a model that sits on a scene object, while Offer lives
 * in a list and is held by shared pointers.
 */
#include "ui/model_view.hpp"

#include "platform/scene/component_registry.hpp"
#include "platform/ui/templates.hpp"
#include "support/game_test.hpp"
#include "ui/bindings.hpp"
#include "ui/bindings/collection_bindings.hpp"

using namespace Dorrik::UIBinding;
using platform::Handle;
using testing::ElementsAre;

namespace Game::UI {

// ApplyNewValue is the way in from the model and Enter the way out to it. Enter itself leaves
// Shown as it is.
class Text : public GenericBinding<std::string> {
public:
    std::string Shown;
    std::string GetValue() override { return Shown; }
    void Enter(const std::string& text) { SetValue(text); }

protected:
    void ApplyNewValue(std::string text) override { Shown = text; }
};

class Click : public BaseBinding {
public:
    std::string Path;
    ModelMembers::Action Action;
    // True only when this call made the connection: an Action already set, or a path without a
    // method, gives false. OnUnBinding empties Action so that a later model can be connected.
    bool Connect(const ModelMembers& model) override { return !Action && (Action = model.FindAction(Path)); }
    void OnBinding() override {}
    void OnUnBinding() override { Action = nullptr; }
    static void Members(auto& self, auto&& v) { BaseBinding::Members(self, v), v("Path", self.Path); }
};

class Offer : public ItemContext {
public:
    Property<std::string> Title;
    int Clicks = 0;
    static void Members(auto& self, auto&& v) { v("Title", self.Title); }

protected:
    void OnBinding() override { BindModel(*this, ModelView()); }
    // Counts along with the clicks, so a test can read an unbinding from Clicks.
    void OnUnBinding() override { ++Clicks; }
    void Click() override { ++Clicks; }
};

// A view for each item, copied from the first child.
class Offers : public CollectionBinding {
protected:
    void OnItemInsert(std::int32_t, const std::shared_ptr<ItemContext>& item) override {
        auto& world = platform::World::Current();
        // The first child is the pattern and stays in place, so the view of the first item is
        // child 1. The word class makes ModelView the type even where a member has that name.
        item->Binding(world.Instantiate(*Owner().Children()[0], &Owner()).Get<class ModelView>());
    }
    // The view stays when its item leaves the list; the test destroys it by hand.
    void OnItemRemove(std::int32_t) override {}
    void OnItemsClear() override {}
};

class PageA : public ComponentContext {
public:
    IntProperty Gold{5};
    Collection<Offer> Items;
    float Speed = 1;
    void Buy() { Gold.SetValue(Gold - 1); }

    void WhenCreated() override { BindModel(*this, Owner().Get<class ModelView>()); }
    static void Members(auto& self, auto&& v) {
        v("Gold", self.Gold), v("Items", self.Items), v("Buy", &PageA::Buy), v("Speed", self.Speed);
    }
};

struct Shop : platform::Object {
    std::string Opened;
    void Open(const platform::ValueList& arguments) { Opened = arguments.at(0).ToText(); }
    static void Members(auto&, auto&& v) { v("Open", &Shop::Open); }
};

const platform::RegisterComponents<Text, Click, Offers, PageA> registered;

constexpr std::string_view pageText = R"({
  "Name": "Page",
  "Components": [{"Type": "Dorrik.UIBinding.RootModelView"}, {"Type": "Game.UI.PageA", "Members": {"Speed": 2}}],
  "Children": [
    {"Name": "Gold", "Components": [{"Type": "Game.UI.Text", "Members": {"Path": "Gold", "BindingDirection": "TwoWay"}}]},
    {"Name": "Buy", "Active": false, "Components": [{"Type": "Game.UI.Click", "Members": {"Path": "Buy"}}]},
    {"Name": "Items", "Components": [{"Type": "Game.UI.Offers", "Members": {"Path": "Items"}}], "Children": [
      {"Name": "Item", "Components": [{"Type": "Dorrik.UIBinding.ItemModelView"},
                                      {"Type": "Game.UI.Text", "Members": {"Path": "Title"}},
                                      {"Type": "Game.UI.Click", "Members": {"Path": "ClickItem"}}]}]}]
})";

}  // namespace Game::UI

using namespace Game::UI;

class ModelViewTest : public GameTest {
protected:
    platform::SceneObject& Make(const char* name, platform::SceneObject* parent = nullptr) { return World.Create(name, parent); }
};

TEST_F(ModelViewTest, KeepsTheBindingsNearestToIt) {
    auto &outer = Make("outer"), &inner = Make("inner", &outer), &hidden = Make("hidden", &outer);
    auto& a = outer.Add<ItemModelView>();
    auto& b = inner.Add<ItemModelView>();
    auto &onA = hidden.Add<Text>(), &onB = inner.Add<Text>();
    hidden.SetActive(false);
    a.FindBindings();
    // A second search must not list a binding twice. The one on the switched-off object counts,
    // and the one on inner goes to the nearer view b.
    a.FindBindings();
    EXPECT_THAT(a.Bindings, ElementsAre(Handle<BaseBinding>(&onA)));
    EXPECT_THAT(b.Bindings, ElementsAre(Handle<BaseBinding>(&onB)));
    EXPECT_EQ(onB.ModelView, &b);

    // The appointed view gets the bindings as well, while b keeps them too.
    b.GenAppointItemModelView = &a;
    a.FindBindings();
    EXPECT_THAT(a.Bindings, testing::UnorderedElementsAre(Handle<BaseBinding>(&onA), Handle<BaseBinding>(&onB)));
    EXPECT_THAT(b.Bindings, ElementsAre(Handle<BaseBinding>(&onB)));

    Make("alone").Add<Text>().FindModelView();
    EXPECT_THAT(TakeTexts(), ElementsAre("ModelView 没有找到"));
}

TEST_F(ModelViewTest, KnowsTheContextOnItsObject) {
    auto& object = Make("page");
    auto& view = object.Add<ModelView>();
    PageA& page = object.Add<PageA>();
    view.FindModel();
    EXPECT_EQ(view.Model, &page);
    EXPECT_EQ(view.ModelClassFullName, "Game.UI.PageA");
    // Without the context Model becomes null, but the class name found before is kept.
    World.DestroyNow(page);
    view.FindModel();
    EXPECT_EQ(view.Model, nullptr);
    EXPECT_EQ(view.ModelClassFullName, "Game.UI.PageA");
}

TEST_F(ModelViewTest, BindModelConnectsATemplateWithItsModel) {
    const auto read = platform::ReadTemplate(pageText);
    // Reading, writing and reading again means the page is built from what the writer kept.
    const auto written = platform::ReadTemplate(platform::WriteTemplate(*read));
    auto& object = World.Instantiate(*written);
    PageA& page = *object.Get<PageA>();
    EXPECT_EQ(page.Speed, 2);
    Text& gold = *object.FindChild("Gold")->Get<Text>();
    EXPECT_EQ(gold.Shown, "5");
    // Buy is switched off in the template and still connected; the call lowers 5 to 4.
    object.FindChild("Buy")->Get<Click>()->Action();
    EXPECT_EQ(gold.Shown, "4");
    gold.Enter("30");
    EXPECT_EQ(page.Gold.GetValue(), 30);

    // Each item has a view of its own, and its view holds it.
    std::weak_ptr<Offer> sword;
    {
        const auto offer = std::make_shared<Offer>();
        offer->Title.SetValue("Sword");
        page.Items.Add(offer);
        sword = offer;
    }
    auto& view = *object.FindChild("Items")->Children()[1];
    EXPECT_EQ(view.Get<Text>()->Shown, "Sword");
    view.Get<Click>()->Action();
    EXPECT_EQ(page.Items.SelectedItem(), sword.lock());
    EXPECT_EQ(sword.lock()->Clicks, 1);
    // The selection holds the item too. With it and the list's entry gone, the view is the last
    // holder, so destroying the view frees the offer.
    page.Items.ClearSelectedItem();
    page.Items.Remove(0);
    EXPECT_FALSE(sword.expired());
    view.Get<Text>()->Enter("Shield");
    EXPECT_EQ(sword.lock()->Title.GetValue(), "Shield");
    World.DestroyNow(view);
    EXPECT_TRUE(sword.expired());

    // A copy has a model of its own.
    PageA& copy = *World.Instantiate(object).Get<PageA>();
    // The copy starts from the member's first value 5, not from the 30 entered above. The first
    // page's text still reads 4, as Enter wrote to the model without a new value coming back.
    EXPECT_EQ(copy.Gold.GetValue(), 5);
    copy.Gold.SetValue(9);
    EXPECT_EQ(gold.Shown, "4");
}

TEST_F(ModelViewTest, AViewCanShowAnotherModel) {
    auto& object = Make("cell");
    auto& view = object.Add<ItemModelView>();
    Text& text = object.Add<Text>();
    text.Path = "Title";
    struct Cell : LoopItemDataContext {
    } cell;
    const auto first = std::make_shared<Offer>(), second = std::make_shared<Offer>();
    first->Title.SetValue("first");
    second->Title.SetValue("second");
    cell.Binding(&view, first);
    BindModel(*second, &view);  // bound already
    EXPECT_EQ(text.Shown, "first");
    // Added so that the count below shows UnBinding dropping the item's click handlers.
    first->OnItemClick.Add([](auto&) {});
    cell.UnBinding();
    EXPECT_EQ(first->Clicks, 1);
    EXPECT_EQ(first->OnItemClick.Count(), 0u);
    EXPECT_EQ(cell.ItemContext(), nullptr);
    cell.UnBinding();
    first->Title.SetValue("first again");
    EXPECT_EQ(text.Shown, "first");
    cell.Binding(&view, second);
    EXPECT_EQ(text.Shown, "second");
    cell.Binding(&view, first);  // without an UnBinding
    EXPECT_EQ(text.Shown, "first again");
    // The last Binding let go of second, so its change no longer reaches the text.
    second->Title.SetValue("third");
    EXPECT_EQ(text.Shown, "first again");
    cell.Binding(&view, second);

    World.DestroyNow(object);
    // With its view destroyed, the cell keeps its item even through UnBinding.
    cell.UnBinding();
    EXPECT_EQ(cell.ItemContext(), second);
}

TEST_F(ModelViewTest, CellsThatSwapTheirItemsFollowThem) {
    struct Cell : LoopItemDataContext {
        ItemModelView* View;
        Text* Title;
    } cells[2];
    std::shared_ptr<Offer> offers[2];
    for (int i = 0; i < 2; ++i) {
        auto& object = Make("cell");
        cells[i].View = &object.Add<ItemModelView>();
        cells[i].Title = &object.Add<Text>();
        cells[i].Title->Path = "Title";
        offers[i] = std::make_shared<Offer>();
        cells[i].Binding(cells[i].View, offers[i]);
    }
    for (int i = 0; i < 2; ++i) {
        // In the second round cell 1 lets go of offers[1], which cell 0 already shows. That must
        // not cut the tie between offers[1] and cell 0, or the title set below would not arrive.
        cells[i].UnBinding();
        cells[i].Binding(cells[i].View, offers[1 - i]);
    }
    offers[0]->Title.SetValue("first");
    offers[1]->Title.SetValue("second");
    EXPECT_EQ(cells[0].Title->Shown, "second");
    EXPECT_EQ(cells[1].Title->Shown, "first");

    // One that lets go of an item that another shows by now no longer follows it.
    cells[0].Binding(cells[0].View, offers[0]);
    cells[1].UnBinding();
    offers[0]->Title.SetValue("first again");
    EXPECT_EQ(cells[0].Title->Shown, "first again");
    EXPECT_EQ(cells[1].Title->Shown, "first");
}

TEST_F(ModelViewTest, TellsOfWhatCannotBeBound) {
    auto& object = Make("cell");
    auto& view = object.Add<ItemModelView>();
    // No member is called "Titel", so this is reported. The next Text has no path and adds no
    // message; "Title" on the Click is a value, not a method, so that is reported too.
    object.Add<Text>().Path = "Titel";
    object.Add<Text>();  // without a path
    object.Add<Click>().Path = "Title";
    const auto offer = std::make_shared<Offer>();
    offer->Binding(&view);
    offer->Binding(nullptr);
    EXPECT_THAT(TakeTexts(),
                ElementsAre("Game.UI.Offer has no value \"Titel\" to bind.", "Game.UI.Offer has no method \"Title\" to bind.",
                            "Game.UI.Offer has no model view to bind."));
}

TEST(ModelMembers, OfferMethodsWithArguments) {
    const auto shop = std::make_shared<Shop>();
    // Open takes a list of arguments, so it is looked up with FindParamsAction; the inner braces
    // make that list.
    ModelMembers(*shop).FindParamsAction("Open")({"weapons"});
    EXPECT_EQ(shop->Opened, "weapons");
}

TEST(ItemContext, MayRefuseAClick) {
    struct Locked : ItemContext {
        bool PreClickCheck() override { return false; }
        void Click() override { ADD_FAILURE(); }
    };
    const auto item = std::make_shared<Locked>();
    item->OnItemClick.Add([](auto&) { ADD_FAILURE(); });
    // The refusal stops the click before Click and the handlers, either of which would fail the
    // test.
    EXPECT_FALSE(item->ClickItem());
}
