// Web addresses.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// The reference as a browser follows it from a page at the base: "b.txt" from "http://host/a/" is "http://host/a/b.txt", from
// "http://host/a" it is "http://host/b.txt", and a whole address stands for itself. What can't be read is a FormatError.
std::string ResolveUrl(std::string_view base, std::string_view reference);

}  // namespace platform
