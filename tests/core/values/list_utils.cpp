/*
 * Checks that AddOrUpdate replaces an equal item or appends a new one, and that a null list counts
 * as empty.
 */
#include "core/values/list_utils.hpp"

#include <gmock/gmock.h>

using namespace testing;

namespace Dorrik {

TEST(ListUtils, UpdatesTheFirstEqualItem) {
    struct Unit {
        int Id, Level;
        // Equality looks at Id alone, so {2, 9} replaces the first {2, 1} and leaves the second,
        // while {3, 5} is appended.
        bool operator==(const Unit& other) const { return Id == other.Id; }
    };
    std::vector<Unit> units{{1, 1}, {2, 1}, {2, 1}};
    ListUtils::AddOrUpdate(units, {2, 9});
    ListUtils::AddOrUpdate(units, {3, 5});
    std::vector<int> levels;
    for (const Unit& unit : units) levels.push_back(unit.Level);
    EXPECT_THAT(levels, ElementsAre(1, 9, 1, 5));
}

TEST(ListUtils, CountsAMissingListAsEmpty) {
    const std::vector<int> none, one{1};
    EXPECT_TRUE(ListUtils::IsNullOrEmpty(&none));
    EXPECT_TRUE(ListUtils::IsNullOrEmpty<int>(nullptr));
    EXPECT_FALSE(ListUtils::IsNullOrEmpty(&one));
}

}  // namespace Dorrik
