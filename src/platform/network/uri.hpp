// Web addresses: taken apart, and put together.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

class Uri {
public:
    Uri() = default;
    // A text that is no absolute address with a host is a FormatError.
    explicit Uri(std::string_view text);

    const std::string& ToString() const { return _text; }
    const std::string& Scheme() const { return _scheme; }  // in lower case
    const std::string& Host() const { return _host; }      // an IPv6 address without its brackets
    std::int32_t Port() const { return _port; }            // -1 when the address names none
    const std::string& Target() const { return _target; }  // path and query, "/" at least

private:
    std::string _text;
    std::string _scheme;
    std::string _host;
    std::int32_t _port = -1;
    std::string _target;
};

// As a value stands in a web form: "a+b%2Bc" for "a b+c".
std::string EscapeForm(std::string_view text);

// The reference as a browser follows it from a page at the base: "b.txt" from "http://host/a/" is "http://host/a/b.txt", from
// "http://host/a" it is "http://host/b.txt", and a whole address stands for itself. What can't be read is a FormatError.
std::string ResolveUri(std::string_view base, std::string_view reference);

}  // namespace platform
