// A field with a label on a canvas: letters are 10 wide and 20 high, and ten of them fit into a line.
#pragma once

#include "support/even_font.hpp"
#include "support/game_test.hpp"
#include "widgets/input/emoji_input_field.hpp"

class EmojiInputTest : public GameTest {
protected:
    // Makes Append callable from the tests, which use it to pass characters in without key events.
    class Field : public Dorrik::CustomUI::EmojiInputField {
    public:
        using EmojiInputField::Append;
    };

    EmojiInputTest() {
        platform::Label::DefaultFont = std::make_shared<EvenFont>();
        Input.onValueChanged.Add([this](const std::string& text) { Heard.push_back(text); });
        Input.onEndEdit.Add([this](const std::string& text) { Heard.push_back("end " + text); });
    }
    // Heard is destroyed before the base class is, so the listeners that write to it are taken off
    // first.
    ~EmojiInputTest() override {
        Input.onValueChanged.Clear();
        Input.onEndEdit.Clear();
        platform::Label::DefaultFont = nullptr;
    }

    void AttachLabel(float height = 30) {
        Label.SetFontSize(20);
        Label.Rectangle().SetSizeDelta({100, height});
        Input.SetTextComponent(&Label);
    }
    // As templates do it, past the setters.
    template <class T>
    void SetMember(std::string_view name, T value) {
        // The assignment is compiled only for members of exactly type T. A wrong name or a value
        // of another type therefore changes nothing and reports nothing.
        Dorrik::CustomUI::EmojiInputField::Members(Input, [&]<class M>(std::string_view each, M& member, auto...) {
            if constexpr (std::is_same_v<M, T>)
                if (each == name) member = value;
        });
    }
    // Call it after AttachLabel, because attaching puts back the single line, the overflow and the
    // alignment that are changed here.
    void MakeMultiLine(Dorrik::CustomUI::InputLineType type) {
        SetMember("m_LineType", type);
        Label.SetHorizontalOverflow(platform::HorizontalOverflow::Wrap);
        Label.SetAlignment(platform::TextAnchor::UpperLeft);
    }
    // The frame lets the field begin the edit before the test goes on.
    void Focus() {
        platform::Ui::Current().Select(&Input.Owner());
        RunFrames(1);
    }
    void Press(platform::Key key, std::uint8_t modifiers = 0) {
        platform::KeyEvent event;
        event.Code = key;
        event.Modifiers = modifiers;
        platform::Ui::Current().Type(event);
        RunFrames(1);
    }
    void Type(std::string_view text) {
        platform::Ui::Current().Type(text);
        RunFrames(1);
    }
    std::pair<int, int> Selection() const { return {Input.selectionAnchorPosition(), Input.selectionFocusPosition()}; }
    std::vector<std::string> TakeHeard() { return std::exchange(Heard, {}); }
    // The caret object and its mesh have to exist already, as nothing is checked here: attach the
    // label and let a frame run first.
    const platform::Mesh& Overlay() const {
        return *Canvas.Owner().FindChild("field Input Caret")->Get<platform::CanvasRenderer>()->DrawnMesh;
    }

    // The order matters: the label and the field are created as children of the canvas.
    platform::Canvas& Canvas = World.Create("canvas").Add<platform::Canvas>();
    platform::Label& Label = World.Create("label", &Canvas.Owner()).Add<platform::Label>();
    Field& Input = World.Create("field", &Canvas.Owner()).Add<Field>();
    std::vector<std::string> Heard;
};
