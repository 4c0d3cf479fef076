#include "engine/web/WebLine.h"

#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>

#include "engine/web/Web.h"
#include "engine/web/Wire.h"

namespace engine {

namespace asio = boost::asio;
namespace websocket = boost::beast::websocket;
using Error = boost::system::error_code;

namespace {

constexpr std::size_t LongestText = 1 << 20;
constexpr auto LongestOpening = std::chrono::seconds(30);
/// A phone that changes its network is not told that the line is gone: pings find out.
constexpr auto LongestSilence = std::chrono::seconds(60);

class LineConnection;

/// The holder's end of a line.
class Line : public WebLine {
 public:
    ~Line() override;
    bool IsDone() const override { return State != State::Opening; }
    bool IsOpen() const override { return State == State::Open; }
    const std::string& Error() const override { return Reason; }
    void Send(std::string text) override;
    std::optional<std::string> Receive() override {
        if (Arrived.empty()) return {};
        std::string text = std::move(Arrived.front());
        Arrived.pop_front();
        return text;
    }

    enum class State { Opening, Open, Closed } State = State::Opening;
    std::string Reason;
    std::deque<std::string> Arrived;
    std::weak_ptr<LineConnection> Behind;
};

/// The network's end of it. Lives as long as the loop has something to tell it.
class LineConnection : public std::enable_shared_from_this<LineConnection> {
 public:
    LineConnection(WebLoop& loop, const std::string& uri, std::weak_ptr<Line> holder)
        : _address(uri, "ws"),
          _connection(loop.Connections),
          _holder(std::move(holder)),
          _timer(loop.Context),
          _stream(loop) {
        _opening.emplace(loop.Awaited);
        _stream.read_message_max(LongestText);
        _stream.set_option(websocket::stream_base::timeout{
            .handshake_timeout = LongestOpening, .idle_timeout = LongestSilence, .keep_alive_pings = true});
    }

    void Open() {
        auto self = shared_from_this();
        _timer.expires_after(LongestOpening);
        _timer.async_wait([self](Error error) {
            if (!error) self->End("no answer in time");
        });
        _stream.next_layer().Open(_address, [self](Error error) {
            if (self->GoesOn(error)) self->ShakeHands();
        });
    }

    void Send(std::string text) {
        _outgoing.push_back(std::move(text));
        if (_outgoing.size() == 1) Write();
    }

    /// Nobody listens any more.
    void Leave() {
        if (_isOver || _opening) return End("");
        _stream.async_close(websocket::close_code::normal, [self = shared_from_this()](Error) {});
    }

 private:
    void ShakeHands() {
        _stream.async_handshake(_address.HostAndPort(), _address.Target,
                                [self = shared_from_this()](Error error) {
                                    if (!self->GoesOn(error)) return;
                                    self->_timer.cancel();
                                    self->_opening.reset();
                                    if (auto holder = self->_holder.lock()) holder->State = Line::State::Open;
                                    self->Read();
                                });
    }

    void Read() {
        _stream.async_read(_buffer, [self = shared_from_this()](Error error, std::size_t) {
            if (!self->GoesOn(error)) return;
            if (auto holder = self->_holder.lock())
                holder->Arrived.push_back(boost::beast::buffers_to_string(self->_buffer.data()));
            self->_buffer.clear();
            self->Read();
        });
    }

    void Write() {
        _stream.async_write(asio::buffer(_outgoing.front()),
                            [self = shared_from_this()](Error error, std::size_t) {
                                if (!self->GoesOn(error)) return;
                                self->_outgoing.pop_front();
                                if (!self->_outgoing.empty()) self->Write();
                            });
    }

    /// False when the line has ended, with this error or before it.
    bool GoesOn(Error error) {
        if (error) End(error.message());
        return !_isOver;
    }

    void End(std::string reason) {
        if (std::exchange(_isOver, true)) return;
        _timer.cancel();
        _opening.reset();
        _stream.next_layer().Close();
        if (auto holder = _holder.lock()) {
            holder->Reason = std::move(reason);
            holder->State = Line::State::Closed;
        }
    }

    WebAddress _address;
    WebLoop::Counted _connection;
    std::optional<WebLoop::Counted> _opening;
    std::weak_ptr<Line> _holder;
    asio::steady_timer _timer;  // for the opening
    websocket::stream<Wire> _stream;
    boost::beast::flat_buffer _buffer;
    std::deque<std::string> _outgoing;  // the first one is on its way
    bool _isOver = false;
};

Line::~Line() {
    if (auto connection = Behind.lock()) connection->Leave();
}

void Line::Send(std::string text) {
    if (auto connection = Behind.lock(); connection && IsOpen()) connection->Send(std::move(text));
}

}  // namespace

Shared<WebLine> Web::OpenLine(const std::string& uri) {
    auto line = MakeShared<Line>();
    try {
        auto connection = std::make_shared<LineConnection>(*_loop, uri, line.Pointer());
        line->Behind = connection;
        connection->Open();
    } catch (const std::exception& error) {
        line->Reason = error.what();
        line->State = Line::State::Closed;
    }
    return line;
}

}  // namespace engine
