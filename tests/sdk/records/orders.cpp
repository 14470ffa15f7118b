/*
 * Compares the compact binary form of the order records with bytes written out by hand, then reads
 * such bytes back. A record starts with one byte that counts its members, or FF for null, and the
 * members follow in a fixed order without names. So the tests cover default records, filled ones,
 * input with fewer members than the type has, and input that must be rejected without touching the
 * target.
 */
#include <gtest/gtest.h>

#include "platform/basics/errors.hpp"
#include "sdk/records/iap_order_sign_result.hpp"
#include "sdk/records/order_data.hpp"
#include "support/bytes.hpp"

namespace Dorrik::QuilpSDK {

namespace {

// A null text is its length field alone, set to -1. The result is hex digits for Bytes, not bytes.
std::string Absent(int texts) {
    std::string bytes;
    while (texts--) bytes += "FFFFFFFF";
    return bytes;
}
// Two hex digits make one byte.
std::string Zeros(int bytes) { return std::string(2 * bytes, '0'); }

template <class T>
std::shared_ptr<T> Read(const std::string& bytes) {
    // Starts from null, so Deserialize has to make the record itself.
    std::shared_ptr<T> order;
    T::Deserialize(bytes, order);
    return order;
}

}  // namespace

TEST(Orders, HaveTheirCompactForm) {
    // Hex 13 is 19 members: 2 texts, a number, a text, a price, a text, a price, 6 texts, the 4
    // bytes of PayWay, the single byte of PayStatus and 4 texts.
    const std::string created =
        Bytes("13" + Absent(2) + Zeros(4) + Absent(1) + Zeros(16) + Absent(1) + Zeros(16) + Absent(6) + Zeros(5) + Absent(4));
    const std::string queried = Bytes("0F" + Absent(6) + "00" + Absent(3) + Zeros(4) + Absent(4));
    const std::string request = Bytes("10" + Absent(2) + Zeros(12) + Absent(11));
    EXPECT_EQ(OrderData::Serialize(std::make_shared<OrderData>()), created);
    EXPECT_EQ(QuilpOrder::Serialize(std::make_shared<QuilpOrder>()), queried);
    EXPECT_EQ(IapOrderSignResult::Serialize(std::make_shared<IapOrderSignResult>()), request);
    EXPECT_EQ(OrderData::Serialize(Read<OrderData>(created)), created);
    EXPECT_EQ(OrderData::Serialize(nullptr), Bytes("FF"));

    OrderData order;
    order.OrderNo = "价";
    order.ProductId = "";
    order.OrderPrice = *platform::Decimal::Parse("6.48");
    order.Price = *platform::Decimal::Parse("-1.5");
    order.PayWay = PayWay::EditorTestPay;
    order.PayStatus = PayStatus::Cancelled;
    // A price is flags, high, low and middle part, each little-endian. 6.48 is 648 (hex 288) with
    // scale 2, and -1.5 is 15 with scale 1 and the sign bit 80.
    const std::string prices = "00000200 00000000 88020000 00000000" + Absent(1) + "00000180 00000000 0F000000 00000000";
    const std::string rest =
        "00000000" + Zeros(4) + Absent(1) + prices + Absent(6) + "63000000 FF" + Absent(4);  // from ProductId on
    // In UTF-8 the text starts with the complement of its byte count, here ~3 = FCFFFFFF, then its
    // UTF-16 length 1. The UTF-16 form has just the length 1 before the units. The empty ProductId
    // is a plain 0 in both, so the rest is shared.
    EXPECT_EQ(OrderData::Serialize(std::make_shared<OrderData>(order)), Bytes("13 FCFFFFFF 01000000 E4BBB7" + rest));
    EXPECT_EQ(OrderData::Serialize(std::make_shared<OrderData>(order), platform::TextForm::Utf16),
              Bytes("13 01000000 F74E" + rest));
}

TEST(Orders, KeepWhatAShorterOneDoesNotName) {
    const auto order = std::make_shared<IapOrderSignResult>();
    order->ProductId = "old", order->CouponId = 5, order->Sign = "s";
    // A second pointer to the same record, to see whether reading fills it in place or replaces
    // it.
    auto same = order;
    // Three members: ProductId null, ProductName "a" (~1 is FEFFFFFF) and ProductType 7. CouponId
    // and Sign come later in the order and keep their values.
    IapOrderSignResult::Deserialize(Bytes("03" + Absent(1) + "FEFFFFFF 01000000 61 07000000"), same);
    EXPECT_EQ(same, order);
    EXPECT_EQ(order->ProductId, std::nullopt);
    EXPECT_EQ(order->ProductName, "a");
    EXPECT_EQ(order->ProductType, 7);
    EXPECT_EQ(order->CouponId, 5);
    EXPECT_EQ(order->Sign, "s");

    // Null input resets only the pointer it was given; the record lives on for its other owner.
    IapOrderSignResult::Deserialize(Bytes("FF"), same);
    EXPECT_EQ(same, nullptr);
    EXPECT_EQ(order->Sign, "s");
}

TEST(Orders, StayAsTheyWereAfterAnError) {
    const auto order = std::make_shared<OrderData>();
    order->OrderNo = "1", order->ProductId = "p";
    auto same = order;
    // Hex 14 announces 20 members, one more than the type has.
    EXPECT_THROW(OrderData::Deserialize(Bytes("14"), same), platform::RecordError);
    // The second text says that 9 units follow.
    EXPECT_THROW(OrderData::Deserialize(Bytes("13" + Absent(1) + "09000000 6100"), same), platform::RecordError);
    EXPECT_EQ(same, order);
    // The broken input had already given a null OrderNo before it failed, so nothing may be stored
    // until all members are read.
    EXPECT_EQ(order->OrderNo, "1");
    EXPECT_EQ(order->ProductId, "p");
}

}  // namespace Dorrik::QuilpSDK
