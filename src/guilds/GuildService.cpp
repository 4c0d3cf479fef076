#include "guilds/GuildService.h"

#include <algorithm>

#include "core/net/push/WebSocketService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "guilds/GuildNews.h"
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
    _news = MakeShared<GuildNews>(*this);
}

Routine GuildService::Load() {
    if (IsUnlocked()) co_await LoadGuild();
}

void GuildService::Unlock() {
    OnGuildUnlocked.Raise();
    GetCurrentUsersGuild();
}

/// A line that died while the phone slept still looks open for a minute.
void GuildService::AppPaused(bool paused) {
    if (!paused) _isOutdated = true;
}

void GuildService::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    OnGuildAvailabilityChanged.Raise(isAvailable);
}

void GuildService::GetCurrentUsersGuild() { StartRoutine(LoadGuild()); }

Routine GuildService::LoadGuild() {
    _isOutdated = false;
    Shared<GetLoggedUserGuildMetadataRequest> load;
    // What came meanwhile may be missing in the answer.
    for (int before = -1; before != _known.GuildPackets;) {
        before = _known.GuildPackets;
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
    if (UserInGuild()) members = PeopleIn(_known.OwnGuildMetadata->Members, &GuildMember::UserId);
    co_await Introduce(members, &GuildService::TellOfGuild);

    if (!UserInGuild()) {
        GetUserRecruitments();
    } else if (load->Succeeded()) {
        GetGuildChat();
        GetGuildHistory();
        GetGuildRecruitments();
    }
}

void GuildService::GetMemberProfiles() {
    if (!UserInGuild()) return;
    StartRoutine(Introduce(PeopleIn(_known.OwnGuildMetadata->Members, &GuildMember::UserId),
                           &GuildService::TellOfMembers));
}

/// With a guild ends what belongs to it, and with a new one what was asked before.
void GuildService::SetOwnGuild(Shared<GuildMetadata> guild) {
    const std::int32_t before = _known.GuildId();
    if (guild) {  // the names that are known, until newer ones come
        for (auto& member : guild->Members) member->UserMetaData = _known.ProfileOf(member->UserId);
    }
    _known.OwnGuildMetadata = std::move(guild);
    _known.OwnUser = _known.FindMember(GetService<NetworkService>().UserId());
    if (_known.GuildId() == before) return;
    _known.GuildRecruitments.clear();
    if (before != 0) {  // else it was only loading, and the player may have begun to write
        _chatDraft.clear();
        _unsentMessages.clear();
    }
    if (!UserInGuild()) return;
    _known.UserRecruitments.clear();
    _known.GuildChat = nullptr;
    _known.GuildHistory = nullptr;
}

/// The player is in no guild any more. Until when they can't join another, only the server knows.
void GuildService::Parted() {
    SetOwnGuild(nullptr);
    _hoppingCooldownEnd = UnknownEnd;
    GetCurrentUsersGuild();
}

/// Loads what belongs to the guild, or to a player without one. An answer that finds them elsewhere is
/// dropped. Where packets have come while it was under way it may lack what they told, so one more is asked
/// for.
template <class Request, class... Arguments>
Routine GuildService::LoadPart(People (GuildService::*take)(const Request&), Tell tell,
                               int GuildState::*packets, Arguments... arguments) {
    const std::int32_t guild = _known.GuildId();
    for (int before = -1; before != _known.*packets;) {
        before = _known.*packets;
        auto load = Ask<Request>(arguments...);
        co_await load;
        if (_known.GuildId() != guild) co_return;
        if (!load->Succeeded()) _isOutdated = true;
        co_await Introduce((this->*take)(*load), tell);
    }
}

void GuildService::GetUserRecruitments() {
    StartRoutine(LoadPart(&GuildService::TakeUserRecruitments, &GuildService::TellOfUserRecruitments,
                          &GuildState::GuildPackets, false));
}
People GuildService::TakeUserRecruitments(const GetRecruitmentsRequest& load) {
    if (load.Succeeded()) _known.UserRecruitments = load.Result();
    return {};
}

void GuildService::GetGuildRecruitments() {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    StartRoutine(LoadPart(&GuildService::TakeGuildRecruitments, &GuildService::TellOfGuildRecruitments,
                          &GuildState::GuildPackets, true));
}
People GuildService::TakeGuildRecruitments(const GetRecruitmentsRequest& load) {
    if (load.Succeeded()) _known.GuildRecruitments = load.Result();
    return PeopleIn(_known.GuildRecruitments, &Recruitment::UserId);
}

void GuildService::GetGuildHistory() {
    StartRoutine(
        LoadPart(&GuildService::TakeHistory, &GuildService::TellOfHistory, &GuildState::GuildPackets));
}
People GuildService::TakeHistory(const GetGuildHistoryRequest& load) {
    _known.GuildHistory = load.Succeeded() ? MakeShared<History>(load.Result()) : nullptr;
    People all;
    if (!_known.GuildHistory) return all;
    _known.LoadedHistory = std::ssize(*_known.GuildHistory);
    for (auto& entry : *_known.GuildHistory) {
        const People people = PeopleIn(*entry);
        for (std::int32_t player : people) entry->UserMetaDatas.push_back(_known.ProfileOf(player));
        all.insert(all.end(), people.begin(), people.end());
    }
    return all;
}

void GuildService::GetGuildChat() {
    StartRoutine(LoadPart(&GuildService::TakeChat, &GuildService::TellOfChat, &GuildState::ChatPackets));
}
People GuildService::TakeChat(const GetChatMessagesRequest& load) {
    _known.GuildChat = load.Succeeded() ? MakeShared<Chat>(load.Result()) : nullptr;
    if (!_known.GuildChat) return {};
    for (auto& message : *_known.GuildChat) message->UserMetaData = _known.ProfileOf(message->SenderId);
    return PeopleIn(*_known.GuildChat, &ChatMessage::SenderId);
}

/// Tells of something as soon as it is known who these people are, or that nobody says.
Routine GuildService::Introduce(People people, Tell tell) {
    const std::int32_t guild = _known.GuildId();
    std::ranges::sort(people);
    people.erase(std::unique(people.begin(), people.end()), people.end());
    std::erase(people, 0);
    if (!people.empty()) {
        auto load = Ask<GetMultipleUserMetadataRequest>(people);
        co_await load;
        if (!load->Succeeded()) _isOutdated = true;
        _known.SetProfiles(load->Result());
    }
    if (_known.GuildId() == guild) (this->*tell)();
}

/// A guild would like to have the player. Where it can't be found, its words still stand there.
Routine GuildService::AddInvitation(std::int32_t guildId, std::string text) {
    const DateTime now = App::Clock().UtcNow();
    auto load = Ask<GetGuildMetadataRequest>(guildId);
    co_await load;
    if (!load->Succeeded()) _isOutdated = true;
    if (UserInGuild()) co_return;
    if (const auto known = _known.FindUserRecruitment(guildId)) {
        if (known->RequestingSide == RequestingSide::GUILD) co_return;  // it has come with the whole list
        std::erase(_known.UserRecruitments, known);                     // the application has ended
    }
    auto& network = GetService<NetworkService>();
    _known.UserRecruitments.push_back(MakeShared<Recruitment>(
        network.UserId(), load->Result(), RequestingSide::GUILD, text, now, network.UserData()));
    TellOfUserRecruitments();
}

void GuildService::TellOfMembersAndHistory() {
    TellOfMembers();
    TellOfGuild();
    if (GuildHistory()) TellOfHistory();
}

void GuildService::TellOfRecruitmentsAndHistory() {
    TellOfGuildRecruitments();
    if (GuildHistory()) TellOfHistory();
}

}  // namespace game
