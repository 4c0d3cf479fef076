#include <algorithm>
#include <limits>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// What the player does in the guild's chat. Their own messages, too, and what is pinned, come by the open
// line.
namespace game {

void GuildService::SendGuildChatMessage(const std::string& message) {
    if (!UserInGuild()) return;
    _chatDraft.clear();
    _returnedMessage = {};
    // Where the chat isn't known, nobody can tell a new message from an old one with the same words.
    std::int32_t last = std::numeric_limits<std::int32_t>::max();
    if (GuildChat()) {
        last = 0;
        for (auto& known : *GuildChat()) last = std::max(last, known->MessageId);
    }
    auto send = MakeShared<SendMessageRequest>(message);
    send->OnError.Add(this, [this, unsent = UnsentMessage{message, last}, guild = _known.GuildId()] {
        if (_known.GuildId() != guild || WasSaid(unsent)) return;
        _unsentMessages.push_back(unsent);
        OnGuildMessageNotSent.Raise(unsent.Text);
    });
    Do(send);
}

bool GuildService::WasSaid(const UnsentMessage& message) const {
    const std::int32_t own = GetService<NetworkService>().UserId();
    return GuildChat() && std::ranges::any_of(*GuildChat(), [&](auto& known) {
               return known->MessageId > message.After && known->SenderId == own &&
                      known->Text == message.Text;
           });
}

/// What turns out to have been said need not be said again.
void GuildService::TellOfChat() {
    std::erase_if(_unsentMessages, [this](auto& message) { return WasSaid(message); });
    if (WasSaid(_returnedMessage)) {
        if (_chatDraft == _returnedMessage.Text) _chatDraft.clear();
        _returnedMessage = {};
    }
    OnGuildMessagesUpdated.Raise(GuildChat());
}

const std::string& GuildService::ChatDraft() {
    if (_chatDraft.empty() && !_unsentMessages.empty()) {
        _returnedMessage = std::move(_unsentMessages.front());
        _unsentMessages.erase(_unsentMessages.begin());
        _chatDraft = _returnedMessage.Text;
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
