/*
 * Compares digests with published values and checks that random bytes have the length asked for
 * and do not repeat.
 */
#include "platform/crypto.hpp"

#include <gmock/gmock.h>

#include "support/bytes.hpp"

using platform::Digest;
using platform::DigestKind;

TEST(Digest, TakesItsInputInPieces) {
    Digest digest(DigestKind::Sha1);
    digest.Add("a");
    // An empty piece must leave the digest of "abc" unchanged.
    digest.Add("");
    digest.Add("bc");
    EXPECT_EQ(digest.Finish(), Bytes("A9993E36 4706816A BA3E2571 7850C26C 9CD0D89D"));
    EXPECT_EQ(Digest::Of(DigestKind::Md5, ""), Bytes("D41D8CD9 8F00B204 E9800998 ECF8427E"));
}

TEST(RandomBytes, Differ) {
    EXPECT_EQ(platform::RandomBytes(16).size(), 16);
    EXPECT_NE(platform::RandomBytes(16), platform::RandomBytes(16));
}
