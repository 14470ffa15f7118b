// Hashids: a number as a short text that tells strangers nothing, and back. Who knows the salt can read it, so it hides no secret.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Dorrik {

class Hashids {
public:
    // Texts have at least so many characters, all from the alphabet. Separators count where the alphabet has them.
    Hashids(std::string salt, std::size_t minLength, std::string alphabet, std::string_view separators);

    // Empty for a negative number.
    std::string Encode(std::int64_t number) const;
    // None for anything but the exact text of one number.
    std::optional<std::int64_t> Decode(std::string_view text) const;

private:
    // The alphabet for the number itself depends on the text's first character.
    std::string AlphabetFor(char lottery) const;

    std::string _salt;
    std::size_t _minLength;
    std::string _alphabet;
    std::string _guards;  // stand around a number that would be too short alone
};

}  // namespace Dorrik
