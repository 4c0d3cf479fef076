#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/beast/core/bind_handler.hpp>
#include <boost/beast/core/role.hpp>
#include <functional>
#include <optional>

#include "engine/web/WebAddress.h"
#include "engine/web/WebLoop.h"

namespace engine {

/// A connection to a server, encrypted where the address says so. Boost reads and writes on it as on a socket
/// of its own, hence the names of some members.
class Wire {
 public:
    using Socket = boost::asio::ip::tcp::socket;
    using Error = boost::system::error_code;

    explicit Wire(WebLoop& loop) : _loop(loop), _resolver(loop.Context), _socket(loop.Context) {}

    /// An encrypted one opens only to a server that proves to be the one of that name. The callback must keep
    /// the wire alive.
    void Open(const WebAddress& address, std::function<void(Error)> opened);
    void Close();

    using executor_type = Socket::executor_type;
    using next_layer_type = Socket;
    executor_type get_executor() { return _socket.get_executor(); }
    Socket& next_layer() { return _socket; }
    const Socket& next_layer() const { return _socket; }

    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        if (_encrypted) return _encrypted->async_read_some(buffers, std::forward<Handler>(handler));
        _socket.async_read_some(buffers, std::forward<Handler>(handler));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        if (_encrypted) return _encrypted->async_write_some(buffers, std::forward<Handler>(handler));
        _socket.async_write_some(buffers, std::forward<Handler>(handler));
    }

 private:
    void Connect(const boost::asio::ip::tcp::resolver::results_type& places,
                 std::function<void(Error)> opened);

    WebLoop& _loop;
    boost::asio::ip::tcp::resolver _resolver;
    Socket _socket;
    std::optional<boost::asio::ssl::stream<Socket&>> _encrypted;
    bool _isClosed = false;
};

/// How a web socket ends after both sides have said goodbye.
template <class Handler>
void async_teardown(boost::beast::role_type, Wire& wire, Handler&& handler) {
    wire.Close();
    boost::asio::post(wire.get_executor(),
                      boost::beast::bind_front_handler(std::forward<Handler>(handler), Wire::Error()));
}

}  // namespace engine
