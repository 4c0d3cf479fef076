#include "engine/web/Web.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/string.hpp>
#include <boost/beast/http.hpp>
#include <cstdlib>
#include <stdexcept>

namespace engine {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using Error = boost::system::error_code;

struct Web::Loop {
    int Connections = 0;
    asio::io_context Context{1};
    asio::executor_work_guard<asio::io_context::executor_type> Guard{Context.get_executor()};
};

namespace {

constexpr std::size_t LargestBody = 16 << 20;

struct Address {
    std::string Host, Port = "80", Target = "/";
};

Address ParseAddress(std::string_view uri) {
    constexpr std::string_view Scheme = "http://";
    if (uri.starts_with("https://")) throw std::invalid_argument("https is not supported, only http");
    if (!uri.starts_with(Scheme)) throw std::invalid_argument("the address does not begin with http://");
    uri.remove_prefix(Scheme.size());
    uri = uri.substr(0, uri.find('#'));

    Address address;
    std::size_t end = std::min(uri.find_first_of("/?"), uri.size());
    address.Host = uri.substr(0, end);
    if (uri.substr(end).starts_with('/')) address.Target.clear();
    address.Target += uri.substr(end);
    if (std::size_t colon = address.Host.rfind(':'); colon != std::string::npos) {
        address.Port = address.Host.substr(colon + 1);
        address.Host.resize(colon);
    }
    if (address.Host.empty()) throw std::invalid_argument("the address names no server");
    return address;
}

/// A line break in a header would begin another one, which its author never meant.
void CheckText(std::string_view text, char lowest) {
    for (char letter : text) {
        if ((letter >= 0 && letter < lowest) || letter == 127)
            throw std::invalid_argument("the request has a letter that belongs into no address or header");
    }
}

class Connection;

/// The asker's end of a request.
class Exchange : public WebExchange {
 public:
    ~Exchange() override;
    bool IsDone() const override { return Received.Result != WebRequestResult::InProgress; }
    const WebAnswer& Answer() const override { return Received; }

    WebAnswer Received;
    std::weak_ptr<Connection> Behind;
};

/// The network's end of it. Lives as long as the loop has something to tell it.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
    Connection(int& count, asio::io_context& context, WebRequest request, std::weak_ptr<Exchange> asker)
        : _count(count),
          _asker(std::move(asker)),
          _address(ParseAddress(request.Uri)),
          _resolver(context),
          _socket(context),
          _timer(context) {
        CheckText(request.Uri, '!');
        CheckText(request.Verb, '!');
        _request.method_string(request.Verb);
        _request.target(_address.Target);
        _request.keep_alive(false);
        _request.set(http::field::host,
                     _address.Port == "80" ? _address.Host : _address.Host + ":" + _address.Port);
        for (auto& [name, value] : request.Headers) {
            CheckText(name, '!');
            CheckText(value, ' ');
            _request.set(name, value);
        }
        _request.body() = std::move(request.Body);
        _request.prepare_payload();
        _parser.body_limit(LargestBody);
        _parser.skip(request.Verb == "HEAD");
        ++_count;
    }
    ~Connection() { --_count; }

    void Start(int timeOut) {
        auto self = shared_from_this();
        if (timeOut > 0) {
            _timer.expires_after(std::chrono::seconds(timeOut));
            _timer.async_wait([self](Error error) {
                if (!error) self->End(WebRequestResult::ConnectionError, "no answer in time");
            });
        }
        _resolver.async_resolve(_address.Host, _address.Port,
                                [self](Error error, const tcp::resolver::results_type& places) {
                                    if (self->GoesOn(error)) self->Connect(places);
                                });
    }

    void End(WebRequestResult result, std::string reason) {
        if (std::exchange(_over, true)) return;
        Error ignored;
        _timer.cancel();
        _resolver.cancel();
        _socket.close(ignored);
        auto asker = _asker.lock();
        if (!asker) return;
        WebAnswer& answer = asker->Received;
        if (result != WebRequestResult::ConnectionError && _parser.is_header_done()) {
            answer.Status = _parser.get().result_int();
            for (auto& field : _parser.get()) answer.Headers[field.name_string()] = field.value();
            answer.Body = std::move(_parser.get().body());
        }
        answer.Error = std::move(reason);
        answer.Result = result;
    }

 private:
    void Connect(const tcp::resolver::results_type& places) {
        asio::async_connect(_socket, places, [self = shared_from_this()](Error error, const tcp::endpoint&) {
            if (self->GoesOn(error)) self->Ask();
        });
    }

    void Ask() {
        // A server may answer, and hang up, before it has read everything: the answer is read in any case.
        http::async_write(_socket, _request, [self = shared_from_this()](Error, std::size_t) {
            if (self->GoesOn({})) self->Read();
        });
    }

    void Read() {
        http::async_read(_socket, _buffer, _parser, [self = shared_from_this()](Error error, std::size_t) {
            if (error) {
                self->End(self->_parser.got_some() ? WebRequestResult::DataProcessingError
                                                   : WebRequestResult::ConnectionError,
                          error.message());
            } else if (int status = self->_parser.get().result_int(); status >= 400) {
                self->End(WebRequestResult::ProtocolError, "status " + std::to_string(status));
            } else {
                self->End(WebRequestResult::Success, "");
            }
        });
    }

    /// False when the request has ended, with this error or before it.
    bool GoesOn(Error error) {
        if (error) End(WebRequestResult::ConnectionError, error.message());
        return !_over;
    }

    int& _count;
    std::weak_ptr<Exchange> _asker;
    Address _address;
    tcp::resolver _resolver;
    tcp::socket _socket;
    asio::steady_timer _timer;  // for all of it
    http::request<http::string_body> _request;
    http::response_parser<http::string_body> _parser;
    boost::beast::flat_buffer _buffer;
    bool _over = false;
};

Exchange::~Exchange() {
    if (auto connection = Behind.lock()) connection->End(WebRequestResult::InProgress, "");
}

}  // namespace

const std::string* WebAnswer::Header(std::string_view name) const {
    for (auto& [key, value] : Headers) {
        if (boost::beast::iequals({key.data(), key.size()}, {name.data(), name.size()})) return &value;
    }
    return nullptr;
}

Web::Web() : _loop(std::make_unique<Loop>()) {
    // The system looks names up in a thread that cannot be stopped, and the game's end waits for it.
    ::setenv("RES_OPTIONS", "timeout:1 attempts:1", 0);
}

Web::~Web() = default;

Shared<WebExchange> Web::Send(WebRequest request) {
    auto exchange = MakeShared<Exchange>();
    try {
        int timeOut = request.TimeOut;
        auto connection = std::make_shared<Connection>(_loop->Connections, _loop->Context, std::move(request),
                                                       exchange.Pointer());
        exchange->Behind = connection;
        connection->Start(timeOut);
    } catch (const std::exception& error) {
        exchange->Received.Result = WebRequestResult::ConnectionError;
        exchange->Received.Error = error.what();
    }
    return exchange;
}

bool Web::Busy() const { return _loop->Connections > 0; }

void Web::EveryFrame(double longestWait) {
    if (!Busy()) return;
    if (longestWait > 0) {
        auto latest =
            std::chrono::steady_clock::now() + std::chrono::microseconds(static_cast<int>(longestWait * 1e6));
        int before = _loop->Connections;
        while (_loop->Connections == before && _loop->Context.run_one_until(latest)) {
        }
    }
    _loop->Context.poll();
}

}  // namespace engine
