/*
 * Checks how a format becomes a shown text: keys between dollar signs are translated, holes such
 * as {0} are filled with values, and a modifier may then change the result. Small subclasses
 * record what they are told to show. The fixture's translator notes the keys it is asked for, so
 * tests can also tell how often a translation happens.
 */
#include "ui/bindings/text_bindings.hpp"

#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using testing::ElementsAre;

namespace {

class Caption : public TextBinding {
public:
    std::string Shown = "nothing";
    std::string GetValue() override { return Shown; }

protected:
    void ApplyNewValue(const std::string& text) override { Shown = text; }
};

class Summary : public MultiTextBinding {
public:
    std::string Shown;

protected:
    void ApplyNewValue(const std::string& text) override { Shown = text; }
};

class Title : public LocalizeBinding {
public:
    // A list rather than a single text, so that showing it twice would be noticed.
    std::vector<std::string> Shown;
    void ApplyValue(const std::string& text) override { Shown.push_back(text); }
};

class TextBindingsTest : public ElementTest {
protected:
    TextBindingsTest() {
        // The modifier captures this fixture and is static, hence the destructor that clears it. A
        // key without a translation of its own comes back in angle brackets, which makes it
        // visible in the results.
        TextBinding::I18NModifier = [this](const std::string& key) {
            Keys.push_back(key);
            return key == "title" ? "Hero" : key == "rank" ? "Rank {0}" : "<" + key + ">";
        };
    }
    ~TextBindingsTest() override { TextBinding::I18NModifier = TextBinding::CustomModifier = nullptr; }

    std::vector<std::string> Keys;
};

}  // namespace

TEST_F(TextBindingsTest, KeysAndHolesAreFilled) {
    // Where a key has a hole, the value goes in first: "$$" turns the fifth format into "$item_$$$
    // $$", which reads as the key item_, then twice a doubled dollar sign that stands for one. A
    // dollar sign without a partner drops the rest, as in "a$b {0}".
    const struct {
        const char *Format, *Value, *Text;
    } cases[] = {
        {"{0}", "abc", "abc"},
        {"$title$: {0}", "3", "Hero: 3"},
        {"$rank$!", "3", "Rank 3!"},        // the translation brings the hole
        {"$item_{0}$", "12", "<item_12>"},  // the value is part of the key
        {"$item_{0}$ {0}", "$$", "<item_>$ $"},
        {"{0} $$", "1$", "1$ $"},  // a value's dollar sign is only one where a key has a hole
        {"a$b {0}", "1", "a"},
        {"$a\n{0}$", "1", "<a\n1>"},  // a hole on another line than its dollar sign: the translation brings it
        {"${x}$ {{0}}", "1", ""},
    };
    for (const auto& [format, value, text] : cases) {
        // A new caption for each format, because a bound one may keep its translated format.
        Caption& caption = Add<Caption>(World.Create("caption"));
        caption.Format = format;
        // An empty Text marks a format that must throw.
        if (*text) EXPECT_EQ(Show(caption, std::string(value)).Shown, text) << format;
        else EXPECT_THROW(Show(caption, std::string(value)), platform::FormatError);
    }
}

TEST_F(TextBindingsTest, AFormatIsTranslatedOnceUnlessValuesAreInItsKeys) {
    const auto value = std::make_shared<IntProperty>(1);
    Caption& plain = Add<Caption>(World.Create("caption"));
    // Binding without a property shows nothing new.
    plain.OnBinding();
    EXPECT_EQ(plain.Shown, "nothing");
    plain.Format = "$title$ {0}";
    Bind(plain, value);
    // Too late: the format was translated when it was bound, so the next value still fills "Hero
    // {0}".
    plain.Format = "new {0}";
    value->SetValue(2);
    EXPECT_EQ(plain.Shown, "Hero 2");
    Caption& item = Add<Caption>(World.Create("caption"));
    item.Format = "$item_{0}$";
    Bind(item, value);
    value->SetValue(3);
    // "title" was asked for once although the plain caption showed three values. The item's key
    // contains the value, so it is looked up again for 3.
    EXPECT_THAT(Keys, ElementsAre("title", "item_2", "item_3"));
}

TEST_F(TextBindingsTest, Modifiers) {
    const auto shout = [](const std::string& text) { return text + "!"; };
    EXPECT_EQ(TextBinding::ModifierText(Modifier::None, "Äb", shout), "Äb");
    EXPECT_EQ(TextBinding::ModifierText(Modifier::ToUppercase, "äb", shout), "ÄB");
    EXPECT_EQ(TextBinding::ModifierText(Modifier::ToLowercase, "ÄB", shout), "äb");
    EXPECT_EQ(TextBinding::ModifierText(Modifier::Custom, "Äb", shout), "Äb!");
    // Without a function, Custom leaves the text alone, and so does a modifier value outside the
    // enumeration.
    EXPECT_EQ(TextBinding::ModifierText(Modifier::Custom, "Äb", nullptr), "Äb");
    EXPECT_EQ(TextBinding::ModifierText(Modifier(7), "Äb", shout), "Äb");

    TextBinding::CustomModifier = shout;
    Caption& caption = Add<Caption>(World.Create("caption"));
    caption.Modifier = Modifier::Custom;
    EXPECT_EQ(Show(caption, 1).Shown, "1!");
}

TEST_F(TextBindingsTest, SeveralValuesInOneText) {
    const auto gold = std::make_shared<FloatProperty>(1.5f);
    Summary& summary = Add<Summary>(World.Create("summary"));
    summary.Paths = {"Name", "Gold"};
    // Properties are set by hand and OnBinding is called directly, so no lookup by path is needed.
    summary.Properties = {std::make_shared<Property<std::string>>("Ada"), gold};
    summary.Format = "$title$ {0}: {1:F2}";
    summary.Modifier = Modifier::ToUppercase;
    summary.OnBinding();
    // The modifier runs after filling, so the value Ada is raised as well as the translated key.
    EXPECT_EQ(summary.Shown, "HERO ADA: 1.50");
    gold->SetValue(2);
    EXPECT_EQ(summary.Shown, "HERO ADA: 2.00");
}

TEST_F(TextBindingsTest, ATextWithoutValuesIsShownOnceCreated) {
    auto& object = World.Create("title");
    // Inactive while it is set up, so the format is there before the first activation shows the
    // text. Activating it again must not show it a second time.
    object.SetActive(false);
    Title& title = object.Add<Title>();
    title.Format = "$title$ {0}";
    title.Modifier = Modifier::ToUppercase;
    object.SetActive(true);
    object.SetActive(false);
    object.SetActive(true);
    // No values means that the hole stays as written.
    EXPECT_THAT(title.Shown, ElementsAre("HERO {0}"));
}
