#pragma once

#include <optional>

#include "guilds/GuildRecords.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
class TextField;
}  // namespace engine

namespace game {

class GuildLine;
class PlayerCard;

/// Whom the player writes to: a guild or another player.
struct PopupSendMessageData {
    PopupType Type = PopupType::Default;
    Shared<game::GuildMetadata> GuildMetadata;
    std::optional<game::UserData> UserData;
    Callback<const std::string&> OnMessageSendClicked;
};

/// Takes a few words along with an application or an invitation, and hands them to whoever opened it. Guild
/// windows do so with `GuildWindow::Ask`.
class PopupSendMessage : public Popup<PopupSendMessageData> {
 public:
    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;
    void OnClickSend();

    Ref<Text> _title;
    Ref<GuildLine> _containerGuildInfo;
    Ref<PlayerCard> _containerUserInfo;
    Ref<TextField> _inputMessage;
    Ref<Button> _sendButton;
    BOOST_DESCRIBE_CLASS(PopupSendMessage, (BasePopup), (), (),
                         (_title, _containerGuildInfo, _containerUserInfo, _inputMessage, _sendButton))
};

}  // namespace game
