// Every generated enumeration against its lines in data/enums, read here on their own.
#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <vector>

#include "all_enumerations.hpp"

namespace {

struct Line {
    std::string Name;
    std::int64_t Value;
    // Holds the name when the line has no third column.
    std::string Display;
};

std::vector<Line> ReadLines(const std::string& path) {
    std::ifstream file(DATA_FOLDER + path + ".tsv");
    std::vector<Line> lines;
    for (std::string text; std::getline(file, text);) {
        auto first = text.find('\t');
        auto second = text.find('\t', first + 1);
        std::string name = text.substr(0, first);
        // stoll stops at the second tab, so the rest of the line needn't be cut off first. "A", 3
        // without a third column gives the display text "A"; with a third column "B" it gives "B".
        lines.push_back({name, std::stoll(text.substr(first + 1)), second == text.npos ? name : text.substr(second + 1)});
    }
    return lines;
}

class Enumerations : public testing::TestWithParam<Enumeration> {};

TEST_P(Enumerations, ConvertBothWaysAndKeepTheirOrder) {
    const platform::EnumTable& table = *GetParam().Table;
    std::vector<Line> lines = ReadLines(GetParam().Path);
    // A file that can't be opened reads as no lines, which would otherwise agree with an empty
    // table.
    ASSERT_FALSE(lines.empty());
    ASSERT_EQ(table.Members.size(), lines.size());

    std::map<std::int64_t, const platform::EnumMember*> byValue;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const platform::EnumMember& member = table.Members[i];
        ASSERT_EQ(member.Name, lines[i].Name);
        ASSERT_EQ(member.Value, lines[i].Value) << member.Name;
        ASSERT_EQ(member.Display, lines[i].Display);
        ASSERT_EQ(table.FindName(std::string(member.Name)), &member) << member.Name;
        // emplace keeps the first member of a value, so where two names share a value the lookup
        // must return the one declared first.
        byValue.emplace(member.Value, &member);
    }
    for (const auto& [value, member] : byValue) {
        // The neighbours probe gaps and both ends: with values 1 and 3, asking for 0, 2 and 4 must
        // give null.
        for (std::int64_t near : {value - 1, value, value + 1}) {
            auto found = byValue.find(near);
            ASSERT_EQ(table.FindValue(near), found == byValue.end() ? nullptr : found->second) << near;
        }
    }
}

TEST_P(Enumerations, RefuseWhatIsNoMemberName) {
    const platform::EnumTable& table = *GetParam().Table;
    std::map<std::string_view, int> names;
    for (const auto& member : table.Members) names[member.Name];
    auto check = [&](const std::string& text) {
        // An altered text may happen to be another member's name, and is then skipped. The
        // assertion leaves just the lambda, so later texts are still checked.
        if (!names.contains(text)) ASSERT_EQ(table.FindName(text), nullptr) << text;
    };
    check("");
    for (const auto& member : table.Members) {
        std::string name(member.Name);
        check(" " + name);
        check(name + " ");
        // Appends a real NUL character, which a comparison ending at NUL would overlook.
        check(name + '\0');
        check(name.substr(1));
        check(name.substr(0, name.size() - 1));
        check(std::to_string(member.Value));
        check(std::string(member.Display));
        // Flips the ASCII case bit of the first letter: 'A' (0x41) becomes 'a' (0x61).
        name.front() ^= 0x20;
        check(name);
    }
}

INSTANTIATE_TEST_SUITE_P(All, Enumerations, testing::ValuesIn(AllEnumerations), [](const auto& test) {
    std::string name = test.param.Path;
    // GoogleTest accepts letters, digits and underscores in these names, so "a/b" becomes "a_b".
    for (char& letter : name)
        if (letter == '/') letter = '_';
    return name;
});

}  // namespace
