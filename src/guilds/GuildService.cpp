#include "guilds/GuildService.h"

#include <algorithm>

#include "core/net/push/WebSocketService.h"
#include "engine/describe/Register.h"
#include "guilds/GuildPackets.h"
#include "guilds/GuildRequests.h"

namespace game {

REGISTER(GuildService);

const DateTime GuildService::UnknownEnd(9999, 12, 31);

Map<std::int32_t, PacketType> GuildService::GetPacketRegistry() const { return GuildPacketRegistry(); }

void GuildService::AllRegistered() {
    auto& line = GetService<WebSocketService>();
    line.OnWebSocketConnectionLost.Add(this, [this] { SetAvailable(false); });
    line.OnWebSocketReConnected.Add(this, [this] {
        GetCurrentUsersGuild();  // nobody has told what happened meanwhile
        SetAvailable(true);
    });

    Hear(&GuildService::OnGuildGotNewMemberPacket);
    Hear(&GuildService::OnGuildGotNewMemberFromRecruitmentPacket);
    Hear(&GuildService::OnGuildInviteDeniedPacket);
    Hear(&GuildService::OnGuildGotApplicationPacket);
    Hear(&GuildService::OnGuildMetadataUpdatePacket);
    Hear(&GuildService::OnGuildMemberKickedPacket);
    Hear(&GuildService::OnGuildMemberLeftPacket);
    Hear(&GuildService::OnGuildDeniedApplicationPacket);
    Hear(&GuildService::OnGuildMemberRoleChangedPacket);
    Hear(&GuildService::OnGuildGotInvitePacket);
    Hear(&GuildService::OnGuildGotNewMessagePacket);
    Hear(&GuildService::OnGuildChatPinMessagePacket);
    Hear(&GuildService::OnGuildChatUnPinMessagePacket);
    Hear(&GuildService::OnGuildUserRevokeApplicationPacket);
}

template <class Packet>
void GuildService::Hear(void (GuildService::*handler)(const Packet&)) {
    auto hear = [this, handler](const Packet& packet) {
        if (!IsUnlocked()) return;
        ++(Packet::Number < GuildGotNewMessagePacket::Number ? _guildPackets : _chatPackets);
        (this->*handler)(packet);
    };
    GetService<WebSocketService>().OnReceivePacket.Add(
        PacketRegistry::CreateHandler<Packet>(this, std::move(hear)));
}

Routine GuildService::Load() {
    if (IsUnlocked()) co_await LoadGuild();
}

void GuildService::Unlock() {
    OnGuildUnlocked.Raise();
    GetCurrentUsersGuild();
}

void GuildService::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    OnGuildAvailabilityChanged.Raise(isAvailable);
}

void GuildService::GetCurrentUsersGuild() { StartRoutine(LoadGuild()); }

Routine GuildService::LoadGuild() {
    _isOutdated = false;
    Shared<GetLoggedUserGuildMetadataRequest> load;
    for (int before = -1; before != _guildPackets;) {  // what came meanwhile may be missing in the answer
        before = _guildPackets;
        load = Ask<GetLoggedUserGuildMetadataRequest>();
        co_await load;
    }
    if (load->Succeeded()) {
        SetOwnGuild(load->Result());
        _hoppingCooldownEnd = load->HoppingCooldownEnd();
    } else {
        _isOutdated = true;
    }
    People members;
    if (UserInGuild()) members = PeopleIn(_ownGuildMetadata->Members, &GuildMember::UserId);
    co_await Introduce(members, &GuildService::TellOfGuild);

    if (!UserInGuild()) {
        LoadUserRecruitments();
    } else if (load->Succeeded()) {
        LoadChat();
        LoadHistory();
        LoadGuildRecruitments();
    }
}

/// With a guild ends what belongs to it, and with a new one what was asked before.
void GuildService::SetOwnGuild(Shared<GuildMetadata> guild) {
    const std::int32_t before = OwnGuildId();
    if (guild) {  // the names that are known, until newer ones come
        for (auto& member : guild->Members) member->UserMetaData = ProfileOf(member->UserId);
    }
    _ownGuildMetadata = std::move(guild);
    _ownUser = FindMember(GetService<NetworkService>().UserId());
    if (OwnGuildId() == before) return;
    _guildRecruitments.clear();
    if (!UserInGuild()) return _chatDraft.clear();
    _userRecruitments.clear();
    _guildChat = nullptr;
    _guildHistory = nullptr;
}

Shared<GuildMember> GuildService::FindMember(std::int32_t player) const {
    if (!UserInGuild()) return nullptr;
    auto& members = _ownGuildMetadata->Members;
    auto member = std::ranges::find(members, player, [](auto& member) { return member->UserId; });
    return member == members.end() ? nullptr : *member;
}

/// Loads what belongs to the guild, or to a player without one. An answer that finds them elsewhere is
/// dropped. Where packets have come while it was under way it may lack what they told, so one more is asked
/// for.
template <class Request, class... Arguments>
Routine GuildService::LoadPart(People (GuildService::*take)(const Request&), Tell tell,
                               int GuildService::*packets, Arguments... arguments) {
    const std::int32_t guild = OwnGuildId();
    for (int before = -1; before != this->*packets;) {
        before = this->*packets;
        auto load = Ask<Request>(arguments...);
        co_await load;
        if (OwnGuildId() != guild) co_return;
        if (!load->Succeeded()) _isOutdated = true;
        co_await Introduce((this->*take)(*load), tell);
    }
}

void GuildService::LoadUserRecruitments() {
    StartRoutine(LoadPart(&GuildService::TakeUserRecruitments, &GuildService::TellOfUserRecruitments,
                          &GuildService::_guildPackets, false));
}
People GuildService::TakeUserRecruitments(const GetRecruitmentsRequest& load) {
    if (load.Succeeded()) _userRecruitments = load.Result();
    return {};
}

void GuildService::LoadGuildRecruitments() {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    StartRoutine(LoadPart(&GuildService::TakeGuildRecruitments, &GuildService::TellOfGuildRecruitments,
                          &GuildService::_guildPackets, true));
}
People GuildService::TakeGuildRecruitments(const GetRecruitmentsRequest& load) {
    if (load.Succeeded()) _guildRecruitments = load.Result();
    return PeopleIn(_guildRecruitments, &Recruitment::UserId);
}

void GuildService::LoadHistory() {
    StartRoutine(
        LoadPart(&GuildService::TakeHistory, &GuildService::TellOfHistory, &GuildService::_guildPackets));
}
People GuildService::TakeHistory(const GetGuildHistoryRequest& load) {
    _guildHistory = load.Succeeded() ? MakeShared<History>(load.Result()) : nullptr;
    People all;
    if (!_guildHistory) return all;
    for (auto& entry : *_guildHistory) {
        const People people = PeopleIn(*entry);
        entry->UserMetaDatas.resize(people.size());
        all.insert(all.end(), people.begin(), people.end());
    }
    return all;
}

void GuildService::LoadChat() {
    StartRoutine(LoadPart(&GuildService::TakeChat, &GuildService::TellOfChat, &GuildService::_chatPackets));
}
People GuildService::TakeChat(const GetChatMessagesRequest& load) {
    _guildChat = load.Succeeded() ? MakeShared<Chat>(load.Result()) : nullptr;
    return _guildChat ? PeopleIn(*_guildChat, &ChatMessage::SenderId) : People();
}

/// Tells of something as soon as it is known who these people are, or that nobody says.
Routine GuildService::Introduce(People people, Tell tell) {
    const std::int32_t guild = OwnGuildId();
    std::ranges::sort(people);
    people.erase(std::unique(people.begin(), people.end()), people.end());
    std::erase(people, 0);
    if (!people.empty()) {
        auto load = Ask<GetMultipleUserMetadataRequest>(people);
        co_await load;
        if (!load->Succeeded()) _isOutdated = true;
        SetProfiles(load->Result());
    }
    if (OwnGuildId() == guild) (this->*tell)();
}

/// Wherever one of these people is named.
void GuildService::SetProfiles(const std::vector<UserData>& profiles) {
    auto set = [&](std::int32_t player, std::optional<UserData>& profile) {
        auto known = std::ranges::find(profiles, player, &UserData::UserId);
        if (known != profiles.end()) profile = *known;
    };
    if (_ownGuildMetadata) {
        for (auto& member : _ownGuildMetadata->Members) set(member->UserId, member->UserMetaData);
    }
    for (auto& recruitment : _guildRecruitments) set(recruitment->UserId, recruitment->UserMetaData);
    if (_guildChat) {
        for (auto& message : *_guildChat) set(message->SenderId, message->UserMetaData);
    }
    if (_guildHistory) {
        for (auto& entry : *_guildHistory) {
            const People people = PeopleIn(*entry);
            for (std::size_t i = 0; i < people.size(); ++i) set(people[i], entry->UserMetaDatas[i]);
        }
    }
}

}  // namespace game
