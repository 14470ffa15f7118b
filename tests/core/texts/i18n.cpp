#include "core/texts/i18n.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"
#include "support/bytes.hpp"

using namespace testing;
using platform::ValueList;

namespace Dorrik {

namespace {

void LoadBytes(I18N& table, const std::string& bytes) { table.LoadLanguage(std::as_bytes(std::span(bytes))); }

std::vector<std::string> Keys(const I18N& table) {
    const auto keys = table.AllKeys();
    return {keys.begin(), keys.end()};
}

}  // namespace

TEST(I18N, AMissingTextIsItsKey) {
    I18N table;
    EXPECT_EQ(table.GetValue("k"), "k");
    EXPECT_EQ(table.GetValue("{0} apples", 7), "7 apples");
    table.AddKV("", "nothing");
    EXPECT_EQ(table.GetValue(""), "");
    EXPECT_EQ(table.GetValue("", 7), "");
}

TEST(I18N, ArgumentsFillTheText) {
    I18N table;
    table.AddKV("k", R"({1:N0}\n{0})");
    EXPECT_EQ(table.GetValue("k"), R"({1:N0}\n{0})");
    EXPECT_EQ(table.GetValue("k", ValueList()), "{1:N0}\n{0}");
    EXPECT_EQ(table.GetValue("k", R"(a\nb)", 1234), "1,234\na\nb");
    EXPECT_EQ(table.GetValue("k", ValueList{"a", 1234}), "1,234\na");
    EXPECT_THROW(table.GetValue("k", 1), platform::FormatError);
}

TEST(I18N, BlankTextsAreThereButNotGot) {
    I18N table;
    table.AddKV("empty", "");
    table.AddKV("full", "text");
    std::string value = "old";
    EXPECT_EQ(table.GetValue("empty"), "");
    EXPECT_TRUE(table.ContainsKey("empty"));
    EXPECT_FALSE(table.TryGetValue("empty", value));
    EXPECT_EQ(value, "");
    EXPECT_TRUE(table.TryGetValue("full", value));
    EXPECT_EQ(value, "text");
    EXPECT_FALSE(table.TryGetValue("Full", value));
}

TEST(I18N, JsonIsMerged) {
    I18N table;
    table.LoadLanguage(R"({"a": "1", "b": "2"})");
    table.LoadLanguage(R"({"c": "4", "a": "3"})");
    table.LoadLanguage("null");
    for (const char* bad : {R"({"a": "5", "b": [1]})", R"({"a": "5")", "[]"})
        EXPECT_THROW(table.LoadLanguage(bad), platform::JsonError) << bad;
    EXPECT_EQ(Keys(table), (std::vector<std::string>{"a", "b", "c"}));
    EXPECT_EQ(table.GetValue("a"), "3");
}

TEST(I18N, ABinaryTableReplacesWhatWasThere) {
    I18N table;
    table.AddKV("old", "text");
    LoadBytes(table, Bytes("01000000 0161 0162 FF"));
    EXPECT_EQ(Keys(table), std::vector<std::string>{"a"});
    EXPECT_EQ(table.GetValue("a"), "b");
    LoadBytes(table, Bytes("01000000 0161 AC02") + std::string(299, 'x') + '\xFF');
    EXPECT_EQ(table.GetValue("a"), std::string(299, 'x') + "\uFFFD");
    LoadBytes(table, Bytes("00000000"));
    EXPECT_TRUE(Keys(table).empty());
}

TEST(I18N, DamagedBinaryTablesAreRefused) {
    I18N table;
    table.AddKV("old", "text");
    for (const char* bad : {"", "010000", "FFFFFFFF"}) EXPECT_THROW(LoadBytes(table, Bytes(bad)), platform::FormatError) << bad;
    EXPECT_TRUE(table.ContainsKey("old"));
    for (const char* bad : {"FFFFFF7F 0161 0162", "02000000 0161 0162 01", "02000000 0161 0162 0163 0564",
                            "02000000 0161 0162 FFFFFFFFFF00", "02000000 0161 0162 FFFFFFFF7F"}) {
        EXPECT_THROW(LoadBytes(table, Bytes(bad)), platform::FormatError) << bad;
        EXPECT_EQ(Keys(table), std::vector<std::string>{"a"});
    }
    EXPECT_THROW(LoadBytes(table, Bytes("02000000 0161 0162 0161 0163")), platform::DuplicateKeyError);
    EXPECT_EQ(table.GetValue("a"), "b");
}

}  // namespace Dorrik
