// The thread on which sockets work. One serves all connections, so that what belongs to one needs no locks.
#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ssl/context.hpp>

namespace platform {

boost::asio::io_context& NetworkThread();

inline constexpr auto tlsOptions =
    boost::asio::ssl::context::default_workarounds | boost::asio::ssl::context::no_tlsv1 | boost::asio::ssl::context::no_tlsv1_1;

}  // namespace platform
