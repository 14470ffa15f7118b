// For work that is started and not waited for: TaskExtension::Forget(checker->Check());
#pragma once

#include "platform/scene/task.hpp"

namespace Dorrik {

class TaskExtension {
public:
    template <class T>
    static void Forget(const platform::Task<T>&) {}
};

}  // namespace Dorrik
