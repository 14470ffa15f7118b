// Phone numbers as the account server takes them: "(86)13800138000", the calling code and the national number.
#pragma once

#include <optional>
#include <string>

namespace Dorrik::QuilpSDK {

class PhoneNumberUtils {
public:
    // An absent part counts as empty.
    static std::string GetFullPhoneNumber(const std::optional<std::string>& countryCode,
                                          const std::optional<std::string>& phoneNumber);
    // The code has one to four digits. Of the number this takes the first eleven; what follows them is not looked at.
    // Otherwise both are absent and the result is false.
    static bool ParsePhoneNumber(const std::optional<std::string>& phone, std::optional<std::string>& countryCode,
                                 std::optional<std::string>& phoneNumber);
    static bool IsChinaCountryCode(const std::optional<std::string>& countryCode) { return countryCode == "86"; }
};

}  // namespace Dorrik::QuilpSDK
