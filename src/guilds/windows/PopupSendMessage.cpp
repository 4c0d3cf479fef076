#include "guilds/windows/PopupSendMessage.h"

#include "core/localization/Loca.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "guilds/windows/GuildLine.h"
#include "guilds/windows/PlayerCard.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(PopupSendMessage);

void PopupSendMessage::Fill() {
    const auto& guild = Data().GuildMetadata;
    const auto& player = Data().UserData;
    _title->SetText(guild ? Loca::Get(LocaTable::Guild, "title_message_to_guild")
                          : Loca::Get(LocaTable::Guild, "title_message_to_user"));
    _containerGuildInfo->SetActive(guild != nullptr);
    _containerUserInfo->SetActive(!guild && player);
    if (guild) {
        _containerGuildInfo->Show(*guild);
    } else if (player) {
        _containerUserInfo->Show(player);
    }
    _sendButton->OnClicked.Add(this, &PopupSendMessage::OnClickSend);
}

void PopupSendMessage::OnClickSend() {
    const std::string& message = _inputMessage->Value();
    if (IsBlank(message))
        return SayAbove(*_inputMessage, Loca::Get(LocaTable::Guild, "createguild_error_missingfields"));
    Data().OnMessageSendClicked(message);
    Close();
}

}  // namespace game
