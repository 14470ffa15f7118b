// Regular expressions in Perl's notation, over whole characters.
#pragma once

#include <memory>
#include <string_view>

namespace platform {

class Pattern {
public:
    // An ArgumentError for what is no regular expression.
    explicit Pattern(std::string_view expression);
    // Whether the text has a match anywhere. An expression that would try for ages is an error.
    bool IsFoundIn(std::string_view text) const;

private:
    struct Compiled;
    std::shared_ptr<const Compiled> _compiled;
};

}  // namespace platform
