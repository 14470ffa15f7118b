/*
 * Checks how transport paths and ship landing points are read from JSON text, kept by name and,
 * for landing points, searched for the nearest place on a coast. The fixture serves the texts from
 * a map through the content hook, so a test adds or removes a config by changing that map before
 * loading.
 */
#include "config/military/transport_paths.hpp"

#include "config/core/cfg_data_collection.hpp"
#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

using platform::Vec3;

class TransportPaths : public GameTest {
protected:
    TransportPaths() {
        CfgDataCollection::CfgContentProvider = [this](const std::string& name) -> std::optional<std::string> {
            const auto found = Files.find(name);
            return found == Files.end() ? std::nullopt : std::optional(found->second);
        };
    }
    // The hook captures a pointer to this fixture, so it must not outlive it.
    ~TransportPaths() override { CfgDataCollection::CfgContentProvider = nullptr; }

    std::map<std::string, std::string> Files;
};

TEST_F(TransportPaths, AreReadByLine) {
    Files["transportPath_新手场景"] =
        R"json({"headLine": ["x"], "2001": ["(10,0,5)", "20,0,5"], "7": ["1,1,1"], "07": [12, "3,4"], "-3": []})json";
    const auto paths = TransportPathCfgDataHolder::Create(TerrainName::新手场景);
    EXPECT_THAT(paths->GetPath(2001), Pointee(ElementsAre(Vec3{10, 0, 5}, Vec3{20, 0, 5})));
    // Keys 7 and 07 are the same line, and the later one wins. Its two entries are not texts of
    // three numbers, so both become zero vectors.
    EXPECT_THAT(paths->GetPath(7), Pointee(ElementsAre(Vec3{}, Vec3{})));
    EXPECT_THAT(paths->GetPath(-3), Pointee(IsEmpty()));
    EXPECT_EQ(paths->GetPath(1), nullptr);
    EXPECT_FALSE(paths->IsRelativeToFile(""));

    EXPECT_THROW(TransportPathCfgDataHolder::Create(TerrainName(7)), platform::ArgumentOutOfRangeError);
    // In turn: the root is no object, the key is no number, the number overflows 32 bits, the
    // value is no list.
    for (const char* broken : {"[[]]", R"({"x": []})", R"({"3000000000": []})", R"({"1": "1,2,3"})"}) {
        Files["transportPath_broken"] = broken;
        EXPECT_THROW(TransportPathCfgDataHolder::Create("broken"), platform::FormatError) << broken;
    }
    Files["transportPath_broken"] = R"({"1": [null]})";
    EXPECT_THROW(TransportPathCfgDataHolder::Create("broken"), platform::NullReferenceError);
}

TEST_F(TransportPaths, AreKeptOnceTheyLoaded) {
    EXPECT_THROW(TransportPathCfgDataHolder::GetCfgData("late"), platform::FormatError);
    EXPECT_THROW(ShipLandingPointDataHolder::GetCfgData("late"), platform::FormatError);
    EXPECT_THAT(TakeTexts(), ElementsAre("配置文件错误 null", "配置文件错误 "));

    Files["transportPath_late"] = Files["shipLandingPoint_late"] = R"({"1": ["1,2,3"]})";
    // The failed load was not kept, so the same name can load now. From then on the same object is
    // returned, even with its text gone.
    const auto paths = TransportPathCfgDataHolder::GetCfgData("late");
    const auto landing = ShipLandingPointDataHolder::GetCfgData("late");
    EXPECT_NE(paths->GetPath(1), nullptr);
    Files.clear();
    EXPECT_EQ(TransportPathCfgDataHolder::GetCfgData("late"), paths);
    EXPECT_EQ(ShipLandingPointDataHolder::GetCfgData("late"), landing);
}

TEST_F(TransportPaths, EndAtTheNearestLandingPoint) {
    // Two coasts along x, of which the second is nearer at its corners only, and a lone point.
    Files["shipLandingPoint_coast"] =
        R"({"1": ["0,0,0", "100,10,0"], "2": ["40,0,30", "40,0,90"], "3": ["500,0,500"], "4": [null, null]})";
    const auto coast = ShipLandingPointDataHolder::GetCfgData("coast");
    EXPECT_TRUE(coast->IsRelativeToFile(""));
    struct Case {
        Vec3 Position;
        float Range;
        bool IsFound;
        Vec3 Point;
    };
    for (const Case& c : {
             Case{{100, 10, 7}, 8, true, {100, 10, 0}},
             {{100, 10, 7}, 7, false, {}},
             {{110, 10, 0}, 99, true, {100, 10, 0}},
             {{45, 0, 5}, 99, true, {40, 0, 30}},  // though line 1 is nearer
             {{43, 0, 60}, 99, true, {40, 0, 60}},
             {{501, 0, 500}, 99, false, {}},
         }) {
        // Starting from ones shows that a failed search resets the point to zero.
        Vec3 point{1, 1, 1};
        EXPECT_EQ(coast->FindNearestPoint(c.Position, c.Range, point), c.IsFound) << c.Position.x;
        EXPECT_EQ(point, c.Point) << c.Position.x;
    }
}

}  // namespace Dorrik
