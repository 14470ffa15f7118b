/*
 * Checks how a loader copies a template under its own object, where it puts the copy and when it
 * does so unasked. The fixture fills the template table that the path is looked up in and puts a
 * child under Place first, so that the order of siblings can be seen. The tests then set the
 * loader's fields and call LoadTemplate, or instantiate a template that carries a loader, and look
 * at Go.
 */
#include "ui/template_loader.hpp"

#include "pages_test.hpp"

using namespace Dorrik;
using testing::ElementsAre;

namespace {

class TemplateLoaderTest : public PagesTest {
protected:
    TemplateLoaderTest() {
        Templates["parts/title"] = World.CreateTemplate("title");
        Templates["parts/title"]->Transform().SetLocalPosition({1, 2, 3});
        Templates["parts/title"]->Transform().SetLocalScale({5, 5, 5});
        World.Create("other", &Place);
        Loader.TemplatePath = "parts/title";
    }
    // Members are initialized before the constructor's body runs and in this order, so Place
    // exists when Loader is added to it, and both exist when the body uses them.
    platform::SceneObject& Place = World.Create("place");
    TemplateLoader& Loader = Place.Add<TemplateLoader>();
};

}  // namespace

TEST_F(TemplateLoaderTest, MakesOneInstance) {
    Loader.LoadTemplate();
    Loader.LoadTemplate();
    Loader.DestroyTemplate();
    // Two loads and a DestroyTemplate leave exactly one copy, placed before the older "other". It
    // keeps the template's position, while its scale of 5 becomes 1.
    EXPECT_THAT(NamesIn(Place), ElementsAre("parts/title", "other"));
    EXPECT_EQ(Loader.Go->Transform().LocalPosition(), (platform::Vec3{1, 2, 3}));
    EXPECT_EQ(Loader.Go->Transform().LocalScale(), (platform::Vec3{1, 1, 1}));

    World.DestroyNow(*Loader.Go);
    // A template set directly wins over TemplatePath, which still says "parts/title".
    Loader.Template = World.CreateTemplate("own").get();
    Loader.SiblingIndex = 1;
    Loader.ResetPos = true;
    Loader.Position = {10, 20, 30};
    Loader.SizeDelta = {7, 7};
    Loader.LoadTemplate();
    EXPECT_THAT(NamesIn(Place), ElementsAre("other", "own"));
    EXPECT_EQ(Loader.Go->Transform().LocalPosition(), (platform::Vec3{10, 20, 30}));
}

TEST_F(TemplateLoaderTest, PlacesARectangle) {
    Loader.TemplatePath = "page";
    Loader.ResetPos = true;
    Loader.Position = {10, 20, 30};
    Loader.SizeDelta = {70, 80};
    Loader.LoadTemplate();
    const auto* const rectangle = Loader.Go->Get<platform::UiRectangle>();
    // On a rectangle the x and y of Position become the anchored position.
    EXPECT_EQ(rectangle->AnchoredPosition(), (platform::Vec2{10, 20}));
    EXPECT_EQ(rectangle->SizeDelta(), (platform::Vec2{70, 80}));
}

TEST_F(TemplateLoaderTest, LoadsWhenCreatedUnlessToldNotTo) {
    const auto screen = World.CreateTemplate("screen");
    auto& loader = screen->Add<TemplateLoader>();
    loader.TemplatePath = "parts/title";
    EXPECT_TRUE(World.Instantiate(*screen).Get<TemplateLoader>()->Go);
    loader.LoadOnAwake = false;
    EXPECT_FALSE(World.Instantiate(*screen).Get<TemplateLoader>()->Go);
    PageMgr::PageLoader = nullptr;
    Loader.LoadTemplate();
    EXPECT_FALSE(Loader.Go);
}
