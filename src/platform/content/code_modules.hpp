// Game logic that is loaded while the client runs: shared objects from signed bytes (signature.hpp).
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/basics/errors.hpp"

namespace platform {

class ModuleError : public Exception {
public:
    using Exception::Exception;
};

class CodeModules {
public:
    // Loads a module and runs its initialisers. The client's own functions are visible to it, and it to later modules. It stays
    // for the life of the program. One that isn't signed or can't be used is a ModuleError that names it.
    static void Load(const std::string& name, std::string_view signedBytes);

    // Takes supplementary metadata of code that was compiled ahead of time, again or anew. 0, or why it was refused: 1 for a
    // wrong signature, 2 when there is nothing in it.
    static int RegisterMetadata(const std::string& name, std::string_view signedBytes);
    // The names of what was registered, in that order.
    static const std::vector<std::string>& Metadata();
};

}  // namespace platform
