#include "startup/state_machine.hpp"

#include "platform/basics/console.hpp"
#include "platform/basics/errors.hpp"
#include "platform/basics/type_name.hpp"

namespace Dorrik::SM {

using platform::Console;
using platform::TypeName;
using platform::Value;

void StateMachine::AddNode(std::shared_ptr<IStateNode> stateNode) {
    if (!stateNode) throw platform::ArgumentNullError("stateNode");
    const IStateNode& node = *stateNode;
    const std::type_info& type = typeid(node);
    if (_nodes.contains(type)) return Console::Error("State node already existed : " + TypeName(type));
    stateNode->OnCreate(*this);
    _nodes.emplace(type, std::move(stateNode));
}

void StateMachine::Run(const std::type_info& entryNode, const Value& param) {
    _curNode = TryGetNode(entryNode);
    if (!_curNode) throw platform::Exception("Not found entry node: " + TypeName(entryNode));
    _curNode->OnEnter(param);
}

void StateMachine::ChangeState(const std::type_info& nodeType, const Value& param) {
    const auto node = TryGetNode(nodeType);
    if (!node) return Console::Error("Can not found state node : " + TypeName(nodeType));
    if (!_curNode) throw platform::InvalidOperationError("The state machine isn't running.");
    _curNode->OnExit();
    _curNode = node;
    node->OnEnter(param);
}

std::shared_ptr<IStateNode> StateMachine::TryGetNode(const std::type_info& nodeType) const {
    const auto found = _nodes.find(nodeType);
    return found == _nodes.end() ? nullptr : found->second;
}

std::vector<std::shared_ptr<IStateNode>> StateMachine::GetNodes() const {
    std::vector<std::shared_ptr<IStateNode>> nodes;
    for (const auto& [type, node] : _nodes) nodes.push_back(node);
    return nodes;
}

}  // namespace Dorrik::SM
