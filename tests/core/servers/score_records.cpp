#include "core/servers/score_records.hpp"

#include <gmock/gmock.h>

#include "core/servers/server_errors.hpp"
#include "platform/data/records.hpp"
#include "support/bytes.hpp"

using namespace Dorrik;
using platform::Deserialize;
using platform::Serialize;

TEST(ScoreRecords, HaveTheirMembersInWireOrder) {
    EXPECT_EQ(Serialize(IdWithScore(7, 100)), Bytes("02 0700000000000000 64000000"));
    EXPECT_EQ(Serialize(IdWithScoreAndTotalScore(1, 2, 3)), Bytes("03 0100000000000000 02000000 03000000"));
    EXPECT_EQ(Serialize(IdWithScoreAndMaxScore(1, 2, 3)), Bytes("03 0100000000000000 02000000 03000000"));
    EXPECT_EQ(Serialize(IdWithScoreAndPlayerId(1, 2, 3)), Bytes("03 0100000000000000 02000000 0300000000000000"));
    EXPECT_EQ(Serialize(IdWithTotalScore(1, std::int64_t{4294967297})), Bytes("02 0100000000000000 01000000"));
    EXPECT_EQ(Serialize(IdWithScoreAndPoint(1, 2, 3)), Bytes("03 0100000000000000 03000000 02000000"));
}

// The five that only their values can make are replaced, so whoever holds the old one keeps it as it was.
TEST(ScoreRecords, ReadingReplacesOrUpdates) {
    const auto before = std::make_shared<IdWithScore>(1, 55);
    auto score = before;
    Deserialize(Bytes("01 0700000000000000"), score);
    EXPECT_EQ(score->Id, 7);
    EXPECT_EQ(score->Score, 55);
    EXPECT_EQ(before->Id, 1);

    const auto total = std::make_shared<IdWithTotalScore>(1, 55);
    auto same = total;
    Deserialize(Bytes("01 0700000000000000"), same);
    EXPECT_EQ(same, total);
    EXPECT_EQ(total->Id, 7);
    EXPECT_EQ(total->TotalScore, 55);

    Deserialize(Bytes("FF"), score);
    EXPECT_EQ(score, nullptr);
}
