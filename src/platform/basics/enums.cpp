/*
 * Finds the members of an enum by name or by value in tables made beforehand. With an index, a key
 * is hashed once, leads to a single candidate and is compared with it; without one, the members
 * are searched in turn. EnumText builds on the search by value.
 */
#include "platform/basics/enums.hpp"

#include <bit>
#include <cstring>

namespace platform {

namespace {

static_assert(std::endian::native == std::endian::little, "the hashes of the tables are made of little-endian words");

template <class T>
T Read(const char* text) {
    // Copied because a word inside a name may stand at any address, where a cast pointer would
    // need alignment.
    T word;
    std::memcpy(&word, text, sizeof word);
    return word;
}

// tools/generate_enum.py computes the same hashes. Like Equal below it takes texts by words, of which the last overlaps the one
// before: names are short, and a call of memcmp alone would take as long as the whole search.
std::uint64_t Mix(std::uint64_t one, std::uint64_t other) {
    // Both halves of the product are folded together, as Candidate uses the low and the high bits
    // of the hash for different steps. Other constants here would no longer fit the stored seeds
    // and slots.
    auto product = static_cast<unsigned __int128>(one ^ 0x9E3779B97F4A7C15u) * (other ^ 0xD1B54A32D192ED03u);
    return static_cast<std::uint64_t>(product) ^ static_cast<std::uint64_t>(product >> 64);
}

std::uint64_t Hash(std::string_view name, std::uint64_t seed) {
    const char* text = name.data();
    const char* end = text + name.size();
    std::uint64_t hash = seed + name.size();
    if (name.size() >= 8) {
        // With 20 characters this takes bytes 0 to 7 once; the return then reads 8 to 15 and 12 to
        // 19.
        for (; end - text > 16; text += 8) hash = Mix(Read<std::uint64_t>(text), hash);
        return Mix(Read<std::uint64_t>(text) ^ hash, Read<std::uint64_t>(end - 8));
    }
    if (name.size() >= 4) return Mix(Read<std::uint32_t>(text) ^ hash, Read<std::uint32_t>(end - 4));
    std::uint64_t bytes = name.size();
    for (; text < end; ++text) bytes = bytes << 8 | Read<std::uint8_t>(text);
    return Mix(bytes, seed);
}

std::uint64_t Hash(std::int64_t value, std::uint64_t seed) { return Mix(static_cast<std::uint64_t>(value), seed); }

template <class T>
bool EqualAt(const char* one, const char* other) {
    return Read<T>(one) == Read<T>(other);
}

bool Equal(std::string_view name, std::string_view wanted) {
    std::size_t size = name.size();
    if (size != wanted.size()) return false;
    const char* one = name.data();
    const char* other = wanted.data();
    if (size >= 8) {
        // Stops at 16 or fewer, which the two reads after the loop cover without passing the end.
        for (; size > 16; one += 8, other += 8, size -= 8) {
            if (!EqualAt<std::uint64_t>(one, other)) return false;
        }
        return EqualAt<std::uint64_t>(one, other) && EqualAt<std::uint64_t>(one + size - 8, other + size - 8);
    }
    if (size >= 4) return EqualAt<std::uint32_t>(one, other) && EqualAt<std::uint32_t>(one + size - 4, other + size - 4);
    for (; size > 0; ++one, ++other, --size) {
        if (*one != *other) return false;
    }
    return true;
}

// The one member that can have the key. A free slot names member 0, which then fails the comparison.
template <class Key>
const EnumMember& Candidate(const EnumTable& table, const EnumIndex& index, Key key) {
    // The low bits choose a shift, which is added to the upper half to give the slot. Masking
    // works as a remainder only while both sizes are powers of two. With 4 shifts and 8 slots, low
    // half 6 takes Shifts[2]; if that is 7 and the upper half 5, 12 wraps to slot 4.
    std::uint64_t hash = Hash(key, index.Seed);
    std::uint64_t slot = (hash >> 32) + index.Shifts[hash & (index.Shifts.size() - 1)];
    return table.Members[index.Slots[slot & (index.Slots.size() - 1)]];
}

}  // namespace

const EnumMember* EnumTable::FindName(std::string_view name) const {
    if (!ByName.Slots.empty()) {
        const EnumMember& member = Candidate(*this, ByName, name);
        return Equal(member.Name, name) ? &member : nullptr;
    }
    for (const EnumMember& member : Members) {
        if (Equal(member.Name, name)) return &member;
    }
    return nullptr;
}

const EnumMember* EnumTable::FindValue(std::int64_t value) const {
    // Members must not be empty. The first RunLength values rise by one, so the offset is the
    // position. Unsigned subtraction turns values below the first into huge offsets: from -1, the
    // value 2 gives 3, while -2 gives the largest number and fails the test.
    std::uint64_t offset = static_cast<std::uint64_t>(value) - static_cast<std::uint64_t>(Members[0].Value);
    if (offset < RunLength) return &Members[offset];
    if (!ByValue.Slots.empty()) {
        const EnumMember& member = Candidate(*this, ByValue, value);
        return member.Value == value ? &member : nullptr;
    }
    for (const EnumMember& member : Members.subspan(RunLength)) {
        if (member.Value == value) return &member;
    }
    return nullptr;
}

std::string EnumText(const EnumTable& table, std::int64_t value) {
    const EnumMember* member = table.FindValue(value);
    // A value without a member is written as its number.
    return member ? std::string(member->Name) : std::to_string(value);
}

}  // namespace platform
