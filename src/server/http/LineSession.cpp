#include "server/http/LineSession.h"

#include <boost/beast/core/buffers_to_string.hpp>

namespace server {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;

namespace {

constexpr std::size_t LongestText = 8 << 10, MostOutgoing = 1000;
constexpr int LongestIdling = 10;  // seconds
/// Proxies give up lines on which nobody has spoken for a minute.
constexpr auto LongestSilence = std::chrono::seconds(50);

}  // namespace

LineSession::LineSession(boost::beast::tcp_stream stream, const HttpServer::Handler& handler)
    : _stream(std::move(stream)), _cut(_stream.get_executor()), _handler(handler) {
    _stream.next_layer().expires_never();
    _stream.read_message_max(LongestText);
    _stream.set_option(
        websocket::stream_base::timeout{.handshake_timeout = std::chrono::seconds(LongestIdling),
                                        .idle_timeout = LongestSilence,
                                        .keep_alive_pings = true});
}

void LineSession::Start(const boost::beast::http::request<boost::beast::http::string_body>& request) {
    CutAfter(LongestIdling);
    _stream.async_accept(request, [self = shared_from_this()](Error error) {
        if (!error) self->Read();
    });
}

void LineSession::Read() {
    _stream.async_read(_buffer, [self = shared_from_this()](Error error, std::size_t) {
        if (error) return;
        const std::string text = boost::beast::buffers_to_string(self->_buffer.data());
        self->_buffer.clear();
        if (!self->_handler.Hear(self, text)) return self->Close();
        if (std::exchange(self->_isStranger, false)) self->CutAfter(self->_handler.LineLifetime);
        self->Read();
    });
}

void LineSession::Send(std::string text) {
    // A client that takes nothing answers no pings, either, but that shows later.
    if (_outgoing.size() >= MostOutgoing) return Cut();
    _outgoing.push_back(std::move(text));
    if (_outgoing.size() == 1) Write();
}

void LineSession::Write() {
    _stream.async_write(asio::buffer(_outgoing.front()),
                        [self = shared_from_this()](Error error, std::size_t) {
                            if (error) return;
                            self->_outgoing.pop_front();
                            if (!self->_outgoing.empty()) self->Write();
                        });
}

void LineSession::Close() {
    _stream.async_close(websocket::close_code::policy_error, [self = shared_from_this()](Error) {});
}

void LineSession::CutAfter(int seconds) {
    _cut.cancel();
    if (seconds == 0) return;
    _cut.expires_after(std::chrono::seconds(seconds));
    _cut.async_wait([line = weak_from_this()](Error error) {
        if (auto self = line.lock(); self && !error) self->Cut();
    });
}

}  // namespace server
