/*
 * Checks how skill books are found, listed, matched to troop classes and drawn at random. A book
 * reaches its classes through a chain of tables: its skill, the skill's effects, and the arms ids
 * of those effects, which are compared with the troop classes. The fixture leaves that chain
 * broken for books 13 and 14. The synthesis test installs a table of its own and seeds the random
 * numbers to make its draws repeatable.
 */
#include "config/military/skill_books.hpp"

#include <map>

#include "config/economy/exchanges.hpp"
#include "config/military/officer_skills.hpp"
#include "config/military/troop_establishment.hpp"
#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

SkillBookCfgItem Book(std::int32_t id, std::int32_t skill, std::int32_t type, std::int32_t quality) {
    SkillBookCfgItem book;
    book.Id = id, book.SkillId = skill, book.SkillType = type, book.Quality = quality;
    return book;
}

OfficerSkillCfgItem Skill(std::int32_t id, std::vector<std::int32_t> effects) {
    OfficerSkillCfgItem skill;
    skill.Id = id, skill.Effect = std::move(effects);
    return skill;
}

OfficerSkillEffectCfgItem Effect(std::int32_t id, std::vector<std::int32_t> arms) {
    OfficerSkillEffectCfgItem effect;
    effect.Id = id, effect.ArmsIdList = std::move(arms);
    return effect;
}

ArmsEstablishmentCfgItem Class(UnitFilterType type, std::vector<std::int32_t> arms, UnitVariety variety) {
    ArmsEstablishmentCfgItem item;
    item.Type = type, item.ArmsTypes = std::move(arms), item.Variety = variety;
    return item;
}

SkillBookSynthesisCfgItem Synthesis(std::string id, std::int32_t weight4) {
    SkillBookSynthesisCfgItem row;
    row.SkillBookId = std::move(id), row.Quality4Prop = weight4;
    return row;
}

// Matches a list with exactly these book ids in this order. The ids are captured by value because
// the matcher outlives the parameter.
auto Ids(std::vector<std::int32_t> ids) {
    return Truly(
        [ids](const std::vector<SkillBookCfgItem*>& books) { return std::ranges::equal(books, ids, {}, &SkillBookCfgItem::Id); });
}

}  // namespace

class SkillBooks : public GameTest {
protected:
    SkillBooks() {
        // Installed classes add to these static lists, so they are emptied before the tables go
        // in.
        ArmsEstablishmentCfgItem::SuitFilterTroops.clear();
        ArmsEstablishmentCfgItem::SuitFilterTroopsType.clear();
        ExchangeSkillBookCfgItem exchange;
        exchange.BookId = 13;
        TestTables()
            .With(&Tables::ArmsEstablishmentCfgData, Class(UnitFilterType::轻型坦克, {150}, UnitVariety::坦克),
                  Class(UnitFilterType::中型坦克, {151}, UnitVariety::坦克),
                  Class(UnitFilterType::驱逐舰, {308}, UnitVariety::舰船))
            .With(&Tables::OfficerSkillEffectCfgData, Effect(1, {151, 3, 151}), Effect(2, {9}))
            .With(&Tables::OfficerSkillCfgData, Skill(70, {1, 2}), Skill(71, {1, 5}))
            .With(&Tables::ExchangeSkillBookCfgData, exchange)
            .With(&Tables::SkillBookCfgData, Book(12, 70, 1, 3), Book(13, 71, 2, 5), Book(14, 72, 3, 4), Book(15, 70, 4, 5))
            .Install();
    }

    static SkillBookCfgData& Table() { return *CfgProvider::GetSkillBookCfgData(); }
};

TEST_F(SkillBooks, SuitTheTroopsOfTheirSkill) {
    using enum UnitFilterType;
    const SkillBookCfgItem& book = Table().Get(12);
    EXPECT_EQ(book.SkillId_Ref->Id, 70);
    // Effect 1 covers both tank classes through variety 3, and the medium one also through 151.
    // The 9 of effect 2 adds none of the classes tried.
    const std::pair<UnitFilterType, bool> types[] = {{轻型坦克, true}, {中型坦克, true}, {驱逐舰, false}, {None, false}};
    for (const auto& [type, suits] : types) EXPECT_EQ(book.IsSuitFilter(type), suits);
    EXPECT_TRUE(book.IsSuitFilter(std::vector{驱逐舰, 中型坦克}));
    EXPECT_FALSE(book.IsSuitFilter(std::vector{驱逐舰, None}));

    // A broken link throws even when asked about None, rather than counting as no match.
    EXPECT_THROW(Table().Get(13).IsSuitFilter(None), platform::KeyNotFoundError);  // an unknown effect
    EXPECT_THROW(Table().Get(14).IsSuitFilter(None), platform::KeyNotFoundError);  // an unknown skill
}

TEST_F(SkillBooks, AreFound) {
    // The text needs the exact prefix JNS_ and then nothing but a number. Leading zeros are
    // accepted, while another case, a space in front or a further suffix gives null.
    EXPECT_EQ(Table().GetOrDefault("JNS_12"), Table().GetOrDefault(12));
    EXPECT_EQ(Table().GetOrDefault("JNS_012"), Table().GetOrDefault(12));
    for (const std::string id : {"JNS_12_3", "jns_12", "JNS_", "JNS_x", "JNS12", " JNS_12", "JNS_99", ""})
        EXPECT_EQ(Table().GetOrDefault(id), nullptr) << id;
    // Books 12 and 15 both have skill 70, and the one earlier in the table is returned.
    EXPECT_EQ(Table().GetBookIdBySkillId(70), 12);
    EXPECT_THROW(Table().GetBookIdBySkillId(5), platform::KeyNotFoundError);
    EXPECT_TRUE(Table().IsExchangeBook(13));
    EXPECT_FALSE(Table().IsExchangeBook(12));
}

TEST_F(SkillBooks, AreListed) {
    // The argument picks the order and filters nothing: 0 lists by falling quality, 1 by rising
    // quality. Books 13 and 15, equal in quality, keep the same order in both.
    EXPECT_THAT(Table().GetListByType(0), Ids({13, 15, 14, 12}));
    EXPECT_THAT(Table().GetListByType(1), Ids({12, 14, 13, 15}));
    EXPECT_THAT(Table().GetListByQuality(5), Ids({13, 15}));
}

TEST_F(SkillBooks, ComeOutOfASynthesisByWeight) {
    platform::Random::Seed(1);
    TestTables().With(&Tables::SkillBookSynthesisCfgData, Synthesis("A", 0), Synthesis("B", 2), Synthesis("C", 3)).Install();
    const SkillBookSynthesisCfgData& table = *CfgProvider::GetSkillBookSynthesisCfgData();
    std::map<std::string, int> counts;
    for (int i = 0; i < 1000; ++i) ++counts[table.RandomOnceSkillBookId(4)];
    // B has 2 of the total weight 5, so about 400 of 1000 draws are expected, and the bounds lie
    // nearly four standard deviations (15.5 each) away. Matching exactly two keys also requires
    // that A, with weight 0, does not come up.
    EXPECT_THAT(counts, ElementsAre(Pair("B", AllOf(Gt(340), Lt(460))), Pair("C", _)));
    for (const std::int32_t quality : {2, 3, 5, 6}) EXPECT_EQ(table.RandomOnceSkillBookId(quality), "");
}

TEST(SkillUpgradeMiscCfgData, CapsLevelsByQuality) {
    // The cap is the quality itself, but at least 3.
    const std::pair<std::int32_t, std::int32_t> caps[] = {{1, 3}, {3, 3}, {4, 4}, {7, 7}};
    for (const auto& [quality, level] : caps) EXPECT_EQ(SkillUpgradeMiscCfgData::GetMaxLevel(quality), level);
}

}  // namespace Dorrik
