// What the build of the content signed: the content, then the 64 bytes of an Ed25519 signature over it. The key that verifies it is
// part of the client's build.
#pragma once

#include <optional>
#include <string_view>

namespace platform {

// None when the signature is wrong.
std::optional<std::string_view> VerifiedContent(std::string_view signedBytes);

}  // namespace platform
