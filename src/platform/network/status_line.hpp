// The first line of a server's answer.
#pragma once

#include <boost/asio/read_until.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffer_ref.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <cstring>
#include <string_view>

namespace platform {

// Waits for it and makes it fit for the parser, which wants a blank after the code: some servers end the line there.
boost::asio::awaitable<void> ReadStatusLine(auto& stream, boost::beast::flat_buffer& buffer) {
    constexpr std::size_t place = std::string_view("HTTP/1.1 200").size();
    const std::size_t length =
        co_await boost::asio::async_read_until(stream, boost::beast::ref(buffer), "\r\n", boost::asio::use_awaitable);
    if (length != place + 2) co_return;
    buffer.prepare(1);
    buffer.commit(1);
    char* const blank = static_cast<char*>(buffer.data().data()) + place;
    std::memmove(blank + 1, blank, buffer.size() - place - 1);
    *blank = ' ';
}

}  // namespace platform
