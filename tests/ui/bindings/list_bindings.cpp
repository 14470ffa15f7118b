/*
 * Checks that a list's items get their views as children of a container, and that a dropdown gets
 * its options the same way. The fixture supplies a template called "Cell" through the static
 * TemplateLoader and counts the requests in Loads. Follow sets the collection and then binds,
 * which creates views for the items already there; later changes of the list arrive through its
 * events. Names reads the container's children in order, so one comparison covers both the names
 * and the places of the views.
 */
#include "ui/bindings/list_bindings.hpp"

#include "ui/bindings/image_bindings.hpp"
#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using namespace Dorrik::UIBinding::Widgets;
using testing::ElementsAre;

namespace {

class Item : public ItemContext {};

class ListBindingsTest : public ElementTest {
protected:
    // The loader holds the template by shared pointer and therefore keeps it until the destructor
    // resets it.
    ListBindingsTest() {
        const auto cell = World.CreateTemplate("Cell");
        cell->Add<ItemModelView>();
        ItemCollectionBinding::TemplateLoader = [this, cell](const std::string& path) {
            ++Loads;
            return path == "Cell" ? cell : nullptr;
        };
    }
    ~ListBindingsTest() override {
        ItemCollectionBinding::TemplateLoader = nullptr;
        // The dropdown's icons come from this static loader, so a test of lists can leave it set.
        UiImageBinding::SpriteLoader = nullptr;
    }
    template <class B, class T>
    B& Follow(B& binding, const std::shared_ptr<Collection<T>>& list) {
        // Must come before OnBinding, which has nothing to follow without a collection.
        binding.Collection = list;
        binding.OnBinding();
        return binding;
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& child : Container.Children()) names.push_back(child->Name);
        return names;
    }

    platform::SceneObject& Container = World.Create("list");
    const std::shared_ptr<Collection<Item>> Items = std::make_shared<Collection<Item>>();
    int Loads = 0;
};

}  // namespace

TEST_F(ListBindingsTest, EachItemHasItsView) {
    for (int i = 0; i < 3; ++i) Items->Add(std::make_shared<Item>());
    auto& binding = Add<UiItemCollectionBinding>(Container);
    binding.TemplatePath = "Cell";
    binding.LocalScale = {2, 2, 1};
    Follow(binding, Items);
    EXPECT_THAT(Names(), ElementsAre("Cell_0", "Cell_1", "Cell_2"));
    for (int i = 0; i < 3; ++i) {
        const auto& view = *Container.Children()[std::size_t(i)];
        // The views start at this position, whatever place they have in the list.
        EXPECT_EQ(view.Transform().LocalPosition(), (platform::Vec3{50000, 50000, 0}));
        EXPECT_EQ(view.Transform().LocalScale(), (platform::Vec3{2, 2, 1}));
        // The link goes both ways: the item knows the very component that sits on its view.
        EXPECT_EQ((*Items)[i]->ModelView(), view.Get<ModelView>());
    }
    Items->Insert(std::make_shared<Item>(), 1);
    // The name holds the position at the time of insertion and is not updated, so two views can be
    // called "Cell_1". The order of the children is what counts.
    EXPECT_THAT(Names(), ElementsAre("Cell_0", "Cell_1", "Cell_1", "Cell_2"));
    EXPECT_EQ((*Items)[1]->ModelView(), Container.Children()[1]->Get<ModelView>());
    Items->Remove(0);
    EXPECT_THAT(Names(), ElementsAre("Cell_1", "Cell_1", "Cell_2"));
    // Four views were made from one request, because the binding keeps the template.
    EXPECT_EQ(Loads, 1);

    // Unbinding removes all children of the container, even one that no item created.
    World.Create("foreign", &Container);
    binding.OnUnBinding();
    EXPECT_THAT(Names(), ElementsAre());
}

TEST_F(ListBindingsTest, WithoutATemplateThereIsNoView) {
    auto& binding = Add<UiItemCollectionBinding>(Container);
    Follow(binding, Items);
    Items->Add(std::make_shared<Item>());
    // Without a path the loader isn't even asked.
    EXPECT_EQ(Loads, 0);
    binding.TemplatePath = "Missing";
    Items->Add(std::make_shared<Item>());
    // One message for the item without a path and one for the path that leads to no template.
    EXPECT_THAT(TakeTexts(), ElementsAre("Template is Null", "Template is Null"));
    binding.TemplatePath = "Cell";  // the loader is asked again
    Items->Add(std::make_shared<Item>());
    // The number is the item's position in the list, 2, although this is the only view.
    EXPECT_THAT(Names(), ElementsAre("Cell_2"));
    Items->Remove(2);  // the views no longer stand where their items do
    EXPECT_THAT(Names(), ElementsAre("Cell_2"));
}

TEST_F(ListBindingsTest, ATemplateThatIsGoneIsLoadedAgain) {
    std::shared_ptr<platform::SceneObject> loaded;
    // Keeps the latest template within reach, so that the test can destroy it.
    ItemCollectionBinding::TemplateLoader = [&](const std::string& path) { return loaded = World.CreateTemplate(path); };
    auto& binding = Add<UiItemCollectionBinding>(Container);
    binding.TemplatePath = "Cell";
    Follow(binding, Items);
    Items->Add(std::make_shared<Item>());
    // The shared pointer stays set after this, so the binding has to notice that the object itself
    // is destroyed.
    World.DestroyNow(*loaded);
    Items->Add(std::make_shared<Item>());
    EXPECT_THAT(Names(), ElementsAre("Cell_0", "Cell_1"));
}

TEST_F(ListBindingsTest, AListGoesWithItsObject) {
    Items->Add(std::make_shared<Item>());
    auto& binding = Add<UiItemCollectionBinding>(Container);
    binding.TemplatePath = "Cell";
    Follow(binding, Items);
    World.DestroyNow(Container);
    RunFrames(1);
    EXPECT_EQ(Items->OnItemInsert.Count(), 0u);
    // The item outlives its view and must not keep a pointer to it.
    EXPECT_EQ((*Items)[0]->ModelView(), nullptr);
}

TEST_F(ListBindingsTest, OptionsOfADropdown) {
    auto& dropdown = Widget<platform::Dropdown>();
    // A list of the base type, so that it can also take an item that is no option.
    const auto options = std::make_shared<Collection<ItemContext>>();
    auto& binding = Follow(Add<UiDropdownValuesBinding>(dropdown), options);
    const auto option = [](const char* text) {
        auto made = std::make_shared<DropDataItem>();
        made->Text = text;
        made->Icon = std::string(text) + ".icon";
        return made;
    };
    const auto texts = [&] {
        std::vector<std::string> shown;
        for (const auto& each : dropdown.Options) shown.push_back(each.Text);
        return shown;
    };
    // Leaves no option in the dropdown, not even one without an icon.
    options->Add(option("too early"));  // without a loader of icons
    const auto icon = std::make_shared<platform::Sprite>();
    UiImageBinding::SpriteLoader = [&](const std::string& name) { return name == "b.icon" ? icon : nullptr; };
    for (const char* text : {"a", "b"}) options->Add(option(text));
    // Inserted at the front of the list, yet a new option goes to the end of the dropdown.
    options->Insert(option("c"), 0);
    // An item of another type is passed over.
    options->Add(std::make_shared<Item>());
    EXPECT_THAT(texts(), ElementsAre("a", "b", "c"));
    // "a" has no icon and is shown all the same; "b" gets the one the loader returned.
    EXPECT_EQ(dropdown.Options[1].Image, icon);
    // The position is applied to the options shown: 4 lies past the three of them and changes
    // nothing, 1 takes out "b".
    options->Remove(4);
    options->Remove(1);
    EXPECT_THAT(texts(), ElementsAre("a", "c"));
    binding.OnUnBinding();
    EXPECT_THAT(texts(), ElementsAre());
}
