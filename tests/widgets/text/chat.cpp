// A chat as players use it: a field, buttons for emoji and sending, and the message that comes out.
#include "platform/ui/templates.hpp"
#include "support/even_font.hpp"
#include "support/game_test.hpp"
#include "support/scripted_keyboard.hpp"
#include "widgets/input/emoji_input_field.hpp"
#include "widgets/text/emoji_setting.hpp"
#include "widgets/text/image_text.hpp"
#include "widgets/text/link_image_text.hpp"

using namespace platform;
using namespace Dorrik::CustomUI;
using testing::ElementsAre;

namespace {

// Letters of the message are 10 wide and 20 high, emoji 20 or, with animation, 60 wide. A line is 170 wide.
constexpr std::string_view page = R"({
  "Name": "Chat", "Components": [{"Type": "platform.Canvas"}], "Children": [
    {"Name": "Field",
     "Components": [{"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 400, "y": 40}}},
                    {"Type": "Dorrik.CustomUI.EmojiInputField",
                     "Members": {"m_TextComponent": "Field/Text", "m_Placeholder": "Field/Hint", "m_CharacterLimit": 100}}],
     "Children": [{"Name": "Hint", "Components": [{"Type": "platform.Label", "Members": {"Text": "Say something"}}]},
                  {"Name": "Text", "Components": [
                    {"Type": "platform.UiRectangle", "Members": {"SizeDelta": {"x": 400, "y": 40}}},
                    {"Type": "platform.Label", "Members": {"FontSize": 20}}]}]},
    {"Name": "Smile", "Components": [{"Type": "platform.Button"}]},
    {"Name": "Wave", "Components": [{"Type": "platform.Button"}]},
    {"Name": "Send", "Components": [{"Type": "platform.Button"}]},
    {"Name": "Message",
     "Components": [{"Type": "platform.UiRectangle",
                     "Members": {"Pivot": {"x": 0, "y": 1}, "SizeDelta": {"x": 170, "y": 100}, "Position": {"x": 50, "y": -80}}},
                    {"Type": "Dorrik.CustomUI.LinkImageText", "Members": {"FontSize": 20, "aniEmojiSize": 60}}]}]
})";

// Builds the whole chat from the page above and wires its buttons as a game would. The widgets get
// their font, emoji and sprites from static hooks, which the constructor sets before it creates
// the page and the destructor clears.
class ChatTest : public GameTest {
protected:
    ChatTest() {
        Label::DefaultFont = std::make_shared<EvenFont>();
        EmojiSetting::Current = std::make_shared<EmojiSetting>();
        EmojiSetting::Current->EmojiTexture = std::make_shared<Texture>();
        EmojiImageAni::FrameCountLoader = [](std::int32_t) { return 4; };
        ImageText::SpriteLoader = [](const std::string& name) {
            auto sprite = std::make_shared<Sprite>();
            sprite->Name = name;
            return sprite;
        };
        // The template for one emoji in a message, with a part for the static and one for the
        // animated kind. LinkImageText takes it together with the test that says which animated
        // emoji exist, here just 1234.
        const auto item = World.CreateTemplate("Emoji");
        auto& parts = item->Add<TextEmojiItem>();
        parts.emoji = &World.Create("Static", item.get()).Add<CustomRawImage>();
        parts.aniEmoji = &World.Create("Animated", item.get()).Add<EmojiImageAni>();
        LinkImageText::SetAniEmojiDel(
            item, [](std::int32_t id) { return id == 1234; }, nullptr);

        // Has to come after the hooks, so that the widgets find them when they are created. The
        // pointers taken from it don't own anything; the objects belong to the world.
        Chat = &World.Instantiate(*ReadTemplate(page));
        Field = Chat->FindChild("Field")->Get<EmojiInputField>();
        Message = Chat->FindChild("Message")->Get<LinkImageText>();
        Chat->FindChild("Smile")->Get<Button>()->Clicked.Add([this] { Field->InsertEmoji(5, false); });
        Chat->FindChild("Wave")->Get<Button>()->Clicked.Add([this] { Field->InsertEmoji(1234, true); });
        Chat->FindChild("Send")->Get<Button>()->Clicked.Add([this] {
            // The link is added here and not typed, so each message ends with one. The text is
            // read before the field is cleared.
            Message->SetText(Field->text() + " <a href=place url=12:34>north gate</a>");
            Field->SetText("");
        });
        RunFrames(1);
    }
    // The hooks are static and would otherwise reach into the next test.
    ~ChatTest() override {
        LinkImageText::SetAniEmojiDel(nullptr, nullptr, nullptr);
        ImageText::SpriteLoader = nullptr;
        EmojiImageAni::FrameCountLoader = nullptr;
        EmojiSetting::Current = nullptr;
        Label::DefaultFont = nullptr;
    }

    // The frame afterwards lets the layout and the meshes catch up, so positions can be read right
    // after a click.
    void Click(std::string_view child) {
        Ui::Current().Click(*Chat->FindChild(child));
        RunFrames(1);
    }
    // Where the emoji's middle is, from the upper left corner of the message.
    Vec2 PlaceOf(std::size_t emoji) const {
        // The children of the emoji root stand in the order of the emoji in the text. Y points up,
        // so places below the corner are negative.
        const Vec3 place = Message->EmojiRoot().Owner().Children()[emoji]->Transform().Position();
        const Vec3 corner = Message->Rectangle().Position();
        return {place.x - corner.x, place.y - corner.y};
    }

    SceneObject* Chat = nullptr;
    EmojiInputField* Field = nullptr;
    LinkImageText* Message = nullptr;
};

}  // namespace

TEST_F(ChatTest, AMessageIsTypedSentAndItsLinkClicked) {
    Click("Field");
    Ui::Current().Type("hi!");
    RunFrames(1);
    // Moves the caret in front of the "!", so that the emoji have to go into the middle of the
    // text.
    KeyEvent left;
    left.Code = Key::Left;
    Ui::Current().Type(left);
    RunFrames(1);
    Click("Smile");  // takes the focus from the field
    EXPECT_FALSE(Field->isFocused());
    Click("Wave");
    // The caret outlives the focus: the first emoji goes in after "hi" and the second one behind
    // it. A static emoji is written with two digits, an animated one with four.
    EXPECT_EQ(Field->text(), "hi/05E/1234AE!");
    EXPECT_EQ(Field->textComponent()->Text(), "hi/05E/1234AE!");
    EXPECT_FALSE(Field->placeholder()->Enabled());
    Click("Send");
    EXPECT_TRUE(Field->placeholder()->Enabled());

    // "hi", two emoji, "! north " and on the next line "gate"
    EXPECT_EQ(PlaceOf(0), (Vec2{30, -10}));
    // "hi" takes 20 and the first emoji 20, which puts its middle at 30. The second one starts at
    // 40 and is 60 wide, so its middle is at 70; both are half a line of 20 down.
    EXPECT_EQ(PlaceOf(1), (Vec2{70, -10}));
    // The line break splits the link into two areas, but it stays one link.
    ASSERT_EQ(Message->Links().size(), 1u);
    std::vector<std::string> heard;
    Message->onHrefClick.Add([&](const std::string& name, const std::string& url) { heard = {name, url}; });
    const auto clickAt = [&](Vec2 point) {
        const Vec3 place = Message->Rectangle().ToWorld({point.x, point.y, 0});
        Ui::Current().Click(Message->Owner(), {{place.x, place.y}});
        // Empties what was heard, so a click that misses gives an empty list and not the result of
        // the one before.
        return std::exchange(heard, {});
    };
    // "gate" covers x 0 to 40 on the second line, so 20 hits and 60 is past its end.
    EXPECT_THAT(clickAt({20, -30}), ElementsAre("place", "12:34"));
    EXPECT_THAT(clickAt({60, -30}), ElementsAre());
    // The emoji end at 100, "!" and a space follow, and "north" fills 120 to 170, exactly to the
    // end of the line. 125 is on its first letter; 110 is still before the link.
    EXPECT_THAT(clickAt({125, -10}), ElementsAre("place", "12:34"));
    EXPECT_THAT(clickAt({110, -10}), ElementsAre());
}

TEST_F(ChatTest, OnAPhoneTheDevicesOwnEmojiStayOut) {
    // Has to exist before the field gets the focus, as it records the keyboard that the field
    // opens.
    ScriptedKeyboard::Device keyboards;
    Click("Field");
    const auto keyboard = keyboards.Latest;
    ASSERT_TRUE(keyboard);
    keyboard->Typed = "hi\U0001F600";
    RunFrames(1);
    // The field also corrects the text on the device's keyboard, so that both stay the same.
    EXPECT_EQ(keyboard->Typed, "hi");
    keyboard->Now = ScreenKeyboard::Status::Done;
    RunFrames(1);
    EXPECT_FALSE(Field->isFocused());
    // The keyboard is closed and the focus gone, yet the emoji still goes in at the end of the
    // text.
    Click("Smile");
    EXPECT_EQ(Field->text(), "hi/05E");
    Click("Send");
    EXPECT_EQ(PlaceOf(0), (Vec2{30, -10}));
    EXPECT_EQ(Field->text(), "");
}
