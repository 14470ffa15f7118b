#include "startup/state_machine.hpp"

#include "support/game_test.hpp"

using namespace testing;

namespace Dorrik::SM {

namespace {

std::vector<std::string> steps;

template <char Name>
struct Node : StateNode {
    void OnCreate(StateMachine& machine) override {
        StateNode::OnCreate(machine);
        steps.push_back(std::string("create ") + Name + (machine.TryGetNode(typeid(*this)) ? " late" : ""));
    }
    void OnEnter(const platform::Value& param) override {
        steps.push_back(std::string("enter ") + Name + " " + param.ToText());
        if (param == platform::Value("go on")) _machine->ChangeState<Node<'B'>>("nested");
    }
    void OnExit() override { steps.push_back(std::string("exit ") + Name); }
};
using A = Node<'A'>;
using B = Node<'B'>;

}  // namespace

class StateMachineTest : public GameTest {
protected:
    StateMachineTest() {
        steps.clear();
        Machine.AddNode<A>();
        Machine.AddNode<B>();
        EXPECT_THAT(std::exchange(steps, {}), ElementsAre("create A", "create B"));
    }
    StateMachine Machine{nullptr};
};

TEST_F(StateMachineTest, GoesFromNodeToNode) {
    EXPECT_THROW(Machine.ChangeState<A>(), platform::InvalidOperationError);
    Machine.Run<A>(1);
    Machine.ChangeState<A>("again");
    Machine.ChangeState<A>("go on");
    Machine.ChangeState<A>();
    EXPECT_THAT(steps, ElementsAre("enter A 1", "exit A", "enter A again", "exit A", "enter A go on", "exit A", "enter B nested",
                                   "exit B", "enter A "));
}

TEST_F(StateMachineTest, KnowsItsNodes) {
    const auto first = Machine.TryGetNode(typeid(A));
    EXPECT_THAT(Machine.GetNodes(), ElementsAre(first, Machine.TryGetNode(typeid(B))));
    EXPECT_EQ(Machine.TryGetNode(typeid(StateNode)), nullptr);
    EXPECT_THROW(Machine.AddNode(nullptr), platform::ArgumentNullError);
    Machine.AddNode<A>();
    EXPECT_EQ(Machine.TryGetNode(typeid(A)), first);
    EXPECT_TRUE(steps.empty());
    EXPECT_THAT(TakeTexts(), ElementsAre(StartsWith("State node already existed : Dorrik.SM.")));
}

TEST_F(StateMachineTest, UnknownNodes) {
    struct Unknown : A {};
    Machine.Run<A>();
    steps.clear();
    Machine.ChangeState<Unknown>();
    EXPECT_TRUE(steps.empty());
    EXPECT_THAT(TakeTexts(), ElementsAre(AllOf(StartsWith("Can not found state node : "), EndsWith("Unknown"))));
    Machine.ChangeState<B>();  // A still was the current one
    EXPECT_THAT(steps, ElementsAre("exit A", "enter B "));
    try {
        Machine.Run<Unknown>();
        FAIL();
    } catch (const platform::Exception& error) {
        EXPECT_THAT(error.Message(), AllOf(StartsWith("Not found entry node: "), EndsWith("Unknown")));
    }
    EXPECT_THROW(Machine.ChangeState<A>(), platform::InvalidOperationError);
}

}  // namespace Dorrik::SM
