#include "sdk/manager/quilp_sdk_account_mgr.hpp"

#include "platform/device/preferences.hpp"
#include "sdk/sdk_test.hpp"

using testing::Contains;
using testing::ElementsAre;

namespace Dorrik::QuilpSDK {

using Account = QuilpSDKAccountMgr;

class QuilpSDKAccountMgrTest : public SdkTest {
protected:
    static constexpr const char* Key = "QuilpSDK_LoginCredential";
    static std::optional<std::string> Stored() { return platform::Secrets::Current().Get(Key); }

    static void SignIn(std::optional<AccountType> type, std::string token, std::string accountId = {}) {
        const auto data = std::make_shared<LoginData>();
        data->SessionToken = token, data->ThirdPartAccountId = accountId;
        Account::SetLoginResult(data, type);
    }
};

TEST_F(QuilpSDKAccountMgrTest, KeepsACredential) {
    SignIn(AccountType::Official, "one");
    EXPECT_EQ(Stored(), R"({"SessionToken":"one","AccountId":null,"AccountType":1})");
    // Of an outside account only the id is kept, and a later sign-in without one leaves it.
    SignIn(AccountType::Facebook, "two", "id");
    SignIn(AccountType::Facebook, "three");
    EXPECT_EQ(Stored(), R"({"SessionToken":null,"AccountId":"id","AccountType":2})");
    EXPECT_EQ(Account::Session(), "three");
    SignIn(std::nullopt, "four");
    EXPECT_EQ(Stored(), R"({"SessionToken":null,"AccountId":null,"AccountType":null})");
}

TEST_F(QuilpSDKAccountMgrTest, TakesOverThePlainCredentialOfEarlierVersions) {
    auto& preferences = platform::Preferences::Current();
    preferences.SetString(Key, R"({"SessionToken":"old","AccountId":"id","AccountType":3})");
    EXPECT_EQ(Account::GetSavedLoginCredential()->SessionToken, "old");
    EXPECT_TRUE(preferences.HasKey(Key));
    SignIn(AccountType::AppleId, "new");
    EXPECT_EQ(Stored(), R"({"SessionToken":"new","AccountId":"id","AccountType":3})");
    EXPECT_FALSE(preferences.HasKey(Key));

    preferences.SetString(Key, "{}");
    Account::ClearSavedLoginCredential();
    EXPECT_FALSE(preferences.HasKey(Key));

    for (const char* text : {"", " ", "null", "[]", "{", R"({"AccountType":"none"})"}) {
        platform::Secrets::Current().Set(Key, text);
        EXPECT_FALSE(Account::GetSavedLoginCredential()) << text;
    }
}

TEST_F(QuilpSDKAccountMgrTest, SignsOut) {
    const auto data = std::make_shared<LoginData>();
    data->NickName = "", data->MobilePhoneNumber = "1", data->IsAuthenticatedAccount = true;
    data->CouponActivityData = std::make_shared<CouponActivityData>();
    data->Coupons = std::make_shared<SharedItems<CouponInfo>>();
    data->Coupons->push_back(std::make_shared<CouponInfo>());
    Account::SetLoginResult(data, AccountType::Huawei);
    EXPECT_TRUE(Account::IsLogin());
    EXPECT_EQ(Account::GetNickNameOrPhoneOrEmail(), "");
    Account::LockCoupon(5);
    EXPECT_EQ(data->Coupons->front()->CouponState(), CouponState::Unused);
    Account::LockCoupon(0);
    EXPECT_EQ(data->Coupons->front()->CouponState(), CouponState::Using);

    Account::Logout(false);
    EXPECT_FALSE(Account::IsLogin());
    EXPECT_EQ(Account::NickName(), std::nullopt);
    EXPECT_EQ(Account::Coupons(), nullptr);
    EXPECT_EQ(Account::CouponActivityData, data->CouponActivityData);
    EXPECT_TRUE(Account::IsAuthenticatedAccount());
    EXPECT_TRUE(Stored());
    EXPECT_THAT(Java->TakeCalls(), Contains("activity.logout(com.dorrikworks.quilpsdk.HuaweiUser, 1, null)"));
    Account::LockCoupon(0);

    SignIn(AccountType::Official, "token");
    Java->TakeCalls();
    Account::Logout(true);
    EXPECT_FALSE(Stored());
    EXPECT_THAT(Java->TakeCalls(), ElementsAre());
}

}  // namespace Dorrik::QuilpSDK
