/*
 * Reads GM answers from JSON and checks that a value that is absent or null can be told from one
 * that was sent as zero.
 */
#include "sdk/records/gm_results.hpp"

#include <gtest/gtest.h>

#include "platform/data/json.hpp"

namespace Dorrik::QuilpSDK::GM {

TEST(GMRecords, TellAbsentFromZero) {
    const auto answer = platform::FromJson<QueryOrdersResult>(R"({"data":[
        {"NotifyAt":null,"UserDataId":0,"CreateAt":"2024-05-01T12:30:45","Coupon":{"CouponState":3,"OrderId":12}},
        {"notifyAt":"2024-05-01T12:30:45+08:00","PayWay":"Google"}]})");
    // Both references point into the answer, which has to stay alive as long as they are used.
    const GMOrder &first = *answer.Data->at(0), &second = *answer.Data->at(1);
    EXPECT_FALSE(first.NotifyAt);
    EXPECT_EQ(first.UserDataId, 0);
    EXPECT_EQ(first.CreateAt.ToString(), "2024-05-01T12:30:45");
    // The number 3 in the JSON becomes the enumerator.
    EXPECT_EQ(first.Coupon->CouponState, CouponState::Expired);
    EXPECT_EQ(first.Coupon->OrderId, 12);
    EXPECT_EQ(second.UserDataId, std::nullopt);
    // The key was written "notifyAt" here and "NotifyAt" above; case makes no difference.
    EXPECT_TRUE(second.NotifyAt);
    // This time isn't optional, so leaving it out gives the earliest date instead of nothing.
    EXPECT_EQ(second.CreateAt.ToString(), "0001-01-01T00:00:00");
    EXPECT_EQ(second.Coupon, nullptr);

    const auto user = platform::FromJson<QueryUserResult>(R"({"data":{"UserData":{"1":{"UserId":"u"}}}})");
    EXPECT_EQ(user.Data->UserData->at("1")->UserId, "u");
    EXPECT_EQ(platform::FromJson<QueryUserResult>(R"({"data":{}})").Data->UserData, nullptr);
}

}  // namespace Dorrik::QuilpSDK::GM
