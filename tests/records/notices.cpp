/*
 * Pins the binary form of notices sent by the server and what reading does to an object that
 * already exists. A record starts with its member count, then the members follow in a fixed order
 * as little-endian numbers, texts and lists.
 */
#include "records/notices.hpp"

#include <gmock/gmock.h>

#include <memory>

#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;
using namespace testing;
using platform::Deserialize;
using platform::Serialize;

TEST(Notices, HaveTheirMembersInWireOrder) {
    EXPECT_EQ(Serialize(S2CTipsMsg(S2CTipsMsgType::HospitalFull)), Bytes("02 F2030000 FFFFFFFF"));
    // FEFFFFFF is -2, the complement of length 1, and opens a text; FFFFFFFF stands for an absent
    // text or list, while 00000000 is an empty list.
    EXPECT_EQ(Serialize(ArmsCoatLotteryNoticeMsg("b", 7, {{"c"}})),
              Bytes("03 0700000000000000 FEFFFFFF 01000000 62 01000000 FEFFFFFF 01000000 63"));
    EXPECT_EQ(Serialize(RecruitOfficerNoticeMsg(std::nullopt, 7, std::vector<std::int32_t>())),
              Bytes("03 0700000000000000 FFFFFFFF 00000000"));
    EXPECT_EQ(Serialize(RecruitOfficerNoticeMsg(std::nullopt, 7, std::nullopt)), Bytes("03 0700000000000000 FFFFFFFF FFFFFFFF"));
}

TEST(Notices, ANoticeIsAlwaysReadAsANewOne) {
    const auto before = std::make_shared<ArmsCoatLotteryNoticeMsg>("old", 1, std::vector<std::string>{"tank"});
    auto notice = before;
    // Two of three members arrive, so the list is carried over from the old notice. The result is
    // a new object, and other holders of the old one see no change.
    Deserialize(Bytes("02 0700000000000000 FFFFFFFF"), notice);
    EXPECT_EQ(notice->PlayerId, 7);
    EXPECT_EQ(notice->Alias, std::nullopt);
    EXPECT_THAT(notice->ResIdList, Optional(ElementsAre("tank")));
    EXPECT_EQ(before->PlayerId, 1);

    // A tip, in contrast, is read in place: the pointer stays the same and the missing text is
    // kept.
    const auto tip = std::make_shared<S2CTipsMsg>(1, "text");
    auto same = tip;
    Deserialize(Bytes("01 E8030000"), same);
    EXPECT_EQ(same, tip);
    EXPECT_EQ(tip->MsgType, S2CTipsMsgType::TradeSuccess);
    EXPECT_EQ(tip->Msg, "text");
}
