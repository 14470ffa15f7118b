/*
 * Checks which officers a recruitment offers, how often it draws a quality and which army opens
 * next. Install seeds the random numbers and puts score limits, officers and the recruitment in
 * place together, because an offer depends on all three. A draw picks a quality and then keeps the
 * units of that quality whose officer belongs to an army open at the given score. The result pairs
 * officer ids with the Sort values of their units.
 */
#include "config/military/officer_recruitment.hpp"

#include <map>

#include "config/military/officers.hpp"
#include "platform/basics/random.hpp"
#include "support/game_test.hpp"
#include "support/test_tables.hpp"

using namespace testing;

namespace Dorrik {

namespace {

OfficerCfgItem Officer(std::int32_t id, ArmyType army) {
    OfficerCfgItem officer;
    officer.Id = id, officer.SuitArmyType = army;
    return officer;
}

OfficerRecruitCfgItemUnit Unit(std::int32_t id, std::int32_t quality, std::int32_t sort) {
    OfficerRecruitCfgItemUnit unit;
    unit.Id = id, unit.Quality = quality, unit.Sort = sort;
    return unit;
}

using Limits = platform::OrderedMap<ArmyType, std::int32_t>;

OfficerRecruitCfgData& Install(const platform::OrderedMap<std::int32_t, float>& probabilities, const Limits& limits) {
    platform::Random::Seed(1);
    MiscItem constants;
    constants.RecruitRegularScoreLimit = limits;
    OfficerRecruitCfgItem recruitment;
    recruitment.StarProbDict = probabilities, recruitment.ShowStarProbDict = {{5, 0.5f}};
    // Unit 9 has no officer row, so it must not turn up in an offer. Sort values are unique, so
    // they tell apart units that share an id, such as the three places where officers 1 and 2
    // recur.
    recruitment.RecruitList = {Unit(9, 3, 70), Unit(1, 3, 71), Unit(2, 3, 72), Unit(3, 3, 73),
                               Unit(1, 4, 74), Unit(2, 5, 75), Unit(4, 3, 76)};
    TestTables()
        .With(&Tables::MiscCfgData, constants)
        .With(&Tables::OfficerCfgData, Officer(1, ArmyType::Army), Officer(2, ArmyType::Navy), Officer(3, ArmyType::AirForce),
              Officer(4, ArmyType::Army))
        .With(&Tables::OfficerRecruitCfgData, recruitment)
        .Install();
    return *CfgProvider::GetOfficerRecruitCfgData();
}

const Limits limits{{ArmyType::Army, 0}, {ArmyType::Navy, 500}, {ArmyType::AirForce, 1000}};

}  // namespace

class OfficerRecruitment : public GameTest {};

TEST_F(OfficerRecruitment, OffersOfficersOfOpenArmies) {
    OfficerRecruitCfgData& table = Install({{3, 1}}, limits);
    // At 600 the army and navy are open but not the air force, which leaves out officer 3. A score
    // equal to a limit is enough, as 1000 shows further down.
    const auto& first = table.RandomOnceOfficer(false, 600);
    EXPECT_THAT(first, Pair(ElementsAre(1, 2, 4), ElementsAre(71, 72, 76)));
    EXPECT_THAT(table.RandomOnceOfficer(false, 0), Pair(ElementsAre(1, 4), ElementsAre(71, 76)));
    EXPECT_THAT(table.RandomOnceOfficer(false, 1000), Pair(ElementsAre(1, 2, 3, 4), SizeIs(4)));
    // With true the offer is of quality 5, although the probabilities hold just quality 3. Its one
    // officer is of the navy, so at a score of 0 the offer is empty.
    EXPECT_THAT(table.RandomOnceOfficer(true, 600), Pair(ElementsAre(2), ElementsAre(75)));
    EXPECT_THAT(table.RandomOnceOfficer(true, 0), Pair(IsEmpty(), IsEmpty()));
    // The result is a reference, and 999 yields the very object that 600 did, so two results
    // cannot be counted on to be separate.
    EXPECT_EQ(&table.RandomOnceOfficer(false, 999), &first);
    EXPECT_EQ(table.GetShowQualityProp(5), 0.5f);
    EXPECT_EQ(table.GetQualityProp(5), 0);
}

TEST_F(OfficerRecruitment, DrawsQualitiesByTheirProbabilities) {
    // Of a thousand draws with these probabilities, about so many are of quality 3, 4 and 5.
    const std::pair<platform::OrderedMap<std::int32_t, float>, std::array<double, 3>> cases[] = {
        {{{3, 0.5f}, {4, 0.3f}, {5, 0.2f}}, {500, 300, 200}}, {{{3, 0.5f}, {4, 0.2f}}, {800, 200, 0}}, {{}, {1000, 0, 0}}};
    for (const auto& [probabilities, expected] : cases) {
        OfficerRecruitCfgData& table = Install(probabilities, limits);
        std::map<std::int32_t, int> counts;
        // The first Sort value tells the quality, as 71, 74 and 75 each lead one. At 600 every
        // quality has an open officer, so the list is not empty and at(0) holds.
        for (int i = 0; i < 1000; ++i) ++counts[table.RandomOnceOfficer(false, 600).second.at(0)];
        const std::int32_t firstSorts[] = {71, 74, 75};
        // A quality without a probability must not be drawn even once, so its tolerance is 0.
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(counts[firstSorts[i]], expected[i], expected[i] == 0 ? 0 : 60);
    }
}

TEST_F(OfficerRecruitment, TellsTheNextArmy) {
    using enum ArmyType;
    // The next army is the one with the lowest limit still above the score: 600 gives the air
    // force at 1000. When two share that limit, the later one is taken. At 1000 nothing is left,
    // so the call returns false and the army is ArmyType{}.
    const std::tuple<Limits, std::int32_t, ArmyType> cases[] = {
        {limits, 600, AirForce}, {limits, 0, Navy}, {limits, 1000, ArmyType{}}, {{{Navy, 500}, {AirForce, 500}}, 100, AirForce}};
    for (const auto& [scores, score, next] : cases) {
        Install({}, scores);
        ArmyType army = Army;
        EXPECT_EQ(OfficerRecruitCfgData::GetNextUnlockArmyOfficer(score, army), next != ArmyType{});
        EXPECT_EQ(army, next);
    }
}

}  // namespace Dorrik
