/*
 * Reads scene objects from JSON, instantiates them in the world and writes them back. A small Page
 * component lists its members through a static visitor, and that list decides what is read, copied
 * and written. Page also notes its callbacks in a shared list, which shows when a template comes
 * to life and in what order. Other cases cover references inside and outside the copied tree,
 * error messages that name their place, and assets that members name by path.
 */
#include "platform/ui/templates.hpp"

#include "platform/rendering/renderer.hpp"
#include "platform/scene/component_registry.hpp"
#include "platform/ui/button.hpp"
#include "platform/ui/image.hpp"
#include "platform/ui/label.hpp"
#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Filled by Page's callbacks and emptied by the fixture's constructor, so a test sees only its own
// entries.
std::vector<std::string> heard;

// A plain struct inside a list gets its own Members, so the visitor can go down to the handle in
// it and resolve or redirect that as well.
struct Line {
    int Number = 0;
    Handle<Label> Where;
    static void Members(auto& self, auto&& v) { v("Number", self.Number), v("Where", self.Where); }
};

// Has one member of each kind the visitor must handle: a handle to a component, one to an object,
// a list of structs, an optional handle and a number.
class Page : public Component {
public:
    Handle<Button> Ok;
    Handle<SceneObject> Body;
    std::vector<Line> Lines;
    std::optional<Handle<Page>> Other;
    float Speed = 1;
    // Missing from Members on purpose, so a copy starts again with 0.
    int NotListed = 0;

    // Speed and Ok go into the note to show that members are set and handles resolved before this
    // call.
    void WhenValidated() override { heard.push_back("validated " + std::to_string(Speed) + (Ok ? " with button" : "")); }
    void WhenCreated() override { heard.push_back("created"); }

    static void Members(auto& self, auto&& v) {
        v("Ok", self.Ok), v("Body", self.Body), v("Lines", self.Lines), v("Other", self.Other), v("Speed", self.Speed);
        // Passes a temporary instead of a field, so a visitor must accept values it can't refer to
        // later.
        v("Double", self.Speed * 2);
    }
};

// Runs before any test and makes the type known to the reader, which finds it by the name
// "(anonymous namespace).Page".
const RegisterComponents<Page> registered;

// References are paths from the root, such as Body/Ok, and the members stand before the children
// they name, so they can be resolved only once the whole tree is there. Ok names an object, but
// its field takes the Button found on it.
constexpr std::string_view pageText = R"({
  "Name": "Page",
  "Components": [{"Type": "(anonymous namespace).Page",
                  "Members": {"Ok": "Body/Ok", "Body": "Body", "Lines": [{"Number": 7, "Where": "Body/Title"}],
                              "Other": "", "Speed": 2.5}}],
  "Children": [{"Name": "Body", "Components": [{"Type": "platform.UiRectangle"}], "Children": [
    {"Name": "Ok", "Active": false, "Tag": "Button", "Layer": 5, "Components": [{"Type": "platform.Button", "Enabled": false}]},
    {"Name": "Title", "Components": [{"Type": "platform.Label", "Members": {"Text": "Tips", "Color": {"r": 0.5}}}]}]}]
})";

class TemplateTest : public GameTest {
protected:
    TemplateTest() { heard.clear(); }
};

}  // namespace

TEST_F(TemplateTest, RunsOnlyOnceInstantiated) {
    const auto page = ReadTemplate(pageText);
    // Switching the page off and on and running a frame must not wake a template: it belongs to no
    // world until it is instantiated.
    page->SetActive(false);
    page->SetActive(true);
    RunFrames(1);
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_EQ(World.Find("Page"), nullptr);

    SceneObject& made = World.Instantiate(*page);
    EXPECT_THAT(heard, ElementsAre("validated 2.500000 with button", "created"));
    EXPECT_EQ(World.Find("Page"), &made);
    // The transform and Page; making an instance leaves the template as it was.
    EXPECT_EQ(page->Components().size(), 2u);
}

TEST_F(TemplateTest, TheInstanceRefersToItsOwnObjects) {
    const auto page = ReadTemplate(pageText);
    SceneObject& first = World.Instantiate(*page);
    first.Get<Page>()->NotListed = 3;
    SceneObject& outside = World.Create("outside");
    Label& foreign = outside.Add<Label>();
    // This label lies outside the copied tree. The copy must keep the handle to it, while handles
    // to objects inside the tree are turned to their copies.
    first.Get<Page>()->Lines.push_back({8, &foreign});

    // A copy of the living page, not of the template.
    SceneObject& second = World.Instantiate(first, &outside);
    Page& copy = *second.Get<Page>();
    EXPECT_EQ(second.Parent(), &outside);
    EXPECT_EQ(copy.Body, second.FindChild("Body"));
    EXPECT_EQ(copy.Ok, second.FindChild("Body/Ok")->Get<Button>());
    EXPECT_EQ(*copy.Other, &copy);
    ASSERT_EQ(copy.Lines.size(), 2u);
    EXPECT_EQ(copy.Lines[0].Where, second.FindChild("Body/Title")->Get<Label>());
    EXPECT_EQ(copy.Lines[1].Where, &foreign);
    EXPECT_EQ(copy.Speed, 2.5f);
    // The original holds 3, but copying goes through Members, which doesn't name this field.
    EXPECT_EQ(copy.NotListed, 0);
    EXPECT_EQ(copy.Lines[0].Where->Text(), "Tips");
    // The text gives only r, so the other channels keep their 1.
    EXPECT_EQ(copy.Lines[0].Where->Color(), (Color{0.5f, 1, 1, 1}));
    EXPECT_FALSE(second.FindChild("Body/Ok")->ActiveSelf());
    EXPECT_FALSE(copy.Ok->Enabled());
    EXPECT_EQ(copy.Ok->Owner().Tag, "Button");
    EXPECT_EQ(copy.Ok->Owner().Layer, 5);
}

TEST_F(TemplateTest, APlainTransformGivesWayToARectangle) {
    // Label needs a rectangle, which replaces the transform named before it. The x of 4 must
    // survive that change.
    const auto label = ReadTemplate(R"({"Components": [{"Type": "platform.Transform", "Members": {"Position": {"x": 4}}},
                                                       {"Type": "platform.Label"}]})");
    EXPECT_EQ(World.Instantiate(*label).Get<UiRectangle>()->AnchoredPosition(), (Vec2{4, 0}));
}

TEST_F(TemplateTest, TheDeadDoNotKeepEachOtherInMemory) {
    SceneObject& page = World.Create("page");
    // The page holds its component, and the component's handle points back at the page. If that
    // handle still owned a dead object, the weak pointer below would never expire.
    page.Add<Page>().Body = &page;
    const std::weak_ptr<Object> memory = page.weak_from_this();
    World.Destroy(page);
    RunFrames(1);
    EXPECT_TRUE(memory.expired());
}

TEST_F(TemplateTest, WhatIsWrittenMakesTheSameTree) {
    const std::string text = WriteTemplate(*ReadTemplate(pageText));
    EXPECT_THAT(text, HasSubstr("\"Ok\": \"Body/Ok\""));
    // Compares text with text: reading and writing once more must change nothing.
    EXPECT_EQ(WriteTemplate(*ReadTemplate(text)), text);

    SceneObject& twins = World.Create("twins");
    Page& page = twins.Add<Page>();
    World.Create("twin", &twins);
    // Both children have the path "twin", so a path can't tell which one is meant. The writer
    // throws instead of naming the wrong one. The object outside the tree has no path from the
    // root at all.
    page.Body = &World.Create("twin", &twins);
    EXPECT_THROW(WriteTemplate(twins), JsonError);
    page.Body = &World.Create("outside");
    EXPECT_THROW(WriteTemplate(twins), JsonError);
}

TEST_F(TemplateTest, MistakesNameTheirPlace) {
    // The fallback text contains none of the expected parts, so a mistake that goes unnoticed
    // fails the check.
    const auto messageOf = [](const std::string& page) {
        try {
            ReadTemplate(page);
        } catch (const JsonError& error) { return error.Message(); }
        return std::string("no error");
    };
    const auto withMembers = [](const std::string& members) {
        return R"({"Name": "P", "Components": [{"Type": "(anonymous namespace).Page", "Members": )" + members + "}]}";
    };
    EXPECT_THAT(messageOf(R"({"Components": [{"Type": "Dorrik.Gone"}]})"), HasSubstr("Dorrik.Gone"));
    // The message leads from the object through the component to the member, so the faulty spot
    // can be found in a large template.
    EXPECT_THAT(messageOf(withMembers(R"({"Body": "Nowhere"})")),
                HasSubstr("P, (anonymous namespace).Page: Body: The template has no object Nowhere"));
    EXPECT_THAT(messageOf(withMembers(R"({"Ok": ""})")), HasSubstr("platform.Button"));
    EXPECT_THAT(messageOf(withMembers(R"({"Ok": 5})")), HasSubstr("path of an object"));
    EXPECT_THAT(messageOf("[]"), HasSubstr("an object"));
}

TEST_F(TemplateTest, CopiesStandWhereTheyAreToldTo) {
    SceneObject& original = World.Create("original");
    original.Transform().SetLocalPosition({1, 2, 3});
    SceneObject& parent = World.Create("parent");
    parent.Transform().SetLocalPosition({10, 0, 0});
    // Without a given place the copy keeps its local position below the new parent: 10 + 1 = 11. A
    // given place counts in the world, whatever the parent's position is.
    EXPECT_EQ(World.Instantiate(original, &parent).Transform().Position(), (Vec3{11, 2, 3}));
    EXPECT_EQ(World.Instantiate(original, &parent, {5, 5, 5}, Quaternion::Identity()).Transform().Position(), (Vec3{5, 5, 5}));

    SceneObject& doomed = World.Create("child", &original);
    // No frame runs between this and the copy, so a child that is already marked for destruction
    // must be left out.
    World.Destroy(doomed);
    EXPECT_TRUE(World.Instantiate(original).Children().empty());
    World.DestroyNow(original);
    EXPECT_THROW(World.Instantiate(original), InvalidOperationError);
}

TEST_F(TemplateTest, MembersNameTheirAssets) {
    // Replaces the source of asset files until the call with nullptr at the end; without that call
    // later tests would read from here too.
    UseAssetFiles([](const std::string& path) -> std::optional<std::string> {
        if (path == "Icons.png" || path == "Whole.png")
            return std::string("\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\0\x40\0\0\0\x20", 24);
        if (path == "Gold.json") return R"({"Texture": "Icons.png", "Area": {"x": 32, "width": 32, "height": 32}})";
        if (path == "Glow.json") return R"({"Shader": "UI/Glow", "Numbers": {"_Width": 2}, "Colors": {"_Tint": "red"}})";
        if (path == "Flag.json") return R"({"Vertices": [{}, {"y": 2}, {"x": 4}], "Triangles": [0, 1, 2]})";
        // The triangle names vertex 2, but there are only 0 and 1.
        if (path == "Torn.json") return R"({"Vertices": [{}, {"y": 2}], "Triangles": [0, 1, 2]})";
        if (path == "Broken.json") return "{";
        return std::nullopt;
    });
    const auto page = ReadTemplate(R"({"Components": [{"Type": "platform.Image", "Members": {"Sprite": "Gold.json",
        "Material": "Glow.json"}}], "Children": [{"Components": [{"Type": "platform.RawImage", "Members": {"Texture": "Icons.png",
        "Material": "Broken.json"}}]}, {"Components": [{"Type": "platform.Label", "Members": {"Font": "None.ttf"}}]},
        {"Components": [{"Type": "platform.MeshRenderer", "Members": {"Mesh": "Flag.json"}}]},
        {"Components": [{"Type": "platform.MeshRenderer", "Members": {"Mesh": "Torn.json"}}]}]})");
    // A bad asset costs only its own member and one message, in the order of the template; the
    // rest of the page is still read.
    EXPECT_THAT(TakeTexts(),
                ElementsAre(HasSubstr("Broken.json"), HasSubstr("None.ttf: it isn't there"), HasSubstr("Torn.json: A triangle")));
    // The vertices span 0 to 4 in x and 0 to 2 in y, which makes the centre (2, 1, 0) and the size
    // (4, 2, 0).
    EXPECT_EQ(page->Children()[2]->Get<MeshRenderer>()->Mesh->Bounds, (Bounds{{2, 1, 0}, {4, 2, 0}}));
    const Image& image = *page->Get<Image>();
    ASSERT_TRUE(image.Sprite());
    EXPECT_EQ(image.Sprite()->Area, (Rect{32, 0, 32, 32}));
    EXPECT_EQ(image.Sprite()->Texture, page->Children()[0]->Get<RawImage>()->Texture());
    EXPECT_EQ(image.Sprite()->Texture, LoadAsset<Sprite>("Icons.png")->Texture);
    // Asked for as a sprite first and as a texture afterwards: the order must not lead to a second
    // texture.
    const auto whole = LoadAsset<Sprite>("Whole.png");  // first as a sprite
    EXPECT_EQ(whole->Texture, LoadAsset<Texture>("Whole.png"));
    // The area begins at x = 32 of a 64 x 32 texture: 32/64 = 0.5 for the start and the width,
    // 32/32 = 1 for the height.
    EXPECT_EQ(image.Sprite()->OuterUv(), (Rect{0.5f, 0, 0.5f, 1}));
    EXPECT_EQ(*image.Material()->Find<float>("_Width"), 2);
    EXPECT_EQ(*image.Material()->Find<Color>("_Tint"), (Color{1, 0, 0, 1}));
    EXPECT_THAT(WriteTemplate(*page), HasSubstr("\"Sprite\": \"Gold.json\""));
    UseAssetFiles(nullptr);
}
