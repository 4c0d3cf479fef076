#include <algorithm>

#include "guilds/GuildPackets.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// The guild's chat, in the order in which messages come. Also one's own, and what is pinned, come by the open
// line.
namespace game {

void GuildService::SendGuildChatMessage(const std::string& message) {
    if (!UserInGuild()) return;
    _chatDraft.clear();
    auto send = MakeShared<SendMessageRequest>(message);
    send->OnError.Add(this, [this, message] {
        if (_chatDraft.empty()) _chatDraft = message;
        OnGuildMessageNotSent.Raise(message);
    });
    Do(send);
}

void GuildService::PinGuildChatMessage(std::int32_t messageId) {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    auto pin = MakeShared<PinChatMessageRequest>(messageId);
    pin->OnError.Add(this, [this] { OnGuildMessagesPinLimitReached.Raise(); });
    Do(pin);
}

void GuildService::UnPinGuildChatMessage(std::int32_t messageId) {
    if (MayDecide(MemberRole::MODERATOR)) Do(MakeShared<UnpinChatMessageRequest>(messageId));
}

void GuildService::OnGuildGotNewMessagePacket(const GuildGotNewMessagePacket& packet) {
    if (!UserInGuild() || !_guildChat || FindMessage(packet.MessageId)) return;
    _guildChat->push_back(MakeShared<ChatMessage>(packet.MessageId, packet.SenderId, packet.ChannelId,
                                                  packet.Pinned, TimeOfNews(), packet.Text,
                                                  ProfileOf(packet.SenderId)));
    ForgetOldMessages();
    TellOfChat();
}

/// As the server does: the last ones stay, and what is pinned. Else a busy evening would slow the game down.
void GuildService::ForgetOldMessages() {
    constexpr std::ptrdiff_t Kept = 200;
    if (std::ssize(*_guildChat) <= Kept) return;
    const auto recent = _guildChat->end() - Kept;
    _guildChat->erase(
        std::remove_if(_guildChat->begin(), recent, [](auto& message) { return !message->Pinned; }), recent);
}

void GuildService::OnGuildChatPinMessagePacket(const GuildChatPinMessagePacket& packet) {
    SetPinned(packet.MessageId, packet.ChannelId, true);
}

void GuildService::OnGuildChatUnPinMessagePacket(const GuildChatUnPinMessagePacket& packet) {
    SetPinned(packet.MessageId, packet.ChannelId, false);
}

void GuildService::SetPinned(std::int32_t messageId, std::int32_t channelId, bool pinned) {
    const auto message = FindMessage(messageId);
    if (!message || message->ChannelId != channelId) return;
    message->Pinned = pinned;
    TellOfChat();
}

Shared<ChatMessage> GuildService::FindMessage(std::int32_t id) const {
    if (!_guildChat) return nullptr;
    auto message = std::ranges::find(*_guildChat, id, [](auto& message) { return message->MessageId; });
    return message == _guildChat->end() ? nullptr : *message;
}

}  // namespace game
