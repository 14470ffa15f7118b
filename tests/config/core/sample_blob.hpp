// Tables with one row each, for tests that load the whole set.
#pragma once

#include <string>

namespace Dorrik {

// The blob of the table that has this class name in lower case.
std::string SampleBlob(const std::string& key);

}  // namespace Dorrik
