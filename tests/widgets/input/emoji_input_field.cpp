/*
 * Drives one editable field with setters, keys, pointer, clipboard and scripted on-screen
 * keyboards, and compares its text, selection, label and caret mesh with what is expected. Most
 * tests attach the label, set a text and then focus the field, which selects the whole text, so a
 * test that needs a caret sets it after that. Changes and ends of edits are collected in Heard in
 * the order they come, and TakeHeard empties it, so that an expectation sees just the events since
 * the last call. Multi-line and password tests set members directly, because the setters fall back
 * to a plain line once a label is attached.
 */
#include "widgets/input/emoji_input_field.hpp"

#include "platform/ui/image.hpp"
#include "platform/ui/templates.hpp"
#include "support/scripted_keyboard.hpp"
#include "widgets/input/emoji_input_test.hpp"
#include "widgets/layout/auto_fit_layout_group.hpp"

using namespace platform;
using namespace Dorrik::CustomUI;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

// Emoji, null characters, tabs and line feeds are dropped from a single line, but a carriage
// return stays. A limit of 0 or less cuts nothing. The expected texts are ASCII, so their size in
// bytes is also the caret position at their end.
TEST_F(EmojiInputTest, AnAssignedTextIsCleanedAndCut) {
    struct {
        std::int32_t Limit;
        // The length is given for "x\0y" because a string built from the bare literal would end at
        // the null character.
        std::string Value, Text;
    } const cases[] = {{0, "a\U0001F600b", "ab"}, {0, std::string("x\0y", 3), "xy"}, {0, "a\tb\nc\r", "abc\r"},
                       {5, "abcdefgh", "abcde"},  {-3, "abcdefgh", "abcdefgh"},      {0, "", ""}};
    for (const auto& [limit, value, text] : cases) {
        Input.SetCharacterLimit(limit);
        Input.SetText(value);
        EXPECT_EQ(Input.text(), text);
        EXPECT_THAT(TakeHeard(), ElementsAre(text));
        EXPECT_THAT(Selection(), Pair(text.size(), text.size()));
        Input.SetCaretPosition(0);
        // Assigning the text that is already there is no change: nothing is heard and the caret
        // stays at 0 instead of going to the end.
        Input.SetText(text);
        EXPECT_THAT(TakeHeard(), IsEmpty());
        EXPECT_EQ(Input.caretPosition(), 0);
    }
    EXPECT_EQ(Input.characterLimit(), 0);

    Input.SetOnValidateInput(nullptr);  // the selection stays then, as far as the text reaches
    Input.SetText("abcdef");
    Input.SetSelectionAnchorPosition(1);
    Input.SetSelectionFocusPosition(5);
    Input.SetText("abcd");
    // The focus at 5 is pulled back to the new end at 4, and the anchor at 1 still fits.
    EXPECT_THAT(Selection(), Pair(1, 4));
    Input.SetSelectionAnchorPosition(4);
    Input.SetSelectionFocusPosition(1);
    Input.SetText("abc");
    // Here the anchor lies beyond the new end. It goes from 4 to 3 and the focus goes with it,
    // although 1 would still fit, so the selection collapses.
    EXPECT_THAT(Selection(), Pair(3, 3));
}

TEST_F(EmojiInputTest, TheContentTypeDecidesWhichCharactersAreValid) {
    struct {
        InputContentType Type;
        // A sign is taken only at the start and a decimal point only once. Alphanumeric means
        // ASCII, so ä is dropped. A name gets a capital after each space, small letters otherwise,
        // no second space in a row and no second apostrophe. An address keeps one @ and no two
        // dots in a row.
        std::string Typed, Text;
    } const cases[] = {{InputContentType::IntegerNumber, "-1-2.5", "-125"},
                       {InputContentType::DecimalNumber, "1.5.2x", "1.52"},
                       {InputContentType::Alphanumeric, "aZ 9-ä", "aZ9"},
                       {InputContentType::Name, "jOHN  o'brien éa'", "John O'brien Éa"},
                       {InputContentType::EmailAddress, "a@b@c..d (+)", "a@bc.d+"}};
    for (const auto& [type, typed, text] : cases) {
        Input.SetOnValidateInput(nullptr);
        Input.SetText("");
        Input.SetContentType(type);
        // Append and SetText are two ways in, and both have to filter the same characters in the
        // same way.
        Input.Append(ToUtf16(typed));
        EXPECT_EQ(Input.text(), text);
        Input.SetText("");
        Input.SetText(typed);
        EXPECT_EQ(Input.text(), text);
    }
    Input.SetContentType(InputContentType::IntegerNumber);
    Input.SetText("-12");
    Input.SetCaretPosition(0);
    Input.Append(u"7-");  // nothing comes before the sign
    EXPECT_EQ(Input.text(), "-12");
    // The selection now runs from 0 to 1 and covers the sign. As the sign is to be replaced, a
    // digit may stand at the start: "-12" becomes "712".
    Input.SetSelectionFocusPosition(1);
    Input.Append(u"7");
    EXPECT_EQ(Input.text(), "712");
}

TEST_F(EmojiInputTest, ALabelMakesItAPlainLine) {
    Input.SetContentType(InputContentType::Password);
    EXPECT_EQ(Input.inputType(), InputType::Password);
    // Changing a single setting that a content type stands for turns the type into Custom.
    Input.SetLineType(InputLineType::MultiLineNewline);
    EXPECT_EQ(Input.contentType(), InputContentType::Custom);
    AttachLabel();
    // Runs after the label is attached and again after each setter that would leave the plain
    // state, since the field has to fall back to it every time.
    const auto expectPlain = [&] {
        EXPECT_EQ(Input.lineType(), InputLineType::SingleLine);
        EXPECT_EQ(Input.contentType(), InputContentType::Standard);
        EXPECT_EQ(Input.inputType(), InputType::Standard);
        EXPECT_EQ(Input.keyboardType(), InputKeyboard::Default);
        EXPECT_EQ(Input.characterValidation(), InputValidation::None);
    };
    expectPlain();
    EXPECT_EQ(Label.Alignment(), TextAnchor::MiddleLeft);
    EXPECT_EQ(Label.HorizontalOverflow(), HorizontalOverflow::Overflow);
    Input.SetCharacterValidation(InputValidation::Integer);
    expectPlain();
    Input.SetLineType(InputLineType::MultiLineNewline);
    expectPlain();
}

TEST_F(EmojiInputTest, TheCaretMovesByCharactersWordsAndEnds) {
    AttachLabel();
    Input.SetText("ab cd.ef");
    Focus();
    EXPECT_THAT(Selection(), Pair(8, 0));  // all
    constexpr auto shift = KeyEvent::Shift, ctrl = KeyEvent::Control;
    struct {
        Key Code;
        int Modifiers;
        // The selection expected after the step. Each step starts from the one that the step
        // before left, so the rows can't be reordered.
        int Anchor, Focus;
    } const steps[] = {{Key::Left, 0, 0, 0},    {Key::Right, ctrl, 3, 3}, {Key::Right, ctrl, 6, 6}, {Key::Right, ctrl, 8, 8},
                       {Key::Left, ctrl, 6, 6}, {Key::Left, ctrl, 3, 3},  {Key::Right, 0, 4, 4},    {Key::Right, shift, 4, 5},
                       {Key::End, shift, 4, 8}, {Key::Left, 0, 4, 4},     {Key::Home, shift, 4, 0}, {Key::Right, 0, 4, 4},
                       {Key::Right, 0, 5, 5},   {Key::Up, 0, 0, 0},       {Key::Left, 0, 0, 0},     {Key::Down, shift, 0, 8},
                       {Key::Left, ctrl, 0, 0}, {Key::A, ctrl, 8, 0}};
    for (const auto& step : steps) {
        Press(step.Code, static_cast<std::uint8_t>(step.Modifiers));
        EXPECT_THAT(Selection(), Pair(step.Anchor, step.Focus)) << "step " << &step - steps;
    }
}

TEST_F(EmojiInputTest, DeletionsLeaveTheCaretAtTheCut) {
    AttachLabel();
    Input.SetText("abcdef");
    Focus();
    Input.SetCaretPosition(3);
    TakeHeard();
    Press(Key::Backspace);
    // One Backspace reports the change twice, both times with the text after the cut.
    EXPECT_THAT(TakeHeard(), ElementsAre("abdef", "abdef"));
    EXPECT_THAT(Selection(), Pair(2, 2));
    Press(Key::Delete);
    EXPECT_EQ(Input.text(), "abef");
    EXPECT_THAT(Selection(), Pair(2, 2));
    // A selection made backwards is replaced like any other: positions 1 to 3 of "abef" go, X
    // takes their place, and the caret stands behind it at 2.
    Input.SetSelectionAnchorPosition(3);
    Input.SetSelectionFocusPosition(1);
    Type("X");
    EXPECT_EQ(Input.text(), "aXf");
    EXPECT_THAT(Selection(), Pair(2, 2));
    // The text already has three characters, so Y is refused rather than pushing another one out.
    Input.SetCharacterLimit(3);
    Type("Y");
    EXPECT_EQ(Input.text(), "aXf");
    Input.SetReadOnly(true);
    Press(Key::Backspace);
    Type("Y");
    EXPECT_EQ(Input.text(), "aXf");
}

TEST_F(EmojiInputTest, CopiesCutsAndPastes) {
    AttachLabel();
    Input.SetText("abc");
    Focus();
    Press(Key::C, KeyEvent::Control);
    EXPECT_EQ(Device->Clipboard(), "abc");
    // Only the focus moves. The anchor stays at the end, where selecting all had put it, so "bc"
    // is selected and cut.
    Input.SetSelectionFocusPosition(1);
    Press(Key::X, KeyEvent::Control);
    EXPECT_EQ(Device->Clipboard(), "bc");
    // The escape takes exactly eight hex digits, so the last 2 is a character of its own. The
    // vertical tab and the emoji are dropped, and the change is heard once for each character that
    // is taken.
    Device->SetClipboard("\v1\U0001F6002");
    TakeHeard();
    Press(Key::V, KeyEvent::Control);
    EXPECT_THAT(TakeHeard(), ElementsAre("a1", "a12"));
    EXPECT_EQ(Label.Text(), "a12");
}

TEST_F(EmojiInputTest, ATextThatComesAtOnceIsLaidOutOnce) {
    AttachLabel();
    Focus();
    auto& font = static_cast<EvenFont&>(*Label::DefaultFont);
    font.Drawn = 0;
    // Each character is heard as a change of its own, yet font.Drawn may not exceed one pass over
    // the 500 letters. Laying the label out after every change would go far beyond that.
    Input.Append(std::u16string(500, u'a'));
    EXPECT_EQ(Heard.size(), 500u);
    EXPECT_LE(font.Drawn, 500);

    Input.SetText("");
    font.Drawn = 0;
    Ui::Current().Type(std::string(500, 'b'));  // within one frame
    RunFrames(1);
    EXPECT_EQ(Input.text(), std::string(500, 'b'));
    EXPECT_LE(font.Drawn, 1000);

    // With no limit set there is still a greatest length: after 16381 letters there is room for
    // one more, so b is taken and c isn't.
    Input.SetText(std::string(16381, 'a'));
    Input.Append(u"bc");
    EXPECT_TRUE(Input.text().ends_with("ab"));
}

TEST_F(EmojiInputTest, EmojiGoWhereTheCaretWas) {
    AttachLabel();
    Input.SetText("hello");
    Focus();
    Input.SetCaretPosition(2);
    // Losing the selection ends the edit and the visible selection goes to 0, but the field
    // remembers that the caret was at 2. The first emoji goes there and moves the remembered place
    // on by its length, so the second follows it instead of landing before it.
    Ui::Current().Select(nullptr);
    EXPECT_EQ(Heard.back(), "end hello");
    EXPECT_THAT(Selection(), Pair(0, 0));
    Input.InsertEmoji(5, false);
    Input.InsertEmoji(1234, true);
    EXPECT_EQ(Input.text(), "he/05E/1234AEllo");

    Input.SetText("1234567");
    // An emoji goes in whole or not at all. The small one takes 4 characters: 7 + 4 is over 10,
    // while 6 + 4 just fits. The big one takes 7, so 6 + 7 is refused.
    Input.SetCharacterLimit(10);
    Input.InsertEmoji(5, false);
    EXPECT_EQ(Input.text(), "1234567");
    Input.SetText("123456");
    Input.InsertEmoji(1234, true);  // longer than a small one
    EXPECT_EQ(Input.text(), "123456");
    Input.InsertEmoji(5, false);
    EXPECT_EQ(Input.text(), "123456/05E");
    Input.SetText("");
    Input.SetReadOnly(true);
    Input.InsertEmoji(5, false);
    EXPECT_EQ(Input.text(), "");
}

TEST_F(EmojiInputTest, WhileEditingEmojiGoToTheCaretItself) {
    AttachLabel();
    Input.SetText("hello");
    Focus();
    Input.SetCaretPosition(2);
    // Return ends the edit with the caret at 2, which is then the remembered place. In the new
    // edit the caret at 4 has to win over it.
    Press(Key::Return);
    Input.ActivateInputField();
    RunFrames(1);
    Input.SetCaretPosition(4);
    Input.InsertEmoji(5, false);
    EXPECT_EQ(Input.text(), "hell/05Eo");
}

TEST_F(EmojiInputTest, ShowsWhatFitsAroundTheCaret) {
    AttachLabel();
    Image& placeholder = World.Create("placeholder").Add<Image>();
    Input.SetPlaceholder(&placeholder);
    Focus();
    EXPECT_TRUE(placeholder.Enabled());
    Type("abcdefghijklmnopqrst");
    EXPECT_FALSE(placeholder.Enabled());
    // The label is 100 wide and holds ten letters, so with the caret at the end it shows the last
    // ten.
    EXPECT_EQ(Label.Text(), "klmnopqrst");
    Press(Key::Home);
    EXPECT_EQ(Label.Text(), "abcdefghij");
    // The view scrolls no further than the caret needs. At position 12 it has moved on by two
    // letters, and the caret stands at the right edge.
    for (int i = 0; i < 12; ++i) Press(Key::Right);
    EXPECT_EQ(Label.Text(), "cdefghijkl");

    MakeMultiLine(InputLineType::MultiLineNewline);
    // Two lines of 20 fit into this height.
    Label.Rectangle().SetSizeDelta({100, 40});
    Input.SetText("one\ntwo\nthree\nfour");
    EXPECT_EQ(Label.Text(), "three\nfour");
    // The lines start at 0, 4, 8 and 14. Position 5 is column 1 of "two", so Up leads to 1, and
    // two times Down to 5 and then 9. From the end, column 4 of "four", Up leads to 8 + 4 = 12.
    Input.SetCaretPosition(5);
    Input.ForceLabelUpdate();
    EXPECT_EQ(Label.Text(), "two\nthree");
    Press(Key::Up);
    EXPECT_EQ(Input.caretPosition(), 1);
    EXPECT_EQ(Label.Text(), "one\ntwo");
    Press(Key::Down);
    Press(Key::Down);
    EXPECT_EQ(Input.caretPosition(), 9);
    EXPECT_EQ(Label.Text(), "two\nthree");
    Press(Key::End);
    Press(Key::Up);  // from the end of the text
    EXPECT_EQ(Input.caretPosition(), 12);

    // Thirty letters wrap into lines that start at 0, 10 and 20. Position 20 is both the end of
    // the second line and the start of the third, and it has to count as the start, or the label
    // wouldn't scroll to the last line.
    Input.SetText("aaaaaaaaaabbbbbbbbbbcccccccccc");  // nothing stands between its lines
    Input.SetCaretPosition(0);
    Input.ForceLabelUpdate();
    EXPECT_EQ(Label.Text(), "aaaaaaaaaabbbbbbbbbb");
    Press(Key::Down);
    Press(Key::Down);
    EXPECT_EQ(Input.caretPosition(), 20);
    EXPECT_EQ(Label.Text(), "bbbbbbbbbbcccccccccc");
}

TEST_F(EmojiInputTest, APasswordIsMasked) {
    AttachLabel();
    // The members are written before SetText, which brings the label up to date with the mask.
    SetMember("m_InputType", InputType::Password);
    SetMember("m_AsteriskChar", InputText(u"x"));
    Input.SetText("secret");
    EXPECT_EQ(Label.Text(), "xxxxxx");
    Focus();
    Device->SetClipboard("before");
    Press(Key::C, KeyEvent::Control);
    // Copying from a password empties the clipboard. Neither the secret nor what was there before
    // remains.
    EXPECT_EQ(Device->Clipboard(), "");
}

TEST_F(EmojiInputTest, ShowsWhatAnInputMethodComposes) {
    AttachLabel();
    Input.SetText("ab");
    Focus();
    Input.SetCaretPosition(1);
    // The composition is shown at the caret and counted in its position, 1 + 2 = 3, but it isn't
    // part of the text until characters are really typed.
    Ui::Current().Compose("ni");
    RunFrames(1);
    EXPECT_EQ(Label.Text(), "anib");
    EXPECT_EQ(Input.text(), "ab");
    EXPECT_EQ(Input.caretPosition(), 3);
    Ui::Current().Compose("");
    Type("你");
    EXPECT_EQ(Input.text(), "a你b");
}

TEST_F(EmojiInputTest, DrawsTheCaretAndTheSelection) {
    AttachLabel();
    Input.SetText("abcd");
    Input.SetCaretWidth(2);
    Focus();
    // The label is 100 x 30 about the origin, its line in the middle.
    EXPECT_EQ(Canvas.Owner().Children()[0]->Name, "field Input Caret");
    // Four letters are 40 wide and start at the label's left edge at -50. The line is 20 high, so
    // it reaches from -10 to 10.
    EXPECT_EQ(Overlay().Bounds.Min(), (Vec3{-50, -10, 0}));
    EXPECT_EQ(Overlay().Bounds.Size, (Vec3{40, 20, 0}));
    EXPECT_EQ(Overlay().Colors[0], (Color32{168, 206, 255, 192}));

    Press(Key::End);
    EXPECT_EQ(Overlay().Bounds.Min(), (Vec3{-10, -10, 0}));
    EXPECT_EQ(Overlay().Bounds.Size, (Vec3{2, 20, 0}));
    EXPECT_EQ(Overlay().Colors[0], (Color32{255, 255, 255, 255}));
    // The input method needs the caret in screen coordinates, here counted from the middle of the
    // screen at 960, 540.
    EXPECT_EQ(Ui::Current().Composition().CursorPosition, (Vec2{960 - 10, 540 - 10}));

    Label.Rectangle().SetAnchoredPosition({7, 8});  // it goes along
    Type("e");
    EXPECT_EQ(Canvas.Owner().FindChild("field Input Caret")->Transform().LocalPosition(), (Vec3{7, 8, 0}));

    MakeMultiLine(InputLineType::MultiLineNewline);
    Label.Rectangle().SetSizeDelta({100, 40});
    Input.SetText("ab\ncdef");
    // The selection covers the "b" of the first line and "cd" of the second, which makes one
    // rectangle of four vertices per line. The first starts one letter in, at -40, and the second
    // reaches the label's lower left corner.
    Input.SetSelectionAnchorPosition(1);
    Input.SetSelectionFocusPosition(5);
    Input.ForceLabelUpdate();
    RunFrames(1);
    ASSERT_THAT(Overlay().Vertices, SizeIs(8));
    EXPECT_EQ(Overlay().Bounds.Min(), (Vec3{-50, -20, 0}));
    EXPECT_EQ(Overlay().Vertices[0].x, -40);

    Ui::Current().Select(nullptr);
    RunFrames(1);
    EXPECT_THAT(Overlay().Vertices, IsEmpty());
}

TEST_F(EmojiInputTest, TheCaretBlinks) {
    AttachLabel();
    Input.SetCaretBlinkRate(1);
    Focus();
    std::string shown;
    for (int i = 0; i < 20; ++i) {
        RunFrames(1);
        shown += Overlay().Vertices.empty() ? '.' : '|';
    }
    // The string has one mark per frame, '|' with a caret and '.' without. The runs show phases
    // that last several frames, not a caret that flickers.
    EXPECT_NE(shown.find("|....."), shown.npos) << shown;
    EXPECT_NE(shown.find(".||||"), shown.npos) << shown;
    // Waits for a hidden phase, at most 20 frames, so that a blink rate of 0 has to bring the
    // caret back and not just keep it.
    for (int i = 0; i < 20 && !Overlay().Vertices.empty(); ++i) RunFrames(1);
    ASSERT_THAT(Overlay().Vertices, IsEmpty());
    Input.SetCaretBlinkRate(0);
    for (int i = 0; i < 10; ++i) {
        RunFrames(1);
        EXPECT_THAT(Overlay().Vertices, SizeIs(4));
    }
}

TEST_F(EmojiInputTest, AnEditEndsWithReturnOrIsGivenUpWithEscape) {
    AttachLabel();
    Input.SetText("before");
    Focus();
    EXPECT_TRUE(Input.isFocused());
    Type("after\t");
    TakeHeard();
    Press(Key::Escape);
    EXPECT_FALSE(Input.isFocused());
    EXPECT_TRUE(Input.wasCanceled());
    // Giving up restores the text from before the edit and reports that as a change before the end
    // is reported.
    EXPECT_THAT(TakeHeard(), ElementsAre("before", "end before"));
    Type("x");
    EXPECT_EQ(Input.text(), "before");

    // The field is still selected after Escape, so Submit is enough to start the next edit.
    Ui::Current().Submit();
    RunFrames(1);
    Type("after");
    TakeHeard();
    Press(Key::Return);
    EXPECT_THAT(TakeHeard(), ElementsAre("end after"));

    Ui::Current().Click(Input.Owner());
    RunFrames(1);
    EXPECT_TRUE(Input.isFocused());
    Input.Owner().SetActive(false);
    EXPECT_FALSE(Input.isFocused());
    // Switching the object off has to take the field's listener off the label too, or the label
    // would go on calling a field that is off.
    EXPECT_EQ(Label.VerticesMarked.Count(), 0u);
}

TEST_F(EmojiInputTest, ThePointerSelectsAndScrolls) {
    AttachLabel();
    Input.SetText("abcdefghijklmno");
    Focus();
    RunFrames(1);
    const auto at = [](float x) { return PointerEvent{{960 + x, 540}}; };
    Ui& ui = Ui::Current();
    ui.Press(&Input.Owner(), at(-26));  // the left half of the third letter ends at -25
    // The third letter reaches from -30 to -20. At -26 the pointer is left of its middle, so the
    // caret goes before it, to 2. At 6 it is just past the middle of the sixth letter, 0 to 10,
    // which gives 6.
    EXPECT_THAT(Selection(), Pair(2, 2));
    ui.Move(at(6));
    EXPECT_THAT(Selection(), Pair(2, 6));
    // The pointer is now outside the label, whose right edge is at 50. The selection grows while
    // frames pass without another move, until it reaches the end of the text.
    ui.Move(at(60));
    for (int i = 0; i < 20; ++i) RunFrames(1);
    EXPECT_THAT(Selection(), Pair(2, 15));
    EXPECT_EQ(Label.Text(), "fghijklmno");
    ui.Release(&Input.Owner(), at(60));
    // Another button leaves the selection as it is.
    Ui::Current().Press(&Input.Owner(), {{960, 540}, PointerButton::Right});
    EXPECT_THAT(Selection(), Pair(2, 15));
}

TEST_F(EmojiInputTest, FollowsAnOnScreenKeyboard) {
    // Has to be there before the field is focused, as that is when the field asks for a keyboard.
    ScriptedKeyboard::Device keyboards;
    AttachLabel();
    Input.SetText("hi");
    Focus();
    const auto keyboard = keyboards.Latest;
    ASSERT_TRUE(keyboard);
    EXPECT_EQ(keyboard->Request.Text, "hi");
    EXPECT_TRUE(keyboard->Request.HidesInputLine);
    // While an on-screen keyboard is open the text comes from it, so characters appended here are
    // ignored.
    Input.Append(u"not here");
    TakeHeard();

    keyboard->Typed = "hi\U0001F600";
    RunFrames(2);
    // The field cleans what was typed and writes the result back, so that the keyboard and the
    // field don't drift apart.
    EXPECT_EQ(keyboard->Typed, "hi");
    EXPECT_THAT(TakeHeard(), ElementsAre("hi"));

    // The range has a start and a length, so this is a caret at 1. It is taken over even though
    // the keyboard reports Cancelled, and the field stays focused.
    keyboard->Marked = ScreenKeyboard::Range{1, 0};
    keyboard->Now = ScreenKeyboard::Status::Cancelled;
    RunFrames(1);
    EXPECT_TRUE(Input.isFocused());
    EXPECT_THAT(Selection(), Pair(1, 1));
    Input.InsertEmoji(7, false);
    EXPECT_EQ(keyboard->Typed, "h/07Ei");

    // Position 5 is just behind the emoji, 1 + 4. It is remembered when the edit ends, so the next
    // emoji goes there.
    keyboard->Marked = ScreenKeyboard::Range{5, 0};
    RunFrames(1);
    keyboard->Now = ScreenKeyboard::Status::Done;
    TakeHeard();
    RunFrames(1);
    EXPECT_THAT(TakeHeard(), ElementsAre("end h/07Ei"));
    EXPECT_FALSE(keyboard->Active);
    Input.InsertEmoji(8, false);
    EXPECT_EQ(Input.text(), "h/07E/08Ei");
    RunFrames(2);
    // Inserting an emoji after the edit doesn't bring up a new keyboard, but a click on the field
    // does.
    EXPECT_EQ(keyboards.Latest, keyboard);
    Ui::Current().Click(Input.Owner());
    RunFrames(1);
    EXPECT_NE(keyboards.Latest, keyboard);
}

TEST_F(EmojiInputTest, ReturnOnAnOnScreenKeyboardLosesNothing) {
    ScriptedKeyboard::Device keyboards;
    AttachLabel();
    MakeMultiLine(InputLineType::MultiLineSubmit);
    Focus();
    EXPECT_TRUE(keyboards.Latest->Request.MultiLine);
    // The line break ends the edit in this line type, and it is removed from the text. The letters
    // after it came in the same frame and have to be kept.
    keyboards.Latest->Typed = "ab\ncd";
    RunFrames(1);
    EXPECT_THAT(TakeHeard(), ElementsAre("abcd", "end abcd"));
    EXPECT_EQ(keyboards.Latest->Typed, "abcd");
}

TEST_F(EmojiInputTest, APhoneThatShowsTheTextItselfGetsNoCaret) {
    ScriptedKeyboard::Device keyboards;
    // The kind of device is set before Focus, since the keyboard is requested then.
    Device->Kind = DeviceKind::Android;
    AttachLabel();
    Focus();
    EXPECT_FALSE(keyboards.Latest->Request.HidesInputLine);
    EXPECT_EQ(Canvas.Owner().FindChild("field Input Caret"), nullptr);
    Input.SetShouldHideMobileInput(true);
    Input.ForceLabelUpdate();
    RunFrames(1);
    EXPECT_NE(Canvas.Owner().FindChild("field Input Caret"), nullptr);
}

TEST_F(EmojiInputTest, ComesFromATemplateAndIsCopiedWithItsCaret) {
    const auto page = ReadTemplate(R"({"Name": "Chat", "Components": [{"Type": "platform.Canvas"}], "Children": [
      {"Name": "Field", "Components": [{"Type": "Dorrik.CustomUI.EmojiInputField", "Members": {
        "m_Text": "Grüße", "m_LineType": "MultiLineNewline", "m_TextComponent": "Field/Text"}}],
       "Children": [{"Name": "Text", "Components": [{"Type": "platform.Label"}]}]}]})");
    SceneObject& chat = World.Instantiate(*page);
    RunFrames(1);
    auto& field = *chat.FindChild("Field")->Get<EmojiInputField>();
    EXPECT_EQ(field.text(), "Grüße");
    EXPECT_EQ(field.lineType(), InputLineType::MultiLineNewline);
    EXPECT_EQ(field.textComponent()->Text(), "Grüße");
    // The second child is the caret object, which the field has made for itself.
    ASSERT_THAT(field.Owner().Children(), SizeIs(2));

    SceneObject& copy = World.Instantiate(field.Owner(), &chat);
    copy.Get<EmojiInputField>()->SetText("other");
    RunFrames(2);
    // The copy brings the caret object of the original along and has to take it over. Making
    // another would give it three children.
    EXPECT_THAT(copy.Children(), SizeIs(2));
    EXPECT_EQ(field.text(), "Grüße");
}

TEST_F(EmojiInputTest, GrowsWithItsTextInALayout) {
    AttachLabel();
    MakeMultiLine(InputLineType::MultiLineNewline);
    auto& column = World.Create("column").Add<Dorrik::CustomUI::AutoFitLayoutGroup>();
    column.Rectangle().SetSize({100, 200});
    Input.Owner().SetParent(&column.Owner());
    // Lets the layout come to rest with an empty field first, so that the text itself has to set
    // off the new layout.
    RunFrames(1);
    Input.SetText("aaaa bbbb cccc");
    RunFrames(1);
    // "aaaa bbbb" takes 9 of the 10 letters in a line, so "cccc" wraps and two lines of 20 are
    // needed.
    EXPECT_EQ(static_cast<platform::UiRectangle&>(Input.Owner().Transform()).Size().y, 40);
}
