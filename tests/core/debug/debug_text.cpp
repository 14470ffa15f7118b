#include "core/debug/debug_text.hpp"

#include "core/values/easing.hpp"
#include "platform/scene/layers.hpp"
#include "support/game_test.hpp"

using platform::Value, platform::ValueList, platform::ValueMap;

namespace Dorrik {

struct Plain {
    std::int32_t n = 5;
    std::string s = "x";
    static void Members(auto& self, auto&& v) { v("n", self.n), v("s", self.s); }
};

struct Named {
    std::string ToString() const { return "named"; }
    static void Members(auto&, auto&&) {}
};

struct Node {
    std::vector<std::shared_ptr<Node>> Children;
    static void Members(auto& self, auto&& v) { v("Children", self.Children); }
};

struct Rich : platform::Object {
    Plain Inner;
    Named Other;
    std::vector<std::int32_t> List{1, 2};
    std::shared_ptr<Plain> NoPlain;
    std::optional<std::string> NoText;
    platform::Handle<platform::Transform> NoTransform;
    std::shared_ptr<platform::AnimationCurve> Curve = std::make_shared<platform::AnimationCurve>();
    platform::Vec2 Vector{1, 2};
    std::string Password = "secret";
    static inline std::int32_t Count = 7;
    static inline std::shared_ptr<Rich> _Instance;

    static void Members(auto& self, auto&& v) {
        v("Sum", 3), v("instance", 1), v("Instance", self.Vector), v("Inner", self.Inner), v("Other", self.Other);
        v("List", self.List), v("NoPlain", self.NoPlain), v("NoText", self.NoText), v("NoTransform", self.NoTransform);
        v("Curve", self.Curve), v("Password", self.Password, platform::NotLogged{}), v("Old", self.Vector, platform::Obsolete{});
    }
    static void StaticMembers(auto&& v) { v("Count", Count), v("_Instance", _Instance); }
};

struct Failing {
    std::int32_t Before = 1, After = 2;
    struct Broken {
        std::string ToString() const { throw platform::InvalidOperationError("broken"); }
    } Middle;
    static void Members(auto& self, auto&& v) { v("Before", self.Before), v("Middle", self.Middle), v("After", self.After); }
};

class DebugTextTest : public GameTest {};

TEST_F(DebugTextTest, Lists) {
    const ValueList list{1, Value(), ValueList{2, 3}};
    EXPECT_EQ(ExtensionsHelper::ListToString(list, false), "[1, null, [2, 3]]");
    EXPECT_EQ(ExtensionsHelper::ListToString(list, true), "[(int)1, (Object)null, (list)[(int)2, (int)3]]");
    EXPECT_EQ(ExtensionsHelper::ListToString(std::vector<std::string>{"", "a"}, false), "[a]");
    EXPECT_EQ(ExtensionsHelper::ListToString(Value(), false), "null");
    EXPECT_EQ(Extensions::ToStringExt(Value(list)), "[1, null, [2, 3]]");
}

TEST_F(DebugTextTest, Dictionaries) {
    const ValueMap map{{"a", 1}, {"b", ValueMap{{"c", Value()}}}};
    EXPECT_EQ(ExtensionsHelper::DictionaryToString(ValueMap(), false), "{}");
    EXPECT_EQ(ExtensionsHelper::DictionaryToString(map, false), "{a=1, b={c=null}}");
    EXPECT_EQ(ExtensionsHelper::DictionaryToString(map, true), "{(text)a=(int)1, (text)b=(map){(text)c=(Object)null}}");
    EXPECT_EQ(Extensions::ToStringExt(std::map<int, float>{{1, 0.5f}}), "{1=0.5}");
}

TEST_F(DebugTextTest, Objects) {
    EXPECT_EQ(ExtensionsHelper::ObjectToString(Plain(), 1), "Plain\nn=5\ns=x\n");
    EXPECT_EQ(ExtensionsHelper::ObjectToString(Plain(), 0), "Dorrik.Plain");
    EXPECT_EQ(Extensions::ToStringExt(Named()), "named");
    EXPECT_EQ(Extensions::ToStringExt("text"), "text");
    EXPECT_EQ(Extensions::ToStringExt(platform::Vec2{1, 2}), "(1.00, 2.00)");
    EXPECT_EQ(Extensions::ToStringExt(std::shared_ptr<Plain>()), "null");

    const std::string rest = "Other=named\nList=[1, 2]\nNoPlain=null\nNoText=\nNoTransform=null\nCurve=[]\nCount=7\nSum=3\n";
    const auto rich = std::make_shared<Rich>();
    EXPECT_EQ(Extensions::ToStringExt(rich), "Rich\nInstance=(1.00, 2.00)\nInner=Dorrik.Plain\n" + rest);
    EXPECT_EQ(ExtensionsHelper::ObjectToString(rich, 2), "Rich\nInstance=(1.00, 2.00)\nInner=Plain\nn=5\ns=x\n\n" + rest);
    EXPECT_EQ(ExtensionsHelper::ObjectToString<Rich>(), "Rich\nCount=7\n_Instance=\n");
    EXPECT_EQ(Extensions::ToStringExt(Value(rich)), "Dorrik.Rich");
}

TEST_F(DebugTextTest, AMemberThatFailsIsNull) {
    EXPECT_EQ(Extensions::ToStringExt(Failing()), "Failing\nBefore=1\nMiddle=null\nAfter=2\n");
    EXPECT_EQ(Extensions::ToStringExt(std::vector<Failing::Broken>(2)), "[");
    EXPECT_EQ(TakeLines().size(), 2u);
}

TEST_F(DebugTextTest, WhatContainsItselfEnds) {
    const Value list{ValueList{1}};
    list.TryGet<ValueList>()->push_back(list);
    EXPECT_EQ(Extensions::ToStringExt(list), "[1, ...]");
    list.TryGet<ValueList>()->clear();

    const auto node = std::make_shared<Node>();
    node->Children = {node};
    EXPECT_EQ(Extensions::ToStringExt(node), "Node\nChildren=[...]\n");
    node->Children.clear();

    auto chain = std::make_shared<Node>();
    for (int i = 0; i < 10'000; ++i) chain = std::make_shared<Node>(Node{{chain}});
    EXPECT_THAT(Extensions::ToStringExt(chain), testing::HasSubstr("..."));
    while (!chain->Children.empty()) chain = std::shared_ptr(chain->Children.front());
}

TEST_F(DebugTextTest, Curves) {
    platform::AnimationCurve curve;
    curve.AddKey({1, 0.1f, 0, -2});
    curve.AddKey({0, 0.5f, std::numeric_limits<float>::infinity(), 0});
    const std::string text = Extensions::ToJson(curve);
    EXPECT_EQ(text, R"([{"time":0,"value":0.5,"outTangent":0,"inTangent":"Infinity"},)"
                    R"({"time":1,"value":0.1,"outTangent":-2,"inTangent":0}])");
    EXPECT_THAT(AnimationCurveUtility::FromJson(text)->Keys(), testing::ElementsAreArray(curve.Keys()));
    EXPECT_EQ(Extensions::ToStringExt(curve), text);
}

TEST_F(DebugTextTest, SceneObjects) {
    platform::SceneObject& parent = World.Create("parent");
    parent.SetActive(false);
    platform::SceneObject& object = World.Create("troop", &parent);
    object.Layer = 1;
    object.Tag = "Enemy";
    object.HideFlags = platform::HideFlags::NotSavedInBuild;
    EXPECT_EQ(Extensions::ToStringExt(object),
              "name:troop(platform.SceneObject), activeInHierarchy:False, activeSelf:True, tag:Enemy, layer:TransparentFX, "
              "isStatic:False, hideFlags:NotSavedInBuild");

    parent.Transform().SetLocalPosition({1, 0, 0});
    object.Transform().SetLocalPosition({0, 2, 0});
    const std::string transform =
        "name:troop(platform.Transform), position:(1.00, 2.00, 0.00), eulerAngles:(0.00, 0.00, 0.00), "
        "localPosition:(0.00, 2.00, 0.00), localEulerAngles:(0.00, 0.00, 0.00), localScale:(1.00, 1.00, 1.00)";
    EXPECT_EQ(Extensions::ToStringExt(&object.Transform()), transform);
    EXPECT_EQ(Extensions::ToStringExt(ValueList{platform::Handle(&object.Transform())}), "[" + transform + "]");

    auto& rectangle = World.Create("button").Add<platform::UiRectangle>();
    rectangle.SetAnchorMax({1, 0.5f});
    rectangle.SetSizeDelta({20, 40});
    const std::string text =
        "name:button(platform.UiRectangle), position:(0.00, 0.00, 0.00), eulerAngles:(0.00, 0.00, 0.00), "
        "localPosition:(0.00, 0.00, 0.00), localEulerAngles:(0.00, 0.00, 0.00), localScale:(1.00, 1.00, 1.00), "
        "anchorMax:(1.00, 0.50), anchorMin:(0.50, 0.50), "
        "offsetMax:(10.00, 20.00), offsetMin:(-10.00, -20.00), sizeDelta:(20.00, 40.00)";
    EXPECT_EQ(Extensions::ToStringExt(rectangle), text);
    EXPECT_EQ(ExtensionsHelper::ObjectToString<platform::Transform>(rectangle, 1), text);

    EXPECT_EQ(Extensions::ToStringExt(object.Add<platform::Camera>()),
              "name:troop(platform.Camera), fieldOfView:60, nearClipPlane:0.3, farClipPlane:1000, aspect:1.777778, "
              "orthographic:False, orthographicSize:5, rect:(x:0.00, y:0.00, width:1.00, height:1.00), "
              "pixelRect:(x:0.00, y:0.00, width:1920.00, height:1080.00), "
              "pixelHeight:1080, pixelWidth:1920, cullingMask:-1, depth:0, clearFlags:Skybox");
    auto& body = object.Add<platform::PhysicsBody>();
    body.Constraints = platform::BodyConstraints::Rotation;
    body.CenterOfMass = {0, 0, 1};
    EXPECT_EQ(Extensions::ToStringExt(body),
              "name:troop(platform.PhysicsBody), position:(1.00, 2.00, 0.00), rotation:(0.00, 0.00, 0.00, 1.00) mass:1, drag:0, "
              "angularDrag:0.05, velocity:(0.00, 0.00, 0.00), angularVelocity:(0.00, 0.00, 0.00), "
              "centerOfMass:(0.00, 0.00, 1.00), freezeRotation:True, isKinematic:False, "
              "interpolation:None, useGravity:True, worldCenterOfMass:(1.00, 2.00, 1.00), "
              "constraints:Rotation, detectCollisions:True,collisionDetectionMode:Discrete");

    const platform::Handle<platform::SceneObject> gone(&object);
    World.DestroyNow(object);
    EXPECT_EQ(Extensions::ToStringExt(gone), "null");
    EXPECT_EQ(Extensions::ToStringExt(gone.Shared()), "null");
}

}  // namespace Dorrik
