#include "trials/Chat.h"

#include <algorithm>

#include "core/net/NetworkService.h"
#include "core/net/push/WebSocketService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"

namespace game {

BOOST_DESCRIBE_STRUCT(ChatPacket, (), (From, Text))
REGISTER(ChatService);
REGISTER(Chat);

Map<std::int32_t, PacketType> ChatService::GetPacketRegistry() const {
    return {{1000, PacketType::Of<ChatPacket>()}};
}

void Chat::Created() {
    _field->OnEntered.Add(this, &Chat::Say);
    _say->OnClicked.Add(this, [this] {
        Say();
        engine::App::Interface().TypeInto(_field);
    });
    GetService<WebSocketService>().OnReceivePacket.Add(
        PacketRegistry::CreateHandler<ChatPacket>(this, &Chat::Show));
}

void Chat::EveryFrame() {
    auto& line = GetService<WebSocketService>();
    _state->SetText(line.IsConnected()         ? "The line is open."
                    : line.FailedToReconnect() ? "There is no line."
                                               : "The line is down for some seconds.");
}

void Chat::Say() {
    if (_field->Value().empty()) return;
    const ChatPacket packet{"Player " + std::to_string(GetService<NetworkService>().UserId()),
                            _field->Value()};
    GetService<WebSocketService>().Send(packet);
    Show(packet);
    _field->SetValue("");
}

void Chat::Show(const ChatPacket& packet) {
    constexpr std::ptrdiff_t MostLines = 14;
    std::string talk = _talk->Content() + packet.From + ": " + packet.Text + "\n";
    if (std::count(talk.begin(), talk.end(), '\n') > MostLines) talk.erase(0, talk.find('\n') + 1);
    _talk->SetText(talk);
}

}  // namespace game
