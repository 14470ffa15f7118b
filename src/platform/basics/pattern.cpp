/*
 * Runs Boost's regular expressions on UTF-8 by turning both expression and text into wide strings
 * first, so that a dot or a class takes a whole character and not a byte. The constructor compiles
 * once, and copies of a Pattern share the result.
 */
#include "platform/basics/pattern.hpp"

#include <utf8.h>

#include <boost/regex.hpp>

#include "platform/basics/errors.hpp"

namespace platform {

namespace {

static_assert(sizeof(wchar_t) == 4, "One unit is one character.");

std::wstring Characters(std::string_view text) {
    std::string valid;
    utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(valid), 0xFFFD);
    std::wstring characters;
    utf8::unchecked::utf8to32(valid.begin(), valid.end(), std::back_inserter(characters));
    return characters;
}

}  // namespace

struct Pattern::Compiled {
    boost::wregex Expression;
};

Pattern::Pattern(std::string_view expression) {
    try {
        boost::wregex compiled;
        // Has to come before assign, since imbue discards an expression that was already set.
        compiled.imbue(std::locale("C.UTF-8"));
        compiled.assign(Characters(expression));
        _compiled = std::make_shared<Compiled>(std::move(compiled));
    } catch (const boost::regex_error& error) { throw ArgumentError(error.what(), "expression"); }
}

bool Pattern::IsFoundIn(std::string_view text) const {
    // Any match will do. '^' and '$' hold only at the ends of the whole text, and a dot stops at a
    // newline.
    const auto flags = boost::match_any | boost::match_single_line | boost::match_not_dot_newline;
    try {
        return boost::regex_search(Characters(text), _compiled->Expression, flags);
    } catch (const std::runtime_error& error) { throw InvalidOperationError(error.what()); }
}

}  // namespace platform
