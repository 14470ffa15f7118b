#include "sdk/manager/phone_number_utils.hpp"

#include <algorithm>
#include <string_view>

#include "platform/basics/errors.hpp"

namespace Dorrik::QuilpSDK {

namespace {

// Takes up to so many digits off the front.
std::string_view TakeDigits(std::string_view& text, std::size_t most) {
    const std::string_view digits = text.substr(0, std::min(text.find_first_not_of("0123456789"), most));
    text.remove_prefix(digits.size());
    return digits;
}

bool Take(std::string_view& text, char expected) {
    if (!text.starts_with(expected)) return false;
    text.remove_prefix(1);
    return true;
}

}  // namespace

std::string PhoneNumberUtils::GetFullPhoneNumber(const std::optional<std::string>& countryCode,
                                                 const std::optional<std::string>& phoneNumber) {
    return "(" + countryCode.value_or("") + ")" + phoneNumber.value_or("");
}

bool PhoneNumberUtils::ParsePhoneNumber(const std::optional<std::string>& phone, std::optional<std::string>& countryCode,
                                        std::optional<std::string>& phoneNumber) {
    if (!phone) throw platform::ArgumentNullError("phone");
    std::string_view rest = *phone;
    if (Take(rest, '(')) {
        const std::string_view code = TakeDigits(rest, 4);
        if (!code.empty() && Take(rest, ')')) {
            const std::string_view number = TakeDigits(rest, 11);
            if (!number.empty()) {
                // The text may be one of the two that are written here.
                std::string found(number);
                countryCode = std::string(code);
                phoneNumber = std::move(found);
                return true;
            }
        }
    }
    countryCode.reset();
    phoneNumber.reset();
    return false;
}

}  // namespace Dorrik::QuilpSDK
