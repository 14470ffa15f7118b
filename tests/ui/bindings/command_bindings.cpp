/*
 * Checks how a command turns its textual parameters into typed arguments and how it gets its
 * action from a model. GetArgs converts Params in order on each call, so the tests can replace
 * Params and ask again. Connect looks up the method named by Path and fills Action, which then
 * takes the list that GetArgs returns.
 */
#include "ui/bindings/command_bindings.hpp"

#include "platform/basics/errors.hpp"
#include "ui/element_test.hpp"

using namespace Dorrik::UIBinding;
using testing::ElementsAre;

namespace {

// Makes GetArgs callable from the tests.
class Command : public ParamsActionBinding {
public:
    using ParamsActionBinding::GetArgs;
};

}  // namespace

using CommandBindingsTest = ElementTest;

TEST_F(CommandBindingsTest, ArgumentsHaveTheirTypes) {
    Command& command = Add<Command>(World.Create("command"));
    EXPECT_THAT(command.GetArgs(), ElementsAre());
    using enum SupportType;
    // Blanks around a number and commas between thousands are accepted. A missing value gives zero
    // for numbers and null for a string. A vector text with too few parts gives the zero vector
    // instead of an error, and an unknown type gives null.
    command.Params = {
        {Int, " -7 "},      {Int, {}},        {Float, "1,000.5"},     {Float, {}},          {String, "abc"}, {String, {}},
        {Vector2, "(1,2)"}, {Vector3, "1,2"}, {Vector4, "(1,2,3,4)"}, {SupportType(9), "x"}};
    EXPECT_THAT(command.GetArgs(), ElementsAre(-7, 0, 1000.5f, 0.0f, "abc", nullptr, platform::Vec2{1, 2}, platform::Vec3(),
                                               platform::Vec4{1, 2, 3, 4}, nullptr));
}

TEST_F(CommandBindingsTest, AMethodStaysUntilUnbinding) {
    const auto model = std::make_shared<TestModel>();
    Command& command = Add<Command>(World.Create("command"));
    command.Path = "Hear";
    command.Params = {{SupportType::String, "abc"}};
    EXPECT_TRUE(command.Connect(ModelMembers(*model)));
    EXPECT_FALSE(command.Connect(ModelMembers(*model)));  // bound already
    command.Action(command.GetArgs());
    EXPECT_EQ(model->Heard, "abc");
    command.OnUnBinding();
    // Unbinding drops the method but keeps the parameters, which are settings of the command and
    // not part of the connection.
    EXPECT_FALSE(command.Action);
    EXPECT_EQ(command.Params.size(), 1u);
}

TEST_F(CommandBindingsTest, NumbersThatAreNone) {
    Command& command = Add<Command>(World.Create("command"));
    for (const Parameter& wrong : {Parameter{SupportType::Int, "1.5"}, {SupportType::Int, ""}, {SupportType::Float, "x"}}) {
        command.Params = {wrong};
        // The message reads the optional directly, so each case here needs a value.
        EXPECT_THROW(command.GetArgs(), platform::FormatError) << *wrong.Value;
    }
    // 2147483648 is one more than a 32-bit integer holds, and 1e39 exceeds the largest float,
    // about 3.4e38. Both are well-formed numbers, hence the different error.
    for (const Parameter& large : {Parameter{SupportType::Int, "2147483648"}, {SupportType::Float, "1e39"}}) {
        command.Params = {large};
        EXPECT_THROW(command.GetArgs(), platform::OverflowError) << *large.Value;
    }
}
