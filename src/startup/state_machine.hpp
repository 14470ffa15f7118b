// A small state machine: nodes by class, one of them current.
//
//     StateMachine machine(this);
//     machine.AddNode<Asking>();
//     machine.AddNode<Working>();
//     machine.Run<Asking>();  // a node goes on with _machine->ChangeState<Working>(answer)
#pragma once

#include <memory>
#include <typeindex>
#include <vector>

#include "platform/basics/value.hpp"

namespace Dorrik::SM {

class StateMachine;

class IStateNode {
public:
    virtual ~IStateNode() = default;
    virtual void OnCreate(StateMachine& machine) = 0;
    virtual void OnEnter(const platform::Value& param) = 0;
    virtual void OnExit() = 0;
};

class StateNode : public IStateNode {
public:
    void OnCreate(StateMachine& machine) override { _machine = &machine; }
    void OnExit() override {}

protected:
    StateMachine* _machine = nullptr;
};

// A node is found under its own class only, not under a base of it.
class StateMachine {
public:
    explicit StateMachine(platform::Object* owner) : Owner(owner) {}
    StateMachine(const StateMachine&) = delete;

    // Who made the machine and keeps it.
    platform::Object* const Owner;

    template <class T>
    void AddNode() {
        AddNode(std::make_shared<T>());
    }
    // The first of a class stays; a second one is dropped with an error line.
    void AddNode(std::shared_ptr<IStateNode> stateNode);

    // Enters the first node. An unknown class is an error.
    template <class T>
    void Run(const platform::Value& param = {}) {
        Run(typeid(T), param);
    }
    void Run(const std::type_info& entryNode, const platform::Value& param = {});

    // Leaves the current node and enters another, or the same once more. It may be called while a node is being entered. An
    // unknown class only writes an error line.
    template <class T>
    void ChangeState(const platform::Value& param = {}) {
        ChangeState(typeid(T), param);
    }
    void ChangeState(const std::type_info& nodeType, const platform::Value& param = {});

    // Null when there is none.
    std::shared_ptr<IStateNode> TryGetNode(const std::type_info& nodeType) const;
    // In the order in which they were added.
    std::vector<std::shared_ptr<IStateNode>> GetNodes() const;

private:
    platform::OrderedMap<std::type_index, std::shared_ptr<IStateNode>> _nodes;
    std::shared_ptr<IStateNode> _curNode;
};

}  // namespace Dorrik::SM
