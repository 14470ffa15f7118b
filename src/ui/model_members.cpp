/*
 * Looks up a model's members by name and kind in one shared search; the public finders differ in
 * the type they ask for and the word the error uses.
 */
#include "ui/model_members.hpp"

#include "platform/basics/console.hpp"

namespace Dorrik::UIBinding {

template <class M>
M ModelMembers::Find(const std::string& path, std::string_view kind) const {
    if (path.empty()) return nullptr;
    // Kind and name must both match: a path that names a method fails in FindProperty just as an
    // unknown one does. Of two entries alike in both, the first wins.
    for (const auto& [name, member] : _members)
        if (const M* found = std::get_if<M>(&member); found && name == path) return *found;
    platform::Console::Error(ModelType() + " has no " + std::string(kind) + " \"" + path + "\" to bind.");
    return nullptr;
}

std::shared_ptr<Property<>> ModelMembers::FindProperty(const std::string& path) const {
    return Find<std::shared_ptr<Property<>>>(path, "value");
}
std::shared_ptr<Collection<>> ModelMembers::FindCollection(const std::string& path) const {
    return Find<std::shared_ptr<Collection<>>>(path, "list");
}
ModelMembers::Action ModelMembers::FindAction(const std::string& path) const { return Find<Action>(path, "method"); }
ModelMembers::ParamsAction ModelMembers::FindParamsAction(const std::string& path) const {
    return Find<ParamsAction>(path, "method with arguments");
}

}  // namespace Dorrik::UIBinding
