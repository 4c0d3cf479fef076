#include "guilds/windows/GuildChatMessageViewModel.h"

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/ChatBubble.h"
#include "players/avatars/UserAvatarComponent.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(ChatMessageLook);
REGISTER(GuildChatMessageViewModel);

namespace {

bool LookAlike(const std::optional<UserData>& one, const std::optional<UserData>& other) {
    if (!one || !other) return one.has_value() == other.has_value();
    return one->UserName == other->UserName && one->Additionaldata == other->Additionaldata;
}

}  // namespace

void GuildChatMessageViewModel::Created() {
    _buttonPin->OnClicked.Add(this, &GuildChatMessageViewModel::OnClickPin);
}

void GuildChatMessageViewModel::SetRecord(const Shared<ChatMessage>& message) {
    _chatMessage = message;
    _textMessage->SetText(message->Text);
    _textSendDate->SetText(TimeText(OnDeviceClock(message->SendDateTime)));
    ShowSender();
    Refresh();
}

void GuildChatMessageViewModel::ShowSender() {
    const auto& sender = _chatMessage->UserMetaData;
    _shownSender = sender;
    if (_userAvatarComponent) _userAvatarComponent->SetUserData(sender);
    if (_textUserName) _textUserName->SetText(sender ? sender->UserName : "");
    Need<ChatBubble>().Fit();
}

void GuildChatMessageViewModel::Refresh() {
    auto& guilds = GetService<GuildService>();
    const ChatMessageLook& look = _chatMessage->Pinned ? _pinned : _unpinned;
    _bubble->SetSprite(look.Bubble);
    _tail->SetSprite(look.Tail);
    _imagePinned->SetSprite(look.Pin);
    const bool mayPin = guilds.MayDecide(MemberRole::MODERATOR);
    _buttonPin->SetActive(mayPin || _chatMessage->Pinned);
    _buttonPin->SetEnabled(mayPin);
    if (!LookAlike(_shownSender, _chatMessage->UserMetaData)) ShowSender();
    if (_imageRole) ShowRole();
}

void GuildChatMessageViewModel::ShowRole() {
    MemberRole role = MemberRole::MEMBER;
    if (const auto& guild = GetService<GuildService>().OwnGuildMetadata()) {
        for (auto& member : guild->Members)
            if (member->UserId == _chatMessage->SenderId) role = member->Role;
    }
    _imageRole->SetActive(role != MemberRole::MEMBER);
    _imageRole->SetSprite(role == MemberRole::OWNER ? _spriteOwner : _spriteModerator);
}

void GuildChatMessageViewModel::OnClickPin() {
    if (_chatMessage->Pinned)
        return GetService<GuildService>().UnPinGuildChatMessage(_chatMessage->MessageId);
    if (!_pinning.Running()) _pinning = StartRoutine(Pin());
}

Routine GuildChatMessageViewModel::Pin() {
    constexpr int TooMany = 409;
    auto pin = GetService<GuildService>().PinGuildChatMessage(_chatMessage->MessageId);
    if (!pin) co_return;
    co_await pin;
    if (pin->Succeeded()) co_return;
    SayAbove(*_buttonPin,
             Loca::Get(LocaTable::Guild, pin->StatusCode() == TooMany ? "pin_limit_reached" : "pin_error"));
}

}  // namespace game
