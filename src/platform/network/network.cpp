#include "platform/network/network.hpp"

#include <boost/asio/executor_work_guard.hpp>
#include <thread>

namespace platform {

namespace {

struct Network {
    // Never destroyed: that would wait for a name server that doesn't answer.
    boost::asio::io_context& Io = *new boost::asio::io_context(1);
    boost::asio::executor_work_guard<boost::asio::io_context::executor_type> Work = make_work_guard(Io);
    std::thread Thread{[this] { Io.run(); }};

    ~Network() {
        Io.stop();
        Thread.join();
    }
};

}  // namespace

boost::asio::io_context& NetworkThread() {
    static Network network;
    return network.Io;
}

}  // namespace platform
