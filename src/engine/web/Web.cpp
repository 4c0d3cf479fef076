#include "engine/web/Web.h"

#include <boost/asio/ip/address.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/string.hpp>
#include <boost/beast/http.hpp>
#include <cstdlib>
#include <stdexcept>

#include "engine/web/Wire.h"

namespace engine {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Error = boost::system::error_code;

namespace {

constexpr std::size_t LargestBody = 16 << 20;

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
    Connection(WebLoop& loop, WebRequest request, std::weak_ptr<Exchange> asker)
        : _address(request.Uri, "http"),
          _connection(loop.Connections),
          _awaited(loop.Awaited),
          _asker(std::move(asker)),
          _wire(loop),
          _timer(loop.Context) {
        CheckWebText(request.Verb, '!');
        _request.method_string(request.Verb);
        _request.target(_address.Target);
        _request.keep_alive(false);
        _request.set(http::field::host, _address.HostAndPort());
        for (auto& [name, value] : request.Headers) {
            CheckWebText(name, '!');
            CheckWebText(value, ' ');
            _request.set(name, value);
        }
        _request.body() = std::move(request.Body);
        _request.prepare_payload();
        _parser.body_limit(LargestBody);
        _parser.skip(request.Verb == "HEAD");
    }

    void Start(int timeOut) {
        auto self = shared_from_this();
        if (timeOut > 0) {
            _timer.expires_after(std::chrono::seconds(timeOut));
            _timer.async_wait([self](Error error) {
                if (!error) self->End(WebRequestResult::ConnectionError, "no answer in time");
            });
        }
        _wire.Open(_address, [self](Error error) {
            if (self->GoesOn(error)) self->Ask();
        });
    }

    void End(WebRequestResult result, std::string reason) {
        if (std::exchange(_over, true)) return;
        _timer.cancel();
        _wire.Close();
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
    void Ask() {
        // A server may answer, and hang up, before it has read everything: the answer is read in any case.
        http::async_write(_wire, _request, [self = shared_from_this()](Error, std::size_t) {
            if (self->GoesOn({})) self->Read();
        });
    }

    void Read() {
        http::async_read(_wire, _buffer, _parser, [self = shared_from_this()](Error error, std::size_t) {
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

    WebAddress _address;
    WebLoop::Counted _connection, _awaited;
    std::weak_ptr<Exchange> _asker;
    Wire _wire;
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

const std::string* WebHeaders::Find(std::string_view name) const {
    for (auto& [key, value] : *this) {
        if (boost::beast::iequals({key.data(), key.size()}, {name.data(), name.size()})) return &value;
    }
    return nullptr;
}

Web::Web() : _loop(std::make_unique<WebLoop>()) {
    // The system looks names up in a thread that cannot be stopped, and the game's end waits for it.
    ::setenv("RES_OPTIONS", "timeout:1 attempts:1", 0);
}

Web::~Web() = default;

Shared<WebExchange> Web::Send(WebRequest request) {
    auto exchange = MakeShared<Exchange>();
    try {
        int timeOut = request.TimeOut;
        auto connection = std::make_shared<Connection>(*_loop, std::move(request), exchange.Pointer());
        exchange->Behind = connection;
        connection->Start(timeOut);
    } catch (const std::exception& error) {
        exchange->Received.Result = WebRequestResult::ConnectionError;
        exchange->Received.Error = error.what();
    }
    return exchange;
}

bool Web::Busy() const { return _loop->Awaited > 0; }

void Web::EveryFrame(double longestWait) {
    if (_loop->Connections == 0) return;
    if (longestWait > 0 && Busy()) {
        auto latest =
            std::chrono::steady_clock::now() + std::chrono::microseconds(static_cast<int>(longestWait * 1e6));
        int before = _loop->Awaited;
        while (_loop->Awaited == before && _loop->Context.run_one_until(latest)) {
        }
    }
    _loop->Context.poll();
}

bool KeepsSecrets(std::string_view uri) {
    if (uri.starts_with("https://") || uri.starts_with("wss://")) return true;
    try {
        const std::string host = WebAddress(uri, uri.substr(0, uri.find(':'))).Host;
        Error isName;
        return host == "localhost" || asio::ip::make_address(host, isName).is_loopback();
    } catch (const std::invalid_argument&) {
        return false;
    }
}

}  // namespace engine
