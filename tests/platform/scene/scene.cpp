/*
 * Checks the scene tree and the hooks of its components: their order, what happens when hooks
 * change the tree while it is being destroyed, the order of children, and positions through
 * parents. Most components here write to the shared list heard, which Heard returns and empties,
 * so an expectation covers just the steps since the last one. DestroyNow calls the hooks before it
 * returns, while Destroy leaves them to the next frame. Handles keep a destroyed object readable
 * but turn false.
 */
#include "platform/scene/scene.hpp"

#include <random>

#include "support/game_test.hpp"

using namespace platform;
using testing::ElementsAre;

namespace {

std::vector<std::string> heard;

class Probe : public Component {
public:
    void WhenCreated() override { Tell("created"); }
    void WhenEnabled() override { Tell("enabled"); }
    void WhenStarted() override { Tell("started"); }
    void WhenDisabled() override { Tell("disabled"); }
    void WhenDestroyed() override { Tell("destroyed"); }
    void Tell(const char* what) { heard.push_back(Owner().Name + " " + what); }
};

class Early : public Component {
public:
    // Below the order of components that don't set one, so this one comes first however late it
    // was added.
    static constexpr int ExecutionOrder = -5;
    void EachFrame() override { heard.push_back("early"); }
    void EachFrameLate() override { heard.push_back("early late"); }
};
class Ordinary : public Component {
public:
    void EachFrame() override { heard.push_back("ordinary"); }
};
class Throwing : public Component {
public:
    void EachFrame() override { throw platform::InvalidOperationError("broken"); }
};

// Does in its hooks what the test says.
class Ending : public Component {
public:
    // They do nothing by default, since calling an empty std::function would throw. The event is
    // written down before the test's function runs, so nested endings are heard from the outside
    // in.
    std::function<void()> Disabled = [] {}, Destroyed = [] {};
    void WhenDisabled() override { Tell("disabled"), Disabled(); }
    void WhenDestroyed() override { Tell("destroyed"), Destroyed(); }
    void Tell(const char* what) { heard.push_back(Owner().Name + " " + what); }
};
class Watcher : public Component {
    void WhenChildrenChanged() override { heard.push_back(Owner().Name + " changed"); }
};

class SceneTest : public GameTest {
protected:
    SceneTest() { heard.clear(); }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

}  // namespace

TEST_F(SceneTest, LifeCycle) {
    SceneObject& object = World.Create("a");
    Probe& probe = object.Add<Probe>();
    // Creating and enabling happen at once in Add; starting waits for the first frame and comes
    // only once.
    EXPECT_THAT(Heard(), ElementsAre("a created", "a enabled"));
    RunFrames(2);
    EXPECT_THAT(Heard(), ElementsAre("a started"));
    // The component is already disabled when its object is switched off and on, so that isn't
    // told. Only its own two changes are heard, and it isn't started again.
    probe.SetEnabled(false);
    object.SetActive(false);
    object.SetActive(true);
    probe.SetEnabled(true);
    RunFrames(1);
    EXPECT_THAT(Heard(), ElementsAre("a disabled", "a enabled"));

    const Handle<SceneObject> handle(&object);
    World.Destroy(object);
    // The object can't be found by name any more, but its hooks run and the handle turns false
    // only in the next frame. The name can be read even then, because the handle keeps the memory.
    EXPECT_TRUE(handle);
    EXPECT_EQ(World.Find("a"), nullptr);
    RunFrames(1);
    EXPECT_THAT(Heard(), ElementsAre("a disabled", "a destroyed"));
    EXPECT_FALSE(handle);
    EXPECT_EQ(handle->Name, "a");
}

TEST_F(SceneTest, CreationWaitsForTheFirstActivation) {
    SceneObject& parent = World.Create("p");
    parent.SetActive(false);
    SceneObject& child = World.Create("c", &parent);
    child.Add<Probe>();
    parent.Add<Probe>();
    EXPECT_THAT(Heard(), ElementsAre());
    parent.SetActive(true);
    // All are created before the first is enabled, and parents come before children, although the
    // child got its component first.
    EXPECT_THAT(Heard(), ElementsAre("p created", "c created", "p enabled", "c enabled"));
    parent.SetActive(false);
    World.DestroyNow(parent);
    // Disabling was already told when the parent was switched off, and destroying doesn't repeat
    // it.
    EXPECT_THAT(Heard(), ElementsAre("p disabled", "c disabled", "p destroyed", "c destroyed"));
}

TEST_F(SceneTest, FramesRunInExecutionOrder) {
    SceneObject& object = World.Create("a");
    object.Add<Throwing>();
    object.Add<Ordinary>();
    object.Add<Early>();
    RunFrames(1);
    // Throwing was added first, but its error goes to the console and the others still have their
    // frame. The late hooks run after the ordinary frame hooks.
    EXPECT_THAT(Heard(), ElementsAre("early", "ordinary", "early late"));
    EXPECT_THAT(TakeTexts(), ElementsAre(testing::HasSubstr("InvalidOperationError: broken")));
    World.DestroyNow(*object.Get<Throwing>());
    object.Get<Early>()->SetEnabled(false);
    RunFrames(2);
    object.Get<Early>()->SetEnabled(true);
    RunFrames(1);
    // Two frames without Early, then one in which it is back in its old place before Ordinary.
    EXPECT_THAT(Heard(), ElementsAre("ordinary", "ordinary", "early", "ordinary", "early late"));
}

TEST_F(SceneTest, NothingHasAFrameBeforeItHasStarted) {
    class Made : public Component {
        void WhenStarted() override { heard.push_back("made started"); }
        void EachFrame() override { heard.push_back("made frame"); }
    };
    class Maker : public Component {
        // Made comes into being while the frame is already starting components. It has to be
        // started in the same frame, before its own frame hook.
        void WhenStarted() override { World::Current().Create("made").Add<Made>(); }
    };
    World.Create("maker").Add<Maker>();
    RunFrames(1);
    EXPECT_THAT(Heard(), ElementsAre("made started", "made frame"));
}

TEST_F(SceneTest, AFailingListenerOfDrawingStopsNoOther) {
    int drawn = 0;
    // Added first, so the counting listener is reached only if the error is caught for each
    // listener on its own. It is reported in both frames.
    World.Drawing.Add([] { throw platform::InvalidOperationError("broken"); });
    World.Drawing.Add([&] { ++drawn; });
    RunFrames(2);
    EXPECT_EQ(drawn, 2);
    EXPECT_EQ(TakeTexts().size(), 2u);
}

TEST_F(SceneTest, ASceneTakesItsObjectsAlong) {
    World.Create("scene");
    SceneObject& kept = World.Create("kept");
    kept.KeepAcrossScenes();
    World.LoadScene("Next");
    EXPECT_EQ(World.ActiveScene(), "Next");
    EXPECT_EQ(World.Find("scene"), nullptr);
    EXPECT_EQ(World.Find("kept"), &kept);
}

TEST_F(SceneTest, HoldersOfTheDeadAreSafe) {
    SceneObject& object = World.Create("a");
    const Handle<Probe> probe(&object.Add<Probe>());
    const Handle<SceneObject> child(&World.Create("child", &object));
    World.DestroyNow(object);
    RunFrames(1);
    // The handle on the component must keep its owner readable too, though the frame has let go of
    // everything destroyed.
    EXPECT_TRUE(probe->Owner().IsDestroyed());
    EXPECT_EQ(child->Parent(), nullptr);
}

TEST_F(SceneTest, AHeldChildForgetsItsParent) {
    SceneObject& parent = World.Create("p");
    parent.Transform().SetPosition({1, 0, 0});
    const Handle<SceneObject> child(&World.Create("c", &parent));
    // The child is destroyed on its own first, so it is no longer in the tree when the parent
    // goes. It must not keep a pointer to the parent, whose memory is freed while the child is
    // still held.
    World.DestroyNow(*child);
    World.DestroyNow(parent);
    RunFrames(1);  // frees the parent
    EXPECT_EQ(child->Parent(), nullptr);
    // The parent stood at {1, 0, 0}; zero shows that it no longer adds to the position.
    EXPECT_EQ(child->Transform().Position(), Vec3{});
}

TEST_F(SceneTest, AHookMayAskForTheEndThatIsUnderWay) {
    SceneObject& list = World.Create("list");
    // Called from hooks as well. The loop ends only if DestroyNow takes the front row off the list
    // even when that row is already being destroyed.
    const auto clear = [&] {
        while (!list.Children().empty()) World.DestroyNow(*list.Children().front());
    };
    for (const char* name : {"a", "b"}) {
        Ending& row = World.Create(name, &list).Add<Ending>();
        // Both hooks ask for the end of their component, their object and the whole list, so the
        // endings of a and b run inside each other. What counts is that each hook is heard exactly
        // once, not in which order.
        row.Disabled = row.Destroyed = [&] { World.DestroyNow(row), World.DestroyNow(row.Owner()), clear(); };
    }
    World.DestroyNow(*list.Children().front());
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("a disabled", "a destroyed", "b disabled", "b destroyed"));

    Ending& alone = World.Create("alone", &list).Add<Ending>();
    // Only the component goes here, its object stays. Enabling it from its own last hooks must not
    // bring it back.
    alone.Disabled = alone.Destroyed = [&] { World.DestroyNow(alone), alone.SetEnabled(true); };
    World.DestroyNow(alone);
    EXPECT_FALSE(alone.IsActive());
    EXPECT_THAT(Heard(), ElementsAre("alone disabled", "alone destroyed"));

    // From below, and with the whole tree.
    Ending& deep = World.Create("deep", &alone.Owner()).Add<Ending>();
    // The lowest object asks for the end of the root that is being destroyed at that moment. The
    // component on "alone" is gone already, so only deep is heard.
    deep.Disabled = deep.Destroyed = [&] { World.DestroyNow(list), clear(); };
    World.DestroyNow(list);
    EXPECT_THAT(Heard(), ElementsAre("deep disabled", "deep destroyed"));
}

TEST_F(SceneTest, AHookMaySaveAChild) {
    SceneObject &parent = World.Create("p"), &child = World.Create("c", &parent);
    child.Add<Ending>();
    // The hook of the parent runs before the children are ended, so a child moved out here
    // survives and stays active.
    parent.Add<Ending>().Disabled = [&] { child.SetParent(nullptr); };
    World.DestroyNow(parent);
    EXPECT_TRUE(child.IsActive());
    EXPECT_EQ(World.Find("c"), &child);
}

TEST_F(SceneTest, WhatComesUnderAnObjectThatEndsGoesWithIt) {
    SceneObject &pool = World.Create("pool"), &used = World.Create("used"), &last = World.Create("last", &pool);
    used.Add<Ending>();
    // Brings two objects under the pool while it is being destroyed: one that was active before
    // and one that is new.
    last.Add<Ending>().Destroyed = [&] { used.SetParent(&pool), World.Create("new", &pool).Add<Ending>(); };
    World.DestroyNow(pool);
    // Both go with the pool. The used one is disabled first as usual; the new one is destroyed
    // without having been disabled.
    EXPECT_THAT(Heard(), ElementsAre("last disabled", "last destroyed", "used disabled", "used destroyed", "new destroyed"));
    EXPECT_TRUE(used.IsDestroyed());

    // One that always leaves another like itself doesn't hold the game up.
    SceneObject& nest = World.Create("nest");
    // Each egg leaves another when it is destroyed, so clearing the nest until it is empty would
    // go on forever. DestroyNow has to give up at some point and return.
    std::function<void()> spawn = [&] { World.Create("egg", &nest).Add<Ending>().Destroyed = spawn; };
    spawn();
    World.DestroyNow(nest);
    EXPECT_TRUE(nest.IsDestroyed());
}

TEST_F(SceneTest, TellsOfChangesAmongChildren) {
    SceneObject &list = World.Create("list"), &other = World.Create("other");
    // Makes the change and returns how often something was heard, which is 1 for a change that
    // matters, whatever its kind.
    const auto changes = [&](const auto& change) {
        change();
        return Heard().size();
    };
    Watcher& watcher = list.Add<Watcher>();
    SceneObject* a = nullptr;
    EXPECT_EQ(changes([&] { a = &World.Create("a", &list); }), 1u);
    EXPECT_EQ(changes([&] { World.Instantiate(*a, &list); }), 1u);
    EXPECT_EQ(changes([&] { a->SetSiblingIndex(1); }), 1u);
    // a is the last of two children, so index 5 is cut to the 1 it already has, and it is active
    // already. Nothing changes and nothing is told.
    EXPECT_EQ(changes([&] { a->SetSiblingIndex(5), a->SetActive(true); }), 0u);
    EXPECT_EQ(changes([&] { a->SetActive(false); }), 1u);
    EXPECT_EQ(changes([&] { a->SetActive(true); }), 1u);
    EXPECT_EQ(changes([&] { a->SetParent(&other); }), 1u);
    EXPECT_EQ(changes([&] { a->SetParent(&list); }), 1u);
    EXPECT_EQ(changes([&] { World.DestroyNow(*a); }), 1u);
    // Only direct children count; this one is added a level lower.
    EXPECT_EQ(changes([&] { World.Create("deep", list.Children()[0].get()); }), 0u);
    watcher.SetEnabled(false);
    EXPECT_EQ(changes([&] { World.Create("b", &list); }), 0u);
    watcher.SetEnabled(true);
    // The watcher is enabled again, but it isn't told of children that leave because the list
    // itself ends.
    EXPECT_EQ(changes([&] { World.DestroyNow(list); }), 0u);
}

// Against a plain list.
TEST_F(SceneTest, SiblingsKeepTheirOrder) {
    SceneObject &list = World.Create("list"), &other = World.Create("other");
    std::vector<SceneObject*> expected;
    // A fixed seed makes a failure repeatable, and % is used instead of a distribution, whose
    // results may differ between libraries.
    std::mt19937 random(5);
    const auto below = [&](std::size_t count) { return static_cast<std::ptrdiff_t>(random() % count); };
    for (int step = 0; step < 3000; ++step) {
        // Out of eight kinds 0 to 2 add a row, 3 takes the first out, 4 and 5 take out one at
        // random, and 6 and 7 move one within the list. An empty list always gets a row, which
        // also keeps below() from dividing by zero.
        const auto kind = below(8);
        if (kind < 3 || expected.empty()) {
            expected.push_back(&World.Create("row", &list));
        } else {
            const auto from = expected.begin() + (kind == 3 ? 0 : below(expected.size()));
            SceneObject* const row = *from;
            expected.erase(from);
            if (kind < 6) {
                row->SetParent(&other);
                // A row that changes its parent goes to the end of the new one's children.
                EXPECT_EQ(row->SiblingIndex(), std::ssize(other.Children()) - 1);
            } else {
                // The place is counted without the row itself, as SetSiblingIndex does. With + 1
                // the end is a possible place, and the range isn't empty when the row was the only
                // one.
                const auto to = below(expected.size() + 1);
                expected.insert(expected.begin() + to, row);
                row->SetSiblingIndex(static_cast<int>(to));
            }
        }
        // Two of three steps aren't checked, so several changes pile up before the children and
        // their indices are read.
        if (below(3) > 0) continue;  // some changes come together
        std::vector<SceneObject*> rows;
        for (const auto& row : list.Children()) rows.push_back(row.get());
        ASSERT_EQ(rows, expected);
        for (int i = 0; i < std::ssize(rows); ++i) ASSERT_EQ(rows[static_cast<std::size_t>(i)]->SiblingIndex(), i);
    }
}

TEST_F(SceneTest, TheTree) {
    SceneObject& root = World.Create("root");
    SceneObject& a = World.Create("a", &root);
    World.Create("b", &root);
    SceneObject& c = World.Create("c", &a);
    EXPECT_EQ(root.FindChild("a/c"), &c);
    // Each step of a path looks only among direct children, and c is one level below.
    EXPECT_EQ(root.FindChild("c"), nullptr);
    a.SetSiblingIndex(9);
    // An index beyond the end is cut to the last place.
    EXPECT_EQ(a.SiblingIndex(), 1);
    // c is below root, so this would close a circle.
    EXPECT_THROW(root.SetParent(&c), InvalidOperationError);
    c.SetParent(nullptr);
    EXPECT_EQ(World.Find("c"), &c);
    EXPECT_EQ(a.Children().size(), 0u);
}

TEST_F(SceneTest, PosesThroughTheTree) {
    SceneObject& parent = World.Create("p");
    SceneObject& child = World.Create("c", &parent);
    parent.Transform().SetLocalPosition({10, 0, 0});
    parent.Transform().SetEulerAngles({0, 90, 0});
    parent.Transform().SetLocalScale({2, 2, 2});
    child.Transform().SetLocalPosition({0, 0, 1});

    const auto expectAt = [](Vec3 is, Vec3 expected) {
        EXPECT_NEAR(is.x, expected.x, 1e-4);
        EXPECT_NEAR(is.y, expected.y, 1e-4);
        EXPECT_NEAR(is.z, expected.z, 1e-4);
    };
    // The child's 1 is doubled by the scale, turned from z to x and added to the parent's 10.
    expectAt(child.Transform().Position(), {12, 0, 0});  // turned about y, forward points along x
    expectAt(child.Transform().EulerAngles(), {0, 90, 0});
    child.SetParent(nullptr);
    // Without a parent the local position is the one in the world, and SetParent keeps the world
    // pose unless told otherwise.
    expectAt(child.Transform().LocalPosition(), {12, 0, 0});
    child.SetParent(&parent, KeepPose::Local);
    // Now the local {12, 0, 0} is kept: doubled it is 24, and the turn takes x to -z.
    expectAt(child.Transform().Position(), {10, 0, -24});
    child.Transform().SetPosition({10, 3, 0});
    // 3 above the parent in the world is 1.5 at a scale of 2.
    expectAt(child.Transform().LocalPosition(), {0, 1.5, 0});
    expectAt(Quaternion::FromEuler({30, 200, 310}).ToEuler(), {30, 200, 310});
}
