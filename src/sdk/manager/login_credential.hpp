// What the next start signs in with.
#pragma once

#include <optional>
#include <string>

#include "enums/QuilpSDK/AccountType.hpp"
#include "platform/basics/members.hpp"

namespace Dorrik::QuilpSDK {

class LoginCredential {
public:
    std::optional<std::string> SessionToken;
    std::optional<std::string> AccountId;  // of an outside account
    std::optional<::Dorrik::QuilpSDK::AccountType> AccountType;

    LoginCredential() = default;
    explicit LoginCredential(std::optional<::Dorrik::QuilpSDK::AccountType> accountType) : AccountType(accountType) {}

    static void Members(auto& self, auto&& v) {
        v("SessionToken", self.SessionToken, platform::NotLogged{}), v("AccountId", self.AccountId);
        v("AccountType", self.AccountType);
    }
};

}  // namespace Dorrik::QuilpSDK
