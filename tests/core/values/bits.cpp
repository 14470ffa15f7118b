/*
 * Checks reading and writing of single bits and bit fields, and the change between bytes and
 * strings of binary digits. Positions wrap at the width of the number, as the shift counts do.
 */
#include "core/values/bits.hpp"

#include <gmock/gmock.h>

#include "platform/basics/errors.hpp"

namespace Dorrik {

TEST(BitMaskUtils, TakesAndReplacesFields) {
    EXPECT_TRUE(BitMaskUtils::IsBitTrue(1LL << 40, 40));
    // 104 is 64 + 40, so it is the same bit. Bit 8 would be set if the shift were only 32 bits
    // wide.
    EXPECT_TRUE(BitMaskUtils::IsBitTrue(1LL << 40, 104));
    EXPECT_FALSE(BitMaskUtils::IsBitTrue(1LL << 40, 8));
    EXPECT_EQ(BitMaskUtils::TakeBit(0xF0, 4, 4), 15);
    // The field reaches past bit 63, and the sign fills the places above it.
    EXPECT_EQ(BitMaskUtils::TakeBit(-1, 60, 8), 255);
    EXPECT_EQ(BitMaskUtils::TakeBit(-1, 0, 63), 0x7FFFFFFFFFFFFFFF);
    // A width of 64 wraps to 0 and leaves an empty mask.
    EXPECT_EQ(BitMaskUtils::TakeBit(-1, 0, 64), 0);
    EXPECT_EQ(BitMaskUtils::ReplaceBit(0xFF, 5, 4, 4), 0x5F);
    // Only as many low bits of the new value are used as the field is wide, here one.
    EXPECT_EQ(BitMaskUtils::ReplaceBit(0, -1, 31, 1), INT32_MIN);
    EXPECT_EQ(BitMaskUtils::ReplaceBit(7, 0, 0, 31), 0);
    EXPECT_EQ(BitMaskUtils::CountMaskBit(7), 3);
    EXPECT_EQ(BitMaskUtils::CountMaskBit(0), 0);
    // A negative mask counts as 0.
    EXPECT_EQ(BitMaskUtils::CountMaskBit(-1), 0);
}

TEST(MaskFlagUtils, FollowsTheMasksWidth) {
    std::int32_t narrow = 2;
    // 33 wraps to bit 1 in a 32-bit mask.
    EXPECT_TRUE(MaskFlagUtils::HasMaskFlag(narrow, 33));
    MaskFlagUtils::SetMaskFlag(&narrow, 31);
    EXPECT_EQ(narrow, INT32_MIN + 2);
    EXPECT_TRUE(MaskFlagUtils::HasMaskFlag(narrow, 31));

    std::int64_t wide = MaskFlagUtils::SetMaskFlag(std::int64_t(0), 40);
    EXPECT_EQ(wide, 0x10000000000);
    EXPECT_FALSE(MaskFlagUtils::HasMaskFlag(wide, 8));
    EXPECT_EQ(MaskFlagUtils::ClearMaskFlag(wide, 40), 0);
}

TEST(ConvertHelper, WritesAndReadsBinaryDigits) {
    EXPECT_EQ(ConvertHelper::ByteArrayToBinString("\x05\xFF"), "0000010111111111");
    // The 17th digit doesn't fill a byte and is dropped.
    EXPECT_EQ(ConvertHelper::BinStringByteArray("00000101111111111"), "\x05\xFF");
    EXPECT_EQ(ConvertHelper::BinStringByteArray(""), "");
    EXPECT_THROW(ConvertHelper::BinStringByteArray("0000010x"), platform::FormatError);
}

}  // namespace Dorrik
