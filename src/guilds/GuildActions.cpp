#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// What players do. The open line tells all members of the guild, those included who did it, so most of it
// changes nothing here.
namespace game {

Shared<NetworkRequest> GuildService::Do(Shared<NetworkRequest> request) {
    // Who is refused may know something old, and a server that fails may have done it all the same.
    request->OnError.Add(this, [this] { _isOutdated = true; });
    request->OnSuccess.Add(this, [this, before = _known.AllPackets()] {
        if (UserInGuild()) StartRoutine(AwaitNews(before));
    });
    GetService<NetworkService>().SendRequest(request);
    return request;
}

/// The line tells members what they did themselves, too. A phone that has changed its network finds out only
/// after a minute that its line is dead, and who doesn't see what they have said says it again.
Routine GuildService::AwaitNews(int before) {
    co_await RealSeconds(3);
    if (UserInGuild() && _known.AllPackets() == before) GetCurrentUsersGuild();
}

/// The signal says whether it succeeded, and with which status.
void GuildService::Report(NetworkRequest& request, Signal<bool, Code> GuildService::*signal,
                          Failures failures) {
    request.OnSuccess.Add(this, [this, signal](const NetworkResponse& response) {
        (this->*signal).Raise(true, response.StatusCode);
    });
    request.OnError.Add(this, [this, signal, failures](const NetworkResponse& response) {
        if (failures == Failures::Told || IsRefusal(response.StatusCode))
            (this->*signal).Raise(false, response.StatusCode);
    });
}

void GuildService::CreateGuild(GuildPostData guild) {
    if (UserInGuild()) return;
    auto create = MakeShared<CreateGuildRequest>(guild);
    Report(*create, &GuildService::OnCreateGuild, Failures::Told);
    Do(create);
}

Shared<NetworkRequest> GuildService::UpdateGuildMetadata(GuildPostData guild) {
    if (!MayDecide(MemberRole::MODERATOR)) return nullptr;
    auto update = MakeShared<UpdateGuildRequest>(guild);
    update->OnSuccess.Add(this, [this, update] {
        const GuildMetadata& now = update->Result();
        if (_known.GuildId() == now.Id)
            SetMetadata({now.Tag, now.Name, now.LanguageCode, now.Description, now.InstantJoinAllowed});
    });
    Report(*update, &GuildService::OnUserUpdatedOwnGuild, Failures::Told);
    return Do(update);
}

void GuildService::SetMetadata(const GuildPostData& data) {
    GuildMetadata& guild = *OwnGuildMetadata();
    guild.Tag = data.Tag;
    guild.Name = data.Name;
    guild.Description = data.Description;
    guild.LanguageCode = data.LanguageCode;
    guild.InstantJoinAllowed = data.Open;
    TellOfGuild();
}

void GuildService::GetPaginatedGuildSuggestion(std::int32_t page) {
    SearchGuilds("", page, {this, [this, page](const Shared<GuildSearchResponse>& found) {
                                _suggestions = found;
                                if (found) _suggestionPages[page] = found;
                                OnCurrentGuildPaginationUpdated.Raise(found);
                            }});
}

void GuildService::SearchForGuilds(const std::string& searchKeyword, std::int32_t page) {
    SearchGuilds(searchKeyword, page,
                 {this, [this](const Shared<GuildSearchResponse>& found) { OnGuildsSearched.Raise(found); }});
}

/// Only for who needs one. None is found when the server fails.
void GuildService::SearchGuilds(const std::string& text, std::int32_t page,
                                Callback<const Shared<GuildSearchResponse>&> found) {
    if (UserInGuild()) return;
    auto& player = GetService<NetworkService>().UserData();
    auto search = MakeShared<SearchGuildsRequest>(player ? player->CountryIsoCode : "", page, text);
    search->OnSuccess.Add(this,
                          [search, found] { found(MakeShared<GuildSearchResponse>(search->Result())); });
    search->OnError.Add(this, [found] { found(nullptr); });
    GetService<NetworkService>().SendRequest(search);
}

Shared<NetworkRequest> GuildService::ApplyToGuild(const Shared<GuildMetadata>& guild,
                                                  const std::string& text) {
    if (UserInGuild()) return nullptr;
    auto apply = MakeShared<ApplyToGuildRequest>(guild->Id, text);
    Report(*apply, &GuildService::OnApplyToGuild, Failures::Silent);
    apply->OnSuccess.Add(this, [this, guild, text](const NetworkResponse& response) {
        if (response.StatusCode != Waits || UserInGuild()) return;
        auto& network = GetService<NetworkService>();
        _known.UserRecruitments.push_back(MakeShared<Recruitment>(
            network.UserId(), guild, RequestingSide::USER, text, App::Clock().UtcNow(), network.UserData()));
        TellOfUserRecruitments();
    });
    return Do(apply);
}

Shared<NetworkRequest> GuildService::AcceptInvitationToGuild(std::int32_t guildId) {
    if (UserInGuild()) return nullptr;
    auto accept = MakeShared<ApplyToGuildRequest>(guildId, "");
    Report(*accept, &GuildService::OnApplyToGuild, Failures::Silent);
    accept->OnError.Add(this, [this, guildId](const NetworkResponse& response) {
        if (IsRefusal(response.StatusCode)) RemoveUserRecruitment(RequestingSide::GUILD, guildId);
    });
    return Do(accept);
}

void GuildService::DeclineInvitationToGuild(std::int32_t guildId, bool block) {
    if (UserInGuild()) return;
    auto decline = MakeShared<DeleteInviteToGuildRequest>(guildId, block);
    decline->OnSuccess.Add(this, [this, guildId] {
        OnDeclineGuildRecruitment.Raise(true);
        RemoveUserRecruitment(RequestingSide::GUILD, guildId);
    });
    decline->OnError.Add(this, [this, guildId](const NetworkResponse& response) {
        OnDeclineGuildRecruitment.Raise(false);
        if (IsRefusal(response.StatusCode)) RemoveUserRecruitment(RequestingSide::GUILD, guildId);
    });
    Do(decline);
}

void GuildService::RemoveUserRecruitment(RequestingSide side, std::int32_t guildId) {
    const auto known = _known.FindUserRecruitment(guildId);
    if (!known || known->RequestingSide != side) return;
    std::erase(_known.UserRecruitments, known);
    TellOfUserRecruitments();
}

void GuildService::SearchUserNames(const std::string& userNamePart, std::int32_t page) {
    auto search = MakeShared<SearchUserRequest>(userNamePart, page);
    search->OnSuccess.Add(
        this, [this, search] { OnSearchedUsers.Raise(MakeShared<UserSearchResponse>(search->Result())); });
    search->OnError.Add(this, [this] { OnSearchedUsers.Raise(nullptr); });
    GetService<NetworkService>().SendRequest(search);
}

Shared<NetworkRequest> GuildService::InviteToGuild(std::int32_t userId, const std::string& text) {
    if (!MayDecide(MemberRole::MODERATOR) || OwnGuildMetadata()->Members.size() >= MaxMember) return nullptr;
    auto invite = MakeShared<InviteUserToGuildRequest>(userId, text);
    Report(*invite, &GuildService::OnInviteToGuild, Failures::Silent);
    return Do(invite);
}

Shared<NetworkRequest> GuildService::AcceptUserApplicationToGuild(std::int32_t userId) {
    auto accept = InviteToGuild(userId, "");
    if (accept) accept->OnError.Add(this, &GuildService::CheckApplications);
    return accept;
}

void GuildService::DeclineUserApplicationToGuild(std::int32_t userId, bool block) {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    auto decline = MakeShared<DeleteApplyToGuildRequest>(userId, block);
    decline->OnSuccess.Add(this, [this] { OnDeclineGuildRecruitment.Raise(true); });
    decline->OnError.Add(this, [this](const NetworkResponse& response) {
        OnDeclineGuildRecruitment.Raise(false);
        CheckApplications(response);
    });
    Do(decline);
}

/// Where the server refuses an answer to one, it may be no more.
void GuildService::CheckApplications(const NetworkResponse& answer) {
    if (IsRefusal(answer.StatusCode)) GetGuildRecruitments();
}

/// Asks anew when it fails: perhaps only the answer was lost, or the list of members is old. Until then the
/// role that was chosen stands there, as if it had been given.
void GuildService::DoAmongMembers(const Shared<NetworkRequest>& request) {
    request->OnError.Add(this, &GuildService::GetCurrentUsersGuild);
    Do(request);
}

void GuildService::LeaveGuild() {
    if (!UserInGuild()) return;
    auto leave = MakeShared<LeaveGuildRequest>();
    leave->OnSuccess.Add(this, &GuildService::Parted);
    DoAmongMembers(leave);
}

void GuildService::KickMemberFromGuild(std::int32_t userId) {
    if (MayDecide(MemberRole::OWNER) && _known.FindMember(userId))
        DoAmongMembers(MakeShared<KickUserFromGuildRequest>(userId));
}

void GuildService::SetMemberRole(std::int32_t userId, MemberRole newRole) {
    const auto member = _known.FindMember(userId);
    if (!MayDecide(MemberRole::OWNER) || !member || member->Role == newRole) return;
    DoAmongMembers(MakeShared<ChangeMemberRoleRequest>(userId, newRole));
}

}  // namespace game
