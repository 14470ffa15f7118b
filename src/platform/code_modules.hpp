// Game logic that is loaded while the client runs: shared objects from verified bytes.
#pragma once

#include <string>
#include <string_view>

namespace platform {

class CodeModules {
public:
    // True when the bytes carry a valid signature by the build's verification key. A signed file is the content, then the 64 bytes of an
    // Ed25519 signature over it.
    static bool IsSigned(std::string_view signedBytes);

    // Loads a signed module and runs its initialisers. The client's own functions are visible to it, and it to later modules. Anything
    // unsigned or unusable is a ModuleError that names the module.
    static void Load(const std::string& name, std::string_view signedBytes);

    // Records supplementary metadata for code that was compiled ahead of time. 0, or a code that tells why it was refused.
    static int RegisterMetadata(const std::string& name, std::string_view signedBytes);
};

}  // namespace platform
