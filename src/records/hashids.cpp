/*
 * Writes a number as letters in a base as large as the alphabet and reads it back. The constructor
 * shuffles the alphabet by the salt and takes the guards out of it; Encode and Decode both shuffle
 * it again by the text's first letter, so they agree on the digits. Decode encodes its result once
 * more and accepts only an equal text.
 */
#include "records/hashids.hpp"

#include <algorithm>
#include <utility>

namespace Dorrik {

namespace {

// Always the same for the same salt.
void Shuffle(std::string& text, std::string_view salt) {
    // Also keeps the remainder below from dividing by zero.
    if (salt.empty()) return;
    std::size_t sum = 0;
    for (std::size_t last = text.size() - 1, step = 0; last > 0; --last, ++step) {
        const std::size_t at = step % salt.size(), letter = static_cast<unsigned char>(salt[at]);
        sum += letter;
        std::swap(text[last], text[(letter + at + sum) % last]);
    }
}

std::string TakeFront(std::string& text, std::size_t count) {
    std::string front = text.substr(0, count);
    text.erase(0, count);
    return front;
}

constexpr std::size_t DivideUp(std::size_t number, std::size_t by) { return (number + by - 1) / by; }

}  // namespace

Hashids::Hashids(std::string salt, std::size_t minLength, std::string alphabet, std::string_view separators)
    : _salt(std::move(salt)), _minLength(minLength), _alphabet(std::move(alphabet)) {
    // Separators would stand between several numbers. Here they only leave the alphabet, one for every three and a half letters.
    std::string kept;
    for (const char separator : separators)
        if (std::erase(_alphabet, separator) > 0) kept += separator;
    Shuffle(kept, _salt);
    // With 62 letters and no separators, 18 are wanted and dropped, leaving 44: 4 guards and 40
    // digits.
    const std::size_t wanted = std::max<std::size_t>(DivideUp(_alphabet.size() * 2, 7), 2);
    if (kept.size() * 7 < _alphabet.size() * 2 && wanted > kept.size()) _alphabet.erase(0, wanted - kept.size());
    Shuffle(_alphabet, _salt);
    _guards = TakeFront(_alphabet, DivideUp(_alphabet.size(), 12));
}

std::string Hashids::AlphabetFor(char lottery) const {
    std::string alphabet = _alphabet;
    Shuffle(alphabet, (lottery + _salt + _alphabet).substr(0, _alphabet.size()));
    return alphabet;
}

std::string Hashids::Encode(std::int64_t number) const {
    if (number < 0) return {};
    const auto hash = static_cast<std::size_t>(number % 100);
    const char lottery = _alphabet[hash % _alphabet.size()];
    std::string alphabet = AlphabetFor(lottery), digits;
    const auto base = static_cast<std::int64_t>(alphabet.size());
    // Lowest digit first, hence the reversal below. Zero still gives one digit; in base 40, 100
    // gives 20, then 2.
    do digits += alphabet[static_cast<std::size_t>(number % base)];
    while ((number /= base) > 0);
    std::string text = lottery + std::string(digits.rbegin(), digits.rend());

    const auto guardFor = [&](char letter) { return _guards[(hash + static_cast<unsigned char>(letter)) % _guards.size()]; };
    if (text.size() < _minLength) text.insert(0, 1, guardFor(text[0]));
    // The front guard is in place by now, so text[2] is the first digit.
    if (text.size() < _minLength) text += guardFor(text[2]);
    while (text.size() < _minLength) {
        // The salt must be a copy, as Shuffle swaps letters while it reads the salt.
        Shuffle(alphabet, std::string(alphabet));
        const std::size_t half = alphabet.size() / 2;
        text = alphabet.substr(half) + text + alphabet.substr(0, half);
        // A text of 4 with 40 letters becomes 44; for a minimum of 8, 18 go from the front,
        // leaving two letters on either side.
        if (text.size() > _minLength) text = text.substr((text.size() - _minLength) / 2, _minLength);
    }
    return text;
}

std::optional<std::int64_t> Hashids::Decode(std::string_view text) const {
    // The number stands behind the first guard, or is the whole text.
    std::string_view coded = text;
    if (const auto guard = coded.find_first_of(_guards); guard != coded.npos) {
        coded.remove_prefix(guard + 1);
        coded = coded.substr(0, coded.find_first_of(_guards));
    }
    if (coded.size() < 2) return std::nullopt;
    const std::string alphabet = AlphabetFor(coded[0]);
    std::uint64_t number = 0;
    for (const char letter : coded.substr(1)) {
        const auto digit = alphabet.find(letter);
        if (digit == alphabet.npos) return std::nullopt;
        number = number * alphabet.size() + digit;
    }
    const auto id = static_cast<std::int64_t>(number);
    // Overflow wraps in the unsigned number; the comparison rejects that, as well as altered
    // padding.
    return Encode(id) == text ? std::optional(id) : std::nullopt;
}

}  // namespace Dorrik
