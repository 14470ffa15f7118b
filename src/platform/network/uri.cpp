/*
 * Splits web addresses into parts, joins a reference to its base and escapes form values. The
 * reading and resolving is uriparser's; Parsed owns what that allocates but borrows the text, so
 * the text must outlive it, and results are copied out before it goes.
 */
#include "platform/network/uri.hpp"

#include <uriparser/Uri.h>

#include "platform/basics/errors.hpp"
#include "platform/basics/letter_case.hpp"
#include "platform/basics/text.hpp"

namespace platform {

namespace {

// The parts point into the text that was parsed.
struct Parsed : UriUriA {
    // All members start as zero, so that the destructor can run even when nothing was filled in.
    Parsed() : UriUriA() {}
    explicit Parsed(std::string_view text) : UriUriA() {
        if (uriParseSingleUriExA(this, text.data(), text.data() + text.size(), nullptr) != URI_SUCCESS)
            throw FormatError("This is no address: " + std::string(text));
    }
    ~Parsed() { uriFreeUriMembersA(this); }
    Parsed(const Parsed&) = delete;
};

}  // namespace

Uri::Uri(std::string_view text) : _text(text) {
    const auto refuse = [&] { throw FormatError("This is no absolute address: " + _text); };
    const Parsed parts(text);
    const auto copy = [](const UriTextRangeA& range) { return std::string(range.first, range.afterLast); };

    _scheme = copy(parts.scheme);
    for (char& c : _scheme) c = LowerAscii(c);
    _host = copy(parts.hostText);
    if (_scheme.empty() || _host.empty()) refuse();
    if (const std::string port = copy(parts.portText); !port.empty()) {
        _port = ParseInteger<std::int32_t>(port).value_or(-1);
        if (_port < 0 || _port > 65535) refuse();
    }
    const std::size_t authority = _scheme.size() + 3, end = text.find('#');
    const std::size_t target = std::min(text.find_first_of("/?", authority), end);
    if (target != text.npos) _target = text.substr(target, end - target);
    if (!_target.starts_with('/')) _target.insert(0, 1, '/');
}

std::string EscapeForm(std::string_view text) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string escaped;
    escaped.reserve(text.size());
    for (const char c : text) {
        // A plain char may be negative and would then index digits wrongly; as a byte, 0xC3
        // becomes "%C3".
        const auto byte = static_cast<unsigned char>(c);
        const char letter = LowerAscii(c);
        if ((letter >= 'a' && letter <= 'z') || (c >= '0' && c <= '9') || c == '-' || c == '.' || c == '_' || c == '~')
            escaped += c;
        else if (c == ' ') escaped += '+';
        else ((escaped += '%') += digits[byte >> 4]) += digits[byte & 15];
    }
    return escaped;
}

std::string ResolveUri(std::string_view base, std::string_view reference) {
    const Parsed parsedBase(base), parsedReference(reference);
    Parsed resolved;
    if (uriAddBaseUriA(&resolved, &parsedReference, &parsedBase) != URI_SUCCESS)
        throw FormatError("This is no whole web address: " + std::string(base));
    int length = 0;
    uriToStringCharsRequiredA(&resolved, &length);
    // length leaves out the closing zero that uriToStringA writes, so there is room for one more,
    // dropped again below.
    std::string text(static_cast<std::size_t>(length) + 1, '\0');
    uriToStringA(text.data(), &resolved, length + 1, nullptr);
    text.pop_back();
    return text;
}

}  // namespace platform
