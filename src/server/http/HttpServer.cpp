#include "server/http/HttpServer.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/signal_set.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket/rfc6455.hpp>
#include <csignal>

#include "server/http/LineSession.h"

namespace server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
using asio::ip::tcp;
using Error = boost::system::error_code;

namespace {

constexpr std::size_t LargestBody = 4 << 20, LargestOfStrangers = 64 << 10;
constexpr auto LongestTalk = std::chrono::seconds(30);

/// One request and its answer. Lives as long as the loop has something to tell it.
class Session : public Caller, public std::enable_shared_from_this<Session> {
 public:
    Session(tcp::socket socket, const HttpServer::Handler& handler, Room& room)
        : _stream(std::move(socket)), _handler(handler), _room(room) {}

    void Start() {
        _stream.expires_after(LongestTalk);
        _parser.body_limit(LargestBody);
        http::async_read_header(_stream, _buffer, _parser,
                                [self = shared_from_this()](Error error, std::size_t) {
                                    if (error) return self->Refuse(error);
                                    if (self->AsksForLine()) return self->BecomeLine();
                                    const bool mayBeLong = self->_handler.MayBeLong(self->Received());
                                    if (!mayBeLong) {
                                        const auto length = self->_parser.content_length();
                                        if (length && *length > LargestOfStrangers) {
                                            return self->Write({401, "Only saves of players may be so long"});
                                        }
                                        self->_parser.body_limit(LargestOfStrangers);
                                    }
                                    self->ReadBody();
                                });
    }

    void Cut() override { _stream.close(); }

 private:
    bool AsksForLine() const {
        return beast::websocket::is_upgrade(_parser.get()) && _parser.get().target() == "/push";
    }

    /// The line goes on without this session.
    void BecomeLine() {
        auto line = std::make_shared<LineSession>(std::move(_stream), _handler);
        line->Start(_parser.get());
        _room.Enter(line);
    }

    void ReadBody() {
        http::async_read(_stream, _buffer, _parser, [self = shared_from_this()](Error error, std::size_t) {
            if (error) return self->Refuse(error);
            HttpRequest request = self->Received();
            request.Body = std::move(self->_parser.get().body());
            self->Write(self->_handler.Answer(request));
        });
    }

    HttpRequest Received() const {
        auto& message = _parser.get();
        return {.Verb = message.method_string(),
                .Target = message.target(),
                .Authorization = message[http::field::authorization]};
    }

    void Refuse(Error error) {
        static const auto& Malformed = make_error_code(http::error::bad_version).category();
        if (error == http::error::body_limit) {
            Write({413, "The request is too long"});
        } else if (error.category() == Malformed && error != http::error::end_of_stream &&
                   error != http::error::partial_message) {
            Write({400, "The request cannot be read: " + error.message()});
        }
    }

    void Write(Answer answer) {
        _response.result(answer.Status);
        _response.keep_alive(false);
        const bool mayHaveBody = answer.Status != 204 && answer.Status != 304;
        if (mayHaveBody) {
            _response.set(http::field::content_type, answer.ContentType);
            _response.body() = std::move(answer.Body);
        }
        _response.prepare_payload();
        if (_response.body().size() > LargestOfStrangers) _room.AnswerAtLength(shared_from_this());
        http::async_write(_stream, _response, [self = shared_from_this()](Error error, std::size_t) {
            if (error) return;
            self->_response = {};
            self->_stream.socket().shutdown(tcp::socket::shutdown_send, error);
            self->_buffer.clear();
            self->AwaitEnd();
        });
    }

    /// A client that is still writing would lose the answer if the line broke now.
    void AwaitEnd() {
        _stream.async_read_some(_buffer.prepare(1 << 16),
                                [self = shared_from_this()](Error error, std::size_t) {
                                    if (!error) self->AwaitEnd();
                                });
    }

    beast::tcp_stream _stream;
    const HttpServer::Handler& _handler;
    Room& _room;
    beast::flat_buffer _buffer;
    http::request_parser<http::string_body> _parser;
    http::response<http::string_body> _response;
};

}  // namespace

struct HttpServer::Loop {
    void Accept() {
        Acceptor.async_accept([this](Error error, tcp::socket socket) {
            if (!error) {
                socket.set_option(tcp::no_delay(true), error);  // or news on lines wait for each other
                auto session = std::make_shared<Session>(std::move(socket), Answers, Room);
                session->Start();
                Room.Enter(session);
                return Accept();
            }
            // Mostly there are too many connections, and some of them will end.
            Rest.expires_after(std::chrono::milliseconds(100));
            Rest.async_wait([this](Error) { Accept(); });
        });
    }

    Handler Answers;
    server::Room Room;
    asio::io_context Context{1};
    tcp::acceptor Acceptor{Context, {asio::ip::address_v4::loopback(), 0}};
    asio::steady_timer Rest{Context};
    asio::signal_set Ends{Context, SIGTERM};
};

HttpServer::HttpServer(Handler handler) : _loop(new Loop{std::move(handler)}) {}

HttpServer::~HttpServer() = default;

std::string HttpServer::Uri() const {
    return "http://127.0.0.1:" + std::to_string(_loop->Acceptor.local_endpoint().port());
}

void HttpServer::Run() {
    _loop->Ends.async_wait([this](Error, int) { _loop->Context.stop(); });
    _loop->Accept();
    _loop->Context.run();
}

}  // namespace server
