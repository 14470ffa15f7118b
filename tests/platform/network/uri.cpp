/*
 * Takes addresses apart with the Uri constructor and compares the parts with a table, then feeds
 * the constructor malformed texts and expects a FormatError for each.
 */
#include "platform/network/uri.hpp"

#include <gtest/gtest.h>

#include "platform/basics/errors.hpp"

using platform::Uri;

TEST(Uri, TakesAddressesApart) {
    struct Case {
        const char* Text;
        const char* Scheme;
        const char* Host;
        int Port;
        const char* Target;
    };
    // The text is kept as written, but the scheme turns to lower case. A missing port reads as -1,
    // an empty path as "/", and IPv6 brackets and the fragment are dropped.
    for (const Case& c :
         {Case{"tcp://10.0.0.5:7001", "tcp", "10.0.0.5", 7001, "/"},
          Case{"WSS://debug.example.org", "wss", "debug.example.org", -1, "/"},
          Case{"ws://[::1]:80?a=b#part", "ws", "::1", 80, "/?a=b"}, Case{"http://a_b/c/d?e#f", "http", "a_b", -1, "/c/d?e"}}) {
        const Uri uri(c.Text);
        EXPECT_EQ(uri.ToString(), c.Text);
        EXPECT_EQ(uri.Scheme(), c.Scheme) << c.Text;
        EXPECT_EQ(uri.Host(), c.Host) << c.Text;
        EXPECT_EQ(uri.Port(), c.Port) << c.Text;
        EXPECT_EQ(uri.Target(), c.Target) << c.Text;
    }
    for (const char* text : {"", "host", "/path", "tcp://", "tcp://a b", "tcp://a:65536", "tcp://a:x", "mailto:a@b"})
        EXPECT_THROW(Uri{text}, platform::FormatError) << text;
}
