/*
 * Fills PageParam tables through Hash, HashByTypeName and Add, then checks what the readers,
 * poppers and copiers make of them. The type of the default handed to a reader decides the type
 * that is asked for, so most checks pair a stored value with a default of the same or another
 * type. Entries keep the order in which their keys first came in, which the checks on text, keys
 * and copied arrays rely on.
 */
#include "ui/page_param.hpp"

#include "enums/PageType.hpp"
#include "support/game_test.hpp"

using namespace Dorrik;
using platform::Value;
using testing::ElementsAre;
using testing::HasSubstr;
using Text = std::optional<std::string>;

namespace {

struct ShopData : platform::Object {};
struct BigShopData : ShopData {};

class PageParamTest : public GameTest {};

}  // namespace

TEST_F(PageParamTest, ReadsExactlyWhatWasPutIn) {
    const auto shop = std::make_shared<BigShopData>();
    const auto param = PageParam::Hash("number", 7, "text", "a", "none", nullptr, "shop", shop, "kind", PageType::TopPage);
    // An int default asks for an int. The default itself comes back just for a missing key; a key
    // with a value of the wrong type throws instead.
    EXPECT_EQ(param->Get("number", 5), 7);
    EXPECT_EQ(param->Get("absent", 5), 5);
    EXPECT_EQ((*param)["absent"], Value());
    EXPECT_EQ(param->Get<std::shared_ptr<ShopData>>("shop", nullptr), shop);
    EXPECT_THROW(param->Get("text", 5), platform::InvalidCastError);
    // Numbers are not converted: the stored int 7 can be read neither as a float nor as a 64-bit
    // integer.
    EXPECT_THROW(param->Get("number", 5.0f), platform::InvalidCastError);
    EXPECT_THROW(param->Get("number", std::int64_t{5}), platform::InvalidCastError);
    EXPECT_THROW(param->Get<std::shared_ptr<PageParam>>("shop", nullptr), platform::InvalidCastError);

    // Starts with text in it, so that the stored null can be seen to overwrite it. The key is
    // there, hence the result is true.
    Text text = "before";
    EXPECT_TRUE(param->TryGetValue("none", text));
    EXPECT_EQ(text, std::nullopt);
    // A stored null wins over the default: a pointer reads as null and not as shop, a list or map
    // reads as empty, and an int, which has no null, throws.
    EXPECT_EQ(param->Get("none", shop), nullptr);
    EXPECT_THROW(param->Get("none", 5), platform::NullReferenceError);
    EXPECT_EQ(param->Get("none", platform::ValueList{1}), platform::ValueList());
    EXPECT_EQ(param->Get("none", platform::ValueMap{{"a", 1}}).size(), 0u);
    EXPECT_THROW(param->Get("text", platform::ValueList()), platform::InvalidCastError);
    // Starts at 3 to show that a failed lookup resets the output to 0 and does not leave it alone.
    int number = 3;
    EXPECT_FALSE(param->TryGetValue("absent", number));
    EXPECT_EQ(number, 0);

    // Enums and ints are the exception to exact types: TopPage reads as 8, and the 7 under
    // "number" reads as NetPage.
    EXPECT_EQ(param->Get("kind", 0), 8);
    EXPECT_EQ(param->Get("number", PageType::BasePage), PageType::NetPage);
}

TEST_F(PageParamTest, PoppingTakesOutAlsoWhatCannotBeRead) {
    const auto param = PageParam::Hash("a", 1, "b", "text");
    EXPECT_EQ(param->PopGet("a", 0), 1);
    EXPECT_EQ(param->PopGet("a", 0), 0);
    // The entry goes before the cast fails, so the count is 0 afterwards although nobody got the
    // text.
    EXPECT_THROW(param->PopGet("b", 0), platform::InvalidCastError);
    EXPECT_EQ(param->Count(), 0);
}

TEST_F(PageParamTest, ListsOfArguments) {
    // The second "a" replaces the value 1 by 2 but keeps its place in front, and the int key 5
    // turns into the text "5".
    EXPECT_EQ(PageParam::Hash("a", 1, 5, "five", "a", 2)->ToString(), R"({"a":2,"5":"five"})");
    EXPECT_THROW(PageParam::Hash(nullptr, 1), platform::ArgumentNullError);
    // An odd number of arguments gives no table at all and leaves a message, where a null key
    // throws.
    EXPECT_EQ(PageParam::Hash("a", 1, "b"), nullptr);
    EXPECT_THAT(TakeTexts(), ElementsAre("Hash requires an even number of arguments!"));
}

TEST_F(PageParamTest, KeysFromTypeNames) {
    const auto shop = std::make_shared<BigShopData>();
    // The key comes from the declared pointer type: the object is a BigShopData, yet it is filed
    // under "ShopData".
    const auto param = PageParam::HashByTypeName(std::shared_ptr<ShopData>(shop))->AddByTypeName(PageType::TipPage);
    EXPECT_EQ(std::vector(param->Keys().begin(), param->Keys().end()), (std::vector<std::string>{"ShopData", "PageType"}));
    EXPECT_THROW(param->AddByTypeName(PageType::TopPage), platform::DuplicateKeyError);
    // BasePage picks the key "PageType" and would be the default; the stored TipPage is what comes
    // back.
    EXPECT_EQ(param->GetByTypeName(PageType::BasePage), PageType::TipPage);
    EXPECT_EQ(param->PopGetByTypeName<std::shared_ptr<ShopData>>(nullptr), shop);
    EXPECT_EQ(param->Count(), 1);
}

TEST_F(PageParamTest, AddingRemovingAndMerging) {
    const auto param = PageParam::Hash("a", 0, "b", 2);
    // Add with a key and a value overwrites, here 0 with 1, while Add with a Pair refuses a key
    // that is already there.
    param->Add("a", 1);
    EXPECT_THROW(param->Add(PageParam::Pair("a", 5)), platform::DuplicateKeyError);
    EXPECT_EQ(param->Get("a", 0), 1);
    // Removing a Pair needs the value to match as well: "a" holds 1, so the pair with 5 removes
    // nothing.
    EXPECT_FALSE(param->Remove(PageParam::Pair("a", 5)));
    EXPECT_TRUE(param->Remove(PageParam::Pair("a", 1)));
    EXPECT_FALSE(param->Remove("a"));

    // Merging null or the table itself must change nothing. The third merge overwrites "b", 2
    // becoming 3, and appends "c".
    param->MergeStringKeys(nullptr);
    param->MergeStringKeys(param);
    param->MergeStringKeys(PageParam::Hash("b", 3, "c", platform::ValueList{1}));
    EXPECT_EQ(param->ToString(), R"({"b":3,"c":[1]})");
    const auto copy = param->Clone();
    EXPECT_EQ((*copy)["c"].TryGet<platform::ValueList>(), (*param)["c"].TryGet<platform::ValueList>());
    // The clone has a table of its own, so emptying it leaves both entries in param.
    copy->Clear();
    EXPECT_EQ(param->Count(), 2);

    std::vector<PageParam::Pair> array(3);
    // Two entries from index 1 just fill the three slots. From index 2 one slot is left for two
    // entries, which throws.
    param->CopyTo(array, 1);
    EXPECT_EQ(array[1], PageParam::Pair("b", 3));
    EXPECT_THROW(param->CopyTo(array, 2), platform::ArgumentError);
    EXPECT_THROW(param->CopyTo(array, -1), platform::ArgumentOutOfRangeError);
}
