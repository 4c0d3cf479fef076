#pragma once

#include <deque>

#include "core/net/push/PacketRegistry.h"
#include "core/services/InitializableService.h"
#include "engine/web/WebLine.h"

namespace game {

/// The open line on which the server tells by itself what other players do. It speaks in packets: plain
/// records, each with a number that both ends know. A service makes its packets known as an
/// `IWebSocketPacketProvider`, and anybody hears them:
///
///     GetService<WebSocketService>().OnReceivePacket.Add(
///         PacketRegistry::CreateHandler<ChatPacket>(this, &Chat::Show));
///
/// On the server a request sends them, with `desk.Lines.Send(player, 1000, packet)`. Who is away hears
/// nothing, so ask anew at `OnWebSocketReConnected`. `./play Chat` shows it.
///
/// A line that is lost is opened anew, once, after some seconds. When that fails there is none until the
/// player comes back to the game; a game that has started without the server never has one. The server hangs
/// up on a game that sleeps for a minute; once that wakes, the line is opened anew at once, and only when
/// that fails after some seconds.
class WebSocketService : public InitializableService {
 public:
    Signal<const std::any&> OnReceivePacket;
    Signal<> OnWebSocketReConnected;
    /// Raised when the line is lost, and again when it cannot be opened anew. Not for one that was lost
    /// asleep and is there again at once.
    Signal<> OnWebSocketConnectionLost;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The line is open, and the server knows whose it is.
    bool IsConnected() const { return _line && _line->IsOpen(); }
    bool FailedToReconnect() const { return _failedToReconnect; }
    /// For whoever needs the line now; nothing happens while it is open, or about to be.
    void TryAgain();

    /// What is sent while the line is down goes out when it is open again.
    template <class Packet>
    void Send(const Packet& packet) {
        SendText(_packetRegistry.Serialize(packet));
    }

    void AllRegistered() override;
    void EveryFrame() override;
    void AppPaused(bool paused) override;
    void AppFocused(bool focused) override;
    Routine DeInitialize() override;

 private:
    Routine Load() override;
    Routine Connect();
    Routine Reconnect();
    Routine ReconnectAfterSleep();
    Routine ConnectAnew();
    std::string Uri() const;
    void SendText(std::string text);
    void Receive(const std::string& text);

    std::string _uri;  // without one it lies beside the server's other addresses
    BOOST_DESCRIBE_CLASS(WebSocketService, (InitializableService), (), (), (_uri))

    PacketRegistry _packetRegistry;
    Shared<WebLine> _line;  // once it has shown the player's token
    std::deque<std::string> _sendingPackets;
    RoutineHandle _reconnecting;
    bool _failedToReconnect = false;
    DateTime _awakeSince;
    bool _wakes = false;
};

}  // namespace game
