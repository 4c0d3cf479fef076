#pragma once

#include <string>

#include "core/net/push/PacketRegistry.h"
#include "core/services/Service.h"

namespace engine {
class Button;
class Text;
class TextField;
}  // namespace engine

namespace game {

/// What a player writes to all others on the server, which passes it on when it is told to.
struct ChatPacket {
    std::string From, Text;
};

/// Makes the packet known.
class ChatService : public Service, public virtual IWebSocketPacketProvider {
 public:
    Map<std::int32_t, PacketType> GetPacketRegistry() const override;

 private:
    BOOST_DESCRIBE_CLASS(ChatService, (Service), (), (), ())
};

/// Shows in a test scene how the line works that stays open: what is written here can be read at once in the
/// windows of all others.
class Chat : public Component {
 public:
    void Created() override;
    void EveryFrame() override;

 private:
    void Say();
    void Show(const ChatPacket& packet);

    Ref<Text> _talk, _state;
    Ref<TextField> _field;
    Ref<Button> _say;
    BOOST_DESCRIBE_CLASS(Chat, (Component), (), (), (_talk, _state, _field, _say))
};

}  // namespace game
