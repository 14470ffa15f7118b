/*
 * Drives a text field as a player would, with clicks, keys, pasting and an on-screen keyboard, and
 * checks its text, its caret and what its listeners hear. Events are queued through Ui::Current()
 * and a frame is run before their effect is read. Heard collects both kinds of calls in one list,
 * edits as the plain text and the end of editing with "end " before it, so their order is checked
 * too. Caret positions and the character limit count UTF-16 units, in which an emoji takes two,
 * though the strings themselves are UTF-8.
 */
#include "platform/ui/input_field.hpp"

#include <random>

#include "platform/ui/image.hpp"
#include "support/even_font.hpp"
#include "support/game_test.hpp"
#include "support/scripted_keyboard.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

// Letters are 10 wide and 20 high, and ten of them fit.
class InputFieldTest : public GameTest {
protected:
    // The members below are complete when this body runs. The label's width of 100 is what makes
    // ten letters fit.
    InputFieldTest() {
        Label::DefaultFont = std::make_shared<EvenFont>();
        Text.SetFontSize(20);
        Text.Rectangle().SetSizeDelta({100, 30});
        Field.SetTextComponent(&Text);
        Field.Placeholder = &Hint;
        Field.Changed.Add([this](const std::string& text) { Heard.push_back(text); });
        Field.EditEnded.Add([this](const std::string& text) { Heard.push_back("end " + text); });
    }
    // Both listeners write to Heard, which ends with this fixture, so they go before anything
    // could still call them. The default font is static and would otherwise stay set for later
    // tests.
    ~InputFieldTest() override {
        Field.Changed.Clear();
        Field.EditEnded.Clear();
        Label::DefaultFont = nullptr;
    }

    // Gives each key a frame of its own, so the field has handled it when this returns.
    void Press(Key key) {
        Ui::Current().Type({.Code = key, .CommandName = {}});
        RunFrames(1);
    }

    // The order of these members matters: each object is created under the owner of one declared
    // above it.
    Canvas& Page = World.Create("page").Add<Canvas>();
    InputField& Field = World.Create("field", &Page.Owner()).Add<InputField>();
    Image& Hint = World.Create("hint", &Field.Owner()).Add<Image>();
    Label& Text = World.Create("text", &Field.Owner()).Add<Label>();
    std::vector<std::string> Heard;
};

}  // namespace

TEST_F(InputFieldTest, CutsLongTexts) {
    Field.SetText("abcdef");
    // A limit doesn't cut the text that is already there, only what is set or typed afterwards.
    Field.SetCharacterLimit(3);
    EXPECT_EQ(Field.Text(), "abcdef");
    Field.SetText("äöüß");
    // Cut to three it is "äöü" again, so Changed stays silent and Heard has only three entries.
    Field.SetText("äöüx");          // the same once it is cut
    Field.SetText("ab\U0001F600");  // two units, of which only one would fit
    EXPECT_THAT(Heard, ElementsAre("abcdef", "äöü", "ab"));
}

TEST_F(InputFieldTest, ShowsAndTellsWhatThePlayerTypes) {
    // The placeholder shows while the text is empty and goes with the first letters.
    EXPECT_TRUE(Hint.IsActive());
    Ui::Current().Click(Field.Owner());
    RunFrames(1);
    Ui::Current().Type("ab");
    RunFrames(1);
    EXPECT_FALSE(Hint.IsActive());
    EXPECT_EQ(Text.Text(), "ab");
    const SceneObject* const caret = Field.Owner().FindChild("field Input Caret");
    ASSERT_TRUE(caret);
    // The label is centred, so its left edge is at -50, and two letters of 10 lead to -30.
    EXPECT_EQ(caret->Get<CanvasRenderer>()->DrawnMesh->Bounds.Min().x, -30);  // behind two letters
    Press(Key::Backspace);
    Press(Key::Return);
    // Letters typed in one go are still told one by one.
    EXPECT_THAT(Heard, ElementsAre("a", "ab", "a", "end a"));

    Ui::Current().Click(Field.Owner());
    RunFrames(1);
    Ui::Current().Type("abcdefghijklmno");
    RunFrames(1);
    // Only ten of the fifteen letters fit, so the label shows those that end at the caret.
    EXPECT_EQ(Text.Text(), "fghijklmno");
    // Losing the selection brings back the start of the text at once, without a frame in between.
    Ui::Current().Select(nullptr);
    EXPECT_EQ(Text.Text(), "abcdefghij");
}

TEST_F(InputFieldTest, ALetterOfTwoUnitsStaysWhole) {
    // The field has one line, so the line break is dropped from what is pasted, and no call is
    // made for it.
    Device->SetClipboard("a\U0001F600\nb");
    Ui::Current().Select(&Field.Owner());
    RunFrames(1);
    Ui::Current().Type({.Code = Key::V, .Modifiers = KeyEvent::Control, .CommandName = {}});
    RunFrames(1);
    EXPECT_THAT(Heard, ElementsAre("a", "a\U0001F600", "a\U0001F600b"));
    // The caret starts at 4, behind everything. The first step leads to 3 and the second over both
    // units of the emoji to 1.
    Press(Key::Left);
    Press(Key::Left);
    EXPECT_EQ(Field.caretPosition(), 1);
    Press(Key::Right);
    EXPECT_EQ(Field.caretPosition(), 3);
    Press(Key::Backspace);
    EXPECT_EQ(Field.Text(), "ab");

    Field.SetCaretPosition(2);
    // Position 2 was the end of "ab" and would now split the emoji. The "b" lands behind it, so
    // the caret has moved on to 3 and not back to 1.
    Field.SetText("a\U0001F600");  // now the caret would be inside
    Ui::Current().Type("b");
    RunFrames(1);
    EXPECT_EQ(Field.Text(), "a\U0001F600b");
}

TEST_F(InputFieldTest, AListenerCanHaveTheTextShownAtOnce) {
    Ui::Current().Select(&Field.Owner());
    RunFrames(1);
    std::vector<std::string> shown;
    Field.Changed.Add([&](const std::string&) {
        // Both letters arrive in one frame, so without this call the label couldn't be relied on
        // to show each state in between.
        Field.ForceLabelUpdate();
        shown.push_back(Text.Text());
    });
    Ui::Current().Type("ab");
    RunFrames(1);
    EXPECT_THAT(shown, ElementsAre("a", "ab"));
}

// Against a plain list of letters, several keys a frame.
TEST_F(InputFieldTest, EditsAsAListOfLettersWould) {
    // The fixed seed and the plain remainder give the same keys in every run and with every
    // standard library, which a distribution wouldn't promise. A failing frame number can thus be
    // reproduced.
    std::mt19937 random(1);
    const auto any = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    std::vector<std::string> letters;
    // Indexes into letters, not units. The anchor stays where a selection began and the focus
    // moves; when they are equal, nothing is selected.
    std::ptrdiff_t anchor = 0, focus = 0;
    const auto cut = [&](std::ptrdiff_t begin, std::ptrdiff_t end) {
        letters.erase(letters.begin() + begin, letters.begin() + end);
        anchor = focus = begin;
    };
    const auto cutSelection = [&] { cut(std::min(anchor, focus), std::max(anchor, focus)); };
    // Replaces the selection. Without one, the cut removes nothing and leaves both indexes where
    // they are.
    const auto insert = [&](std::string letter) {
        cutSelection();
        letters.insert(letters.begin() + focus, std::move(letter));
        anchor = ++focus;
    };
    Device->SetClipboard("\U0001F600");
    Ui::Current().Select(&Field.Owner());
    RunFrames(1);
    for (int frame = 0; frame < 500; ++frame) {
        // One to five keys before each frame, so the field has to apply them in order.
        for (int i = any(5); i >= 0; --i) {
            // Both describe the state before the key, which the cases below change.
            const bool shift = any(3) == 0, selects = anchor != focus;
            const auto size = std::ssize(letters);
            const auto press = [&](Key key, std::uint8_t modifiers) {
                Ui::Current().Type({.Code = key, .Modifiers = modifiers, .CommandName = {}});
            };
            const auto move = [&](Key key, std::ptrdiff_t to) {
                press(key, shift ? KeyEvent::Shift : 0);
                focus = std::clamp<std::ptrdiff_t>(to, 0, size);
                if (!shift) anchor = focus;
            };
            switch (any(9)) {
                // Without shift, an arrow ends a selection at that side instead of stepping: from
                // anchor 2 and focus 5, Left leads to 2 and not to 4.
                case 0: move(Key::Left, selects && !shift ? std::min(anchor, focus) : focus - 1); break;
                case 1: move(Key::Right, selects && !shift ? std::max(anchor, focus) : focus + 1); break;
                case 2: move(Key::Home, 0); break;
                case 3: move(Key::End, size); break;
                case 4:
                    press(Key::Backspace, 0);
                    if (selects) cutSelection();
                    else if (focus > 0) cut(focus - 1, focus);
                    break;
                case 5:
                    press(Key::Delete, 0);
                    if (selects) cutSelection();
                    else if (focus < size) cut(focus, focus + 1);
                    break;
                case 6:
                    press(Key::V, KeyEvent::Control);
                    insert("\U0001F600");
                    break;
                // Takes 7 and 8, so two of nine keys are letters.
                default:
                    const std::string letter(1, static_cast<char>('a' + any(26)));
                    Ui::Current().Type(letter);
                    insert(letter);
            }
        }
        RunFrames(1);
        std::string text;
        std::int32_t caret = 0;
        for (const std::string& letter : letters) {
            // Turns the index into units. The letters here are either one ASCII byte or the emoji,
            // so more than one byte means two units.
            if (&letter - letters.data() < focus) caret += letter.size() > 1 ? 2 : 1;
            text += letter;
        }
        ASSERT_EQ(Field.Text(), text) << frame;
        ASSERT_EQ(Field.caretPosition(), caret) << frame;
        ASSERT_NE(text.find(Text.Text()), text.npos) << frame;  // a part of it, of whole letters
        ASSERT_EQ(Text.Text().empty(), text.empty()) << frame;
    }
}

TEST_F(InputFieldTest, TakesTheTextOfAnOnScreenKeyboard) {
    // Has to exist before the click, which is what opens the keyboard.
    ScriptedKeyboard::Device keyboards;
    Ui::Current().Click(Field.Owner());
    RunFrames(1);
    Field.SetCharacterLimit(3);
    keyboards.Latest->Typed = "ab\U0001F600";
    RunFrames(1);
    // The cut goes both ways: the field keeps "ab", and the keyboard's own text is set back to it.
    EXPECT_EQ(keyboards.Latest->Typed, "ab");
    keyboards.Latest->Now = ScreenKeyboard::Status::Done;
    RunFrames(1);
    EXPECT_THAT(Heard, ElementsAre("ab", "end ab"));

    // Tapped and hidden at once, it doesn't ask for the keyboard when it is shown again.
    Ui::Current().Click(Field.Owner());
    Field.Owner().SetActive(false);
    RunFrames(1);
    Field.Owner().SetActive(true);
    RunFrames(1);
    EXPECT_FALSE(Field.isFocused());
}
