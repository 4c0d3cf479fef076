#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// What the player does in the guild's chat. Their own messages, too, and what is pinned, come by the open
// line.
namespace game {

void GuildService::SendGuildChatMessage(const std::string& message) {
    if (!UserInGuild()) return;
    _chatDraft.clear();
    auto send = MakeShared<SendMessageRequest>(message);
    send->OnError.Add(this, [this, message, guild = _known.GuildId()] {
        if (_known.GuildId() != guild) return;
        _unsentMessages.push_back(message);
        OnGuildMessageNotSent.Raise(message);
    });
    Do(send);
}

const std::string& GuildService::ChatDraft() {
    if (_chatDraft.empty() && !_unsentMessages.empty()) {
        _chatDraft = std::move(_unsentMessages.front());
        _unsentMessages.erase(_unsentMessages.begin());
    }
    return _chatDraft;
}

Shared<NetworkRequest> GuildService::PinGuildChatMessage(std::int32_t messageId) {
    if (!MayDecide(MemberRole::MODERATOR)) return nullptr;
    auto pin = MakeShared<PinChatMessageRequest>(messageId);
    pin->OnError.Add(this, [this] { OnGuildMessagesPinLimitReached.Raise(); });
    return Do(pin);
}

void GuildService::UnPinGuildChatMessage(std::int32_t messageId) {
    if (MayDecide(MemberRole::MODERATOR)) Do(MakeShared<UnpinChatMessageRequest>(messageId));
}

}  // namespace game
