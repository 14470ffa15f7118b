// A country and its calling code, for the player to choose from.
#pragma once

#include <optional>
#include <string>

namespace Dorrik::QuilpSDK {

struct CallingCountryCodeInfo {
    std::optional<std::string> IosCountryCode;
    std::optional<std::string> CountryName;
    std::optional<std::string> CallingCountryCode;    // only digits
    std::optional<std::string> LocalizedCountryName;  // in the player's language

    static void Members(auto& self, auto&& v) {
        v("IosCountryCode", self.IosCountryCode), v("CountryName", self.CountryName);
        v("CallingCountryCode", self.CallingCountryCode), v("LocalizedCountryName", self.LocalizedCountryName);
    }
};

}  // namespace Dorrik::QuilpSDK
