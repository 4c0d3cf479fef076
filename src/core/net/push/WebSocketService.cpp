#include "core/net/push/WebSocketService.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(WebSocketService);

namespace {

/// Tells the server whose line it is.
struct SendUserJWTPacket {
    std::string UserJWT;
};
BOOST_DESCRIBE_STRUCT(SendUserJWTPacket, (), (UserJWT))

}  // namespace

void WebSocketService::AllRegistered() {
    _packetRegistry.RegisterPacket(1, PacketType::Of<SendUserJWTPacket>());
    for (auto& service : ServiceCore::Instance->Services()) {
        auto* provider = dynamic_cast<IWebSocketPacketProvider*>(service.Get());
        if (!provider) continue;
        for (auto& [id, type] : provider->GetPacketRegistry()) _packetRegistry.RegisterPacket(id, type);
    }
}

Routine WebSocketService::Load() {
    // The login is over by now.
    if (!GetService<NetworkService>().IsConnectedToServer()) {
        _failedToReconnect = true;
        OnWebSocketConnectionLost.Raise();
        co_return;
    }
    co_await Connect();
    if (!_line) co_await Reconnect();
}

std::string WebSocketService::Uri() const {
    constexpr std::string_view Http = "http";
    if (!_uri.empty()) return _uri;
    return "ws" + App::Settings().ServerUri.substr(Http.size()) + "/push";
}

Routine WebSocketService::Connect() {
    if (!KeepsSecrets(Uri())) {
        Log::Error("[WebSocketService] the address of another machine must begin with wss://");
        co_return;
    }
    auto line = App::Web().OpenLine(Uri());
    co_await line;
    if (!line->IsOpen()) {
        Log::Warning("[WebSocketService] no connection: ", line->Error());
        co_return;
    }
    line->Send(_packetRegistry.Serialize(SendUserJWTPacket{GetService<NetworkService>().GetUserJWT()}));
    _line = line;
    for (auto& text : std::exchange(_sendingPackets, {})) _line->Send(std::move(text));
}

Routine WebSocketService::Reconnect() {
    // Keeps all players from coming at once when the server has been away.
    co_await RealSeconds(App::Random().Between(10.0f, 30.0f));
    co_await ConnectAnew();
    if (!_line && !std::exchange(_failedToReconnect, true)) {
        Log::Warning("[WebSocketService] reconnection failed");
        OnWebSocketConnectionLost.Raise();
    }
}

/// Nobody is told that it was away, unless the phone has woken before its network.
Routine WebSocketService::ReconnectAfterSleep() {
    co_await ConnectAnew();
    if (_line) co_return;
    OnWebSocketConnectionLost.Raise();
    co_await Reconnect();
}

Routine WebSocketService::ConnectAnew() {
    // The old token may be over; the server's clock tells, not this device's.
    const std::string oldToken = GetService<NetworkService>().GetUserJWT();
    co_await GetService<NetworkService>().RenewToken();
    if (GetService<NetworkService>().GetUserJWT() != oldToken) co_await Connect();
    if (!_line) co_return;
    Log::Info("[WebSocketService] reconnection was successful!");
    _failedToReconnect = false;
    OnWebSocketReConnected.Raise();
}

void WebSocketService::EveryFrame() {
    if (std::exchange(_wakes, false)) _awakeSince = App::Clock().UtcNow();
    if (!_line || !IsInitialized()) return;
    auto line = _line;
    while (auto text = line->Receive()) Guarded(*this, [&] { Receive(*text); });
    if (line->IsOpen() || !_line) return;
    Log::Warning("[WebSocketService] we lost connection to WebSocket, try reconnect: ", line->Error());
    _line = nullptr;
    const bool brokeAsleep = App::Clock().UtcNow() - _awakeSince < TimeSpan::FromSeconds(5);
    _reconnecting = StartRoutine(brokeAsleep ? ReconnectAfterSleep() : Reconnect());
    if (!brokeAsleep) OnWebSocketConnectionLost.Raise();
}

/// The clock still shows when it fell asleep.
void WebSocketService::AppPaused(bool paused) { _wakes = !paused; }

/// A phone without network for a minute would else be without a line for days.
void WebSocketService::AppFocused(bool focused) {
    if (focused) TryAgain();
}

void WebSocketService::TryAgain() {
    if (!IsInitialized() || !_failedToReconnect || _reconnecting.Running()) return;
    if (GetService<NetworkService>().IsConnectedToServer()) _reconnecting = StartRoutine(Reconnect());
}

void WebSocketService::SendText(std::string text) {
    IsConnected() ? _line->Send(std::move(text)) : _sendingPackets.push_back(std::move(text));
}

/// The log never says what a packet holds.
void WebSocketService::Receive(const std::string& text) {
    auto packet = _packetRegistry.ParsePacket(text);
    if (!packet) {
        return Log::Warning("[WebSocketService] could not handle received packet from WebSocket, of ",
                            text.size(), " bytes");
    }
    Log::Info("[WebSocketService] received packet ", packet->Name);
    OnReceivePacket.Raise(packet->Packet);
}

Routine WebSocketService::DeInitialize() {
    _reconnecting.Stop();
    _line = nullptr;
    co_await InitializableService::DeInitialize();
}

}  // namespace game
