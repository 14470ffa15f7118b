/*
 * Splits an absolute address into scheme, host, port and request target with uriparser, and
 * refuses one that lacks a scheme or host or has a port outside 0 to 65535.
 */
#include "platform/uri.hpp"

#include <uriparser/Uri.h>

#include <memory>

#include "platform/errors.hpp"
#include "platform/text.hpp"

namespace platform {

Uri::Uri(std::string_view text) : _text(text) {
    const auto refuse = [&] { throw FormatError("This is no absolute address: " + _text); };
    UriUriA parts{};
    if (uriParseSingleUriExA(&parts, text.data(), text.data() + text.size(), nullptr) != URI_SUCCESS) refuse();
    const std::unique_ptr<UriUriA, decltype(&uriFreeUriMembersA)> freed(&parts, uriFreeUriMembersA);
    const auto copy = [](const UriTextRangeA& range) { return std::string(range.first, range.afterLast); };

    _scheme = copy(parts.scheme);
    // Bit 32 turns an ASCII capital into its small letter: 'H' is 72, 'h' is 104.
    for (char& c : _scheme) c |= c >= 'A' && c <= 'Z' ? 32 : 0;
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

}  // namespace platform
