#pragma once

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ssl/context.hpp>
#include <optional>

namespace engine {

/// What all connections of a `Web` share.
struct WebLoop {
    /// One more of something, for as long as it exists.
    class Counted {
     public:
        explicit Counted(int& count) : _count(count) { ++_count; }
        ~Counted() { --_count; }
        Counted(const Counted&) = delete;

     private:
        int& _count;
    };

    int Connections = 0;
    int Awaited = 0;  // those of them that somebody waits for: requests, and lines until they are open
    boost::asio::io_context Context{1};
    boost::asio::executor_work_guard<boost::asio::io_context::executor_type> Guard{Context.get_executor()};

    /// For encrypted connections. It trusts the authorities that the system trusts.
    boost::asio::ssl::context& Encryption();

 private:
    std::optional<boost::asio::ssl::context> _encryption;
};

}  // namespace engine
