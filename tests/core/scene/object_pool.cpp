/*
 * Checks the reuse of scene objects, by a pool that grows on demand and by a recycler with a fixed
 * stock. A copy goes from CreatePooled to DestroyPooled, which parks it inactive under a manager
 * object, and from there to the next request for the same original. The manager appears with the
 * first copy and goes with its scene.
 */
#include "core/scene/object_pool.hpp"

#include "support/game_test.hpp"

using namespace testing;
using platform::Quaternion;
using platform::SceneObject;

namespace Dorrik {

namespace {

class Counter : public platform::Component {
public:
    int Starts = 0;
    void WhenStarted() override { ++Starts; }
};

constexpr Quaternion upright = Quaternion::Identity();

class ObjectPoolTest : public GameTest {
protected:
    ObjectPoolTest() : Original(World.Create("bullet")) { Original.Add<Counter>(); }
    SceneObject& Make() { return ObjectPoolManager::CreatePooled(Original, {1, 2, 3}, upright); }
    SceneObject& Original;
};

}  // namespace

TEST_F(ObjectPoolTest, ARecycledInstanceServesTheNextRequest) {
    SceneObject& first = Make();
    EXPECT_NE(&first, &Original);
    EXPECT_EQ(first.Transform().Position(), (platform::Vec3{1, 2, 3}));
    RunFrames(1);

    ObjectPoolManager::DestroyPooled(first);
    SceneObject* const manager = World.Find("ObjectPoolManager");
    EXPECT_FALSE(first.ActiveSelf());
    EXPECT_EQ(first.Parent(), manager);
    // Parking changes the parent but keeps the place in the scene, so the copy now lies (1, 2,
    // -4997) away from the manager.
    EXPECT_EQ(manager->Transform().Position(), (platform::Vec3{0, 0, 5000}));
    EXPECT_EQ(first.Transform().Position(), (platform::Vec3{1, 2, 3}));

    SceneObject& parent = World.Create("parent");
    parent.Transform().SetPosition({10, 0, 0});
    // The position is meant in the scene, not relative to the parent: with the parent at x = 10 it
    // stays 4 and does not become 14.
    EXPECT_EQ(&ObjectPoolManager::CreatePooled(Original, &parent, {4, 5, 6}, upright), &first);
    EXPECT_TRUE(first.IsActive());
    EXPECT_EQ(first.Parent(), &parent);
    EXPECT_EQ(first.Transform().Position(), (platform::Vec3{4, 5, 6}));
    // Reuse starts the components again, and does so before another frame runs.
    EXPECT_EQ(first.Get<Counter>()->Starts, 2);
    EXPECT_NE(&Make(), &first);
}

TEST_F(ObjectPoolTest, TheOldestComesFirstAndOnlyOnce) {
    SceneObject &a = Make(), &b = Make(), &c = Make();
    ObjectPoolManager::DestroyPooled(a);
    ObjectPoolManager::DestroyPooled(b);
    // Parking a twice must not queue it twice, or the second Make below would hand out an object
    // already in use.
    ObjectPoolManager::DestroyPooled(a);
    ObjectPoolManager::DestroyPooled(c);
    SceneObject& other = World.Create("other");
    EXPECT_EQ(ObjectPoolManager::CreatePooled(other, {}, upright).Name, "other");
    World.Destroy(b);  // parked, and gone before anyone asks for it
    EXPECT_EQ(&Make(), &a);
    EXPECT_EQ(&Make(), &c);
    EXPECT_EQ(Make().Name, "bullet");
}

TEST_F(ObjectPoolTest, AForeignObjectIsDestroyed) {
    SceneObject& foreign = World.Create("foreign");
    ObjectPoolManager::DestroyPooled(foreign);  // there is no manager yet
    EXPECT_FALSE(foreign.IsDoomed());
    Make();
    ObjectPoolManager::DestroyPooled(foreign);
    EXPECT_THAT(TakeTexts(), ElementsAre("Destroying non-pooled object foreign"));
    EXPECT_TRUE(foreign.IsDoomed());
}

TEST_F(ObjectPoolTest, ADelayIsGameTime) {
    SceneObject& instance = Make();
    ObjectPoolManager::DestroyPooled(instance, 2);
    World.Clock.TimeScale = 0;
    // At a scale of 0 these frames add nothing to the delay. With frames of 0.1 s, the next 19
    // make 1.9 s and two more pass the 2 s.
    RunFrames(50);
    World.Clock.TimeScale = 1;
    RunFrames(19);
    EXPECT_TRUE(instance.IsActive());
    RunFrames(2);
    EXPECT_FALSE(instance.IsActive());
}

TEST_F(ObjectPoolTest, GoesWithItsScene) {
    // The original has to outlive the scene to be copied again afterwards; the parked copy and the
    // manager do not.
    Original.KeepAcrossScenes();
    SceneObject& parked = Make();
    ObjectPoolManager::DestroyPooled(parked);
    World.LoadScene("Next");
    EXPECT_TRUE(parked.IsDestroyed());
    EXPECT_EQ(World.Find("ObjectPoolManager"), nullptr);
    EXPECT_EQ(Make().Parent(), nullptr);
    EXPECT_NE(World.Find("ObjectPoolManager"), nullptr);
}

TEST_F(ObjectPoolTest, ARecyclerHasAFixedNumberOfCopies) {
    ObjectRecycler recycler(Original, 3);
    SceneObject *const a = recycler.NextFree(), *const b = recycler.NextFree(), *const c = recycler.NextFree();
    EXPECT_THAT((std::set{a, b, c, &Original}), SizeIs(4));
    EXPECT_FALSE(a->ActiveSelf());
    EXPECT_EQ(recycler.NextFree(), nullptr);

    b->SetActive(true);
    recycler.FreeObject(Original);
    recycler.FreeObject(*c);
    recycler.FreeObject(*b);
    EXPECT_TRUE(Original.ActiveSelf());
    EXPECT_FALSE(b->ActiveSelf());
    // b comes before c although c was freed first. Freeing the Original added nothing to the
    // stock, or the third call would not give null.
    EXPECT_EQ(recycler.NextFree(), b);
    EXPECT_EQ(recycler.NextFree(), c);
    EXPECT_EQ(recycler.NextFree(), nullptr);
}

}  // namespace Dorrik
