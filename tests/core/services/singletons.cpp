#include "core/services/singletons.hpp"

#include <atomic>
#include <thread>

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik {

namespace {
std::vector<std::string> heard;
std::vector<std::string> Heard() { return std::exchange(heard, {}); }
}  // namespace

class Found : public ComponentSingleton<Found> {
public:
    void OnInstConstruct() override { heard.push_back("first use"); }
    void Construct() override { heard.push_back("construct " + Owner().Name); }
    void Release() override { heard.push_back("release " + Owner().Name); }
};

class Made : public ComponentSingletonAC<Made> {
public:
    void OnInstConstruct() override {
        heard.push_back("first use");
        if (Fails) throw platform::InvalidOperationError();
    }
    void Construct() override { heard.push_back("construct"); }
    void Release() override { heard.push_back("release"); }
    static inline bool Fails = false;
};

// Hides the hooks of its base.
class Careless : public ComponentSingleton<Careless> {
public:
    void WhenCreated() override {}
    void WhenDestroyed() override {}
    void Construct() override {}
    void Release() override {}
};

// With private hooks.
class Discreet : public ComponentSingleton<Discreet> {
    void Construct() override { heard.push_back("construct"); }
    void Release() override {}
};

class Slow : public Singleton<Slow> {
public:
    Slow() {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        ++Made;
    }
    static inline std::atomic<int> Made = 0;
};

class SingletonTest : public GameTest {
protected:
    SingletonTest() { heard.clear(); }
};

TEST_F(SingletonTest, IsFoundInTheScene) {
    EXPECT_EQ(Found::Inst(), nullptr);
    EXPECT_THAT(TakeTexts(), ElementsAre("No instance of Dorrik.Found, if you want auto create please use InstAC (AutoCreate) or "
                                         "inherit ComponentSingletonAC"));

    Found& placed = World.Create("placed").Add<Found>();
    EXPECT_EQ(Found::Inst(), &placed);
    EXPECT_EQ(placed.BirthSceneName, "Test");
    EXPECT_THAT(Heard(), ElementsAre("construct placed"));
    EXPECT_EQ(Found::InstAC(), &placed);
    EXPECT_EQ(Found::InstAC(), &placed);
    EXPECT_THAT(Heard(), ElementsAre("first use"));
    EXPECT_TRUE(TakeLines().empty());
}

TEST_F(SingletonTest, IsCreatedOnDemand) {
    EXPECT_FALSE(Made::Exist());
    Made::Destroy();
    Made* const made = Made::Inst();
    EXPECT_EQ(Made::Inst(), made);
    EXPECT_EQ(made->Owner().Name, "A Temp Instance of Dorrik.Made");
    EXPECT_THAT(Heard(), ElementsAre("construct", "first use"));
    EXPECT_THAT(TakeTexts(), ElementsAre("No instance of Dorrik.Made, a temporary one is created."));

    platform::SceneObject& carrier = made->Owner();
    Made::Destroy();
    RunFrames(1);
    EXPECT_FALSE(Made::Exist());
    EXPECT_FALSE(carrier.IsDestroyed());
    EXPECT_THAT(Heard(), ElementsAre("release"));
    EXPECT_NE(Made::Inst(), made);
}

TEST_F(SingletonTest, AFailedFirstUseIsRepeated) {
    Found::InstAC();
    Heard();
    Made::Fails = true;
    EXPECT_THROW(Made::Inst(), platform::InvalidOperationError);
    Made::Fails = false;
    EXPECT_FALSE(Made::Inst()->InstInit);  // only the call that creates it runs the hook
    Made::Inst()->InstConstruct();
    EXPECT_TRUE(Made::Inst()->InstInit);
}

TEST_F(SingletonTest, ASecondOneLeavesTheFirstRegistered) {
    Found& first = World.Create("first").Add<Found>();
    Found& second = World.Create("second").Add<Found>();
    EXPECT_EQ(Found::Inst(), &first);
    World.DestroyNow(second.Owner());
    EXPECT_EQ(Found::Inst(), &first);
    EXPECT_THAT(Heard(), ElementsAre("construct first", "construct second", "release second"));
}

TEST_F(SingletonTest, GoesWithItsSceneUnlessKept) {
    World.Create("a").Add<Found>();
    platform::SceneObject& kept = World.Create("b");
    kept.Add<DontDestroy>();
    World.LoadScene("Next");
    EXPECT_FALSE(Found::Exist());
    EXPECT_FALSE(kept.IsDestroyed());
}

TEST_F(SingletonTest, TheEditorTellsOfHiddenHooks) {
    Careless& careless = World.Create("a").Add<Careless>();
    careless.WhenValidated();
    EXPECT_TRUE(TakeLines().empty());
    Device->IsEditor = true;
    careless.WhenValidated();
    EXPECT_EQ(TakeLines().size(), 2u);
    World.Create("b").Add<Discreet>().WhenValidated();
    EXPECT_THAT(Heard(), ElementsAre("construct"));
    EXPECT_TRUE(TakeLines().empty());
}

TEST(Singleton, IsMadeOnceByAllThreads) {
    EXPECT_FALSE(Slow::Exist());
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i) threads.emplace_back([] { Slow::Inst(); });
    threads.clear();
    EXPECT_EQ(Slow::Made, 1);
}

}  // namespace Dorrik
