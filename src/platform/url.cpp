/*
 * Resolves a reference against a base with uriparser: both are parsed, joined and written out as
 * text again.
 */
#include "platform/url.hpp"

#include <uriparser/Uri.h>

#include "platform/errors.hpp"

namespace platform {

namespace {

// Owns what the parser allocates and frees it at the end. It can't be copied, since two owners
// would free the same memory.
struct Parsed : UriUriA {
    Parsed() : UriUriA() {}
    explicit Parsed(std::string_view text) : UriUriA() {
        if (uriParseSingleUriExA(this, text.data(), text.data() + text.size(), nullptr) != URI_SUCCESS)
            throw FormatError("This is no web address: " + std::string(text));
    }
    ~Parsed() { uriFreeUriMembersA(this); }
    Parsed(const Parsed&) = delete;
};

}  // namespace

std::string ResolveUrl(std::string_view base, std::string_view reference) {
    const Parsed parsedBase(base), parsedReference(reference);
    Parsed resolved;
    if (uriAddBaseUriA(&resolved, &parsedReference, &parsedBase) != URI_SUCCESS)
        throw FormatError("This is no whole web address: " + std::string(base));
    int length = 0;
    uriToStringCharsRequiredA(&resolved, &length);
    // The length leaves out the closing zero that uriparser writes, so there is room for one more
    // character, which is dropped afterwards.
    std::string text(static_cast<std::size_t>(length) + 1, '\0');
    uriToStringA(text.data(), &resolved, length + 1, nullptr);
    text.pop_back();
    return text;
}

}  // namespace platform
