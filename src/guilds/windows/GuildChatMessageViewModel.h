#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class UserAvatarComponent;

struct ChatMessageLook {
    Sprite Bubble, Tail, Pin;
    BOOST_DESCRIBE_CLASS(ChatMessageLook, (), (Bubble, Tail, Pin), (), ())
};

/// A message in the chat; the prefabs are "OwnGuildMessage" and "OtherGuildMessage". Owner and moderators pin
/// it, and take the pin off again. All others see whether it is pinned.
class GuildChatMessageViewModel : public Component {
 public:
    const Shared<ChatMessage>& Record() const { return _chatMessage; }
    void SetRecord(const Shared<ChatMessage>& message);
    /// For what may change while it is there: the pin, what is known of the sender, and everybody's role.
    void Refresh();

    void Created() override;

 private:
    void ShowSender();
    void ShowRole();
    void OnClickPin();
    Routine Pin();

    Optional<UserAvatarComponent> _userAvatarComponent;
    Optional<Text> _textUserName;
    Optional<Image> _imageRole;  // a sign for owner and moderators, behind the name
    OrNone<Sprite> _spriteOwner, _spriteModerator;
    Ref<Text> _textMessage, _textSendDate;
    Ref<Image> _bubble, _tail, _imagePinned;
    Ref<Button> _buttonPin;
    ChatMessageLook _pinned, _unpinned;
    BOOST_DESCRIBE_CLASS(GuildChatMessageViewModel, (Component), (), (),
                         (_userAvatarComponent, _textUserName, _imageRole, _spriteOwner, _spriteModerator,
                          _textMessage, _textSendDate, _bubble, _tail, _imagePinned, _buttonPin, _pinned,
                          _unpinned))

    Shared<ChatMessage> _chatMessage;
    std::optional<UserData> _shownSender;
    RoutineHandle _pinning;
};

}  // namespace game
