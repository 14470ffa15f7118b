/*
 * Checks the text-to-vector readers and the helpers that walk from a transform towards the root.
 * The vector tests need no world, while the others build a chain of three objects in the fixture's
 * world.
 */
#include "ui/utils.hpp"

#include "platform/ui/label.hpp"
#include "support/game_test.hpp"

using namespace Dorrik::UIBinding;
using platform::Vec2;
using platform::Vec3;
using platform::Vec4;

TEST(BindingUtils, ReadVectors) {
    // One outer pair of brackets and spaces around numbers may be there. A wrong number of parts
    // gives a zero vector, as "1,2,3" does. A part that isn't a number counts as 0: in "(1,2" the
    // bracket has no partner, stays with the 1 and spoils it, which leaves {0, 2}.
    const std::pair<const char*, Vec2> pairs[] = {{"(1.5,2)", {1.5f, 2}},
                                                  {"1.5,2", {1.5f, 2}},
                                                  {"1,2,3", {}},
                                                  {"a,2", {0, 2}},
                                                  {" 1 , 2 ", {1, 2}},
                                                  {"1;2", {}},
                                                  {"", {}},
                                                  {"()", {}},
                                                  {"(1,2", {0, 2}},
                                                  {",", {}}};
    for (const auto& [text, vector] : pairs) EXPECT_EQ(Utils::StrToVector2(text), vector) << text;
    EXPECT_EQ(Utils::StrToVector3("(1,2,3)"), (Vec3{1, 2, 3}));
    EXPECT_EQ(Utils::StrToVector3("((1,2,3))"), (Vec3{1, 2, 3}));
    EXPECT_EQ(Utils::StrToVector4("(1,2,3,-4e1)"), (Vec4{1, 2, 3, -40}));
    EXPECT_EQ(Utils::StrToVector4(""), Vec4());
}

using BindingUtilsTest = GameTest;

TEST_F(BindingUtilsTest, FindTheWayUp) {
    platform::SceneObject& root = World.Create("Root");
    platform::SceneObject& middle = World.Create("Middle", &root);
    platform::SceneObject& leaf = World.Create("Leaf", &middle);
    auto& label = root.Add<platform::Label>();
    leaf.Add<platform::Label>();
    // The search starts at the parent. It passes over the leaf's own label, and from the root,
    // which has a label but no parent, it finds nothing.
    EXPECT_EQ(Utils::GetParentComponent<platform::Label>(leaf.Transform()), &label);
    EXPECT_EQ(Utils::GetParentComponent<platform::Label>(root.Transform()), nullptr);
    EXPECT_EQ(Utils::GetDisplayHierarchy(&leaf.Transform()), "Root\\Middle\\Leaf");
    EXPECT_EQ(Utils::GetDisplayHierarchy(&root.Transform()), "Root");
    EXPECT_EQ(Utils::GetDisplayHierarchy(nullptr), "null");
}
