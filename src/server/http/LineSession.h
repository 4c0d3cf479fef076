#pragma once

#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>

#include "server/http/HttpServer.h"
#include "server/http/Room.h"

namespace server {

/// A web socket. Lives as long as the loop has something to tell it.
class LineSession : public Line, public Caller, public std::enable_shared_from_this<LineSession> {
 public:
    using Error = boost::system::error_code;

    LineSession(boost::beast::tcp_stream stream, const HttpServer::Handler& handler);

    /// Answers the request that asked for a line.
    void Start(const boost::beast::http::request<boost::beast::http::string_body>& request);
    void Send(std::string text) override;
    void Cut() override { _stream.next_layer().close(); }
    bool IsStranger() const override { return _isStranger; }

 private:
    void Read();
    void Write();
    void Close();
    /// Cuts the line after that time.
    void CutAfter(int seconds);

    boost::beast::websocket::stream<boost::beast::tcp_stream> _stream;
    boost::asio::steady_timer _cut;
    const HttpServer::Handler& _handler;
    boost::beast::flat_buffer _buffer;
    std::deque<std::string> _outgoing;  // the first one is on its way
    bool _isStranger = true;
};

}  // namespace server
