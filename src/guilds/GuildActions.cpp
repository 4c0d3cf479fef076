#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// What players do. The open line tells all members of the guild, those included who did it, so most of it
// changes nothing here.
namespace game {
namespace {

/// The server has decided against it, rather than failed.
bool IsRefusal(GuildService::Code code) { return code == 404 || code == 409 || code == 410; }

}  // namespace

void GuildService::Do(const Shared<NetworkRequest>& request) {
    // Who is refused may know something old, and a server that fails may have done it all the same.
    request->OnError.Add(this, [this] { _isOutdated = true; });
    GetService<NetworkService>().SendRequest(request);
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
    Report(*create, &GuildService::OnCreateGuild);
    Do(create);
}

void GuildService::UpdateGuildMetadata(GuildPostData guild) {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    auto update = MakeShared<UpdateGuildRequest>(guild);
    update->OnSuccess.Add(this, [this, update] {
        const GuildMetadata& now = update->Result();
        if (OwnGuildId() == now.Id)
            SetMetadata({now.Tag, now.Name, now.LanguageCode, now.Description, now.InstantJoinAllowed});
    });
    Report(*update, &GuildService::OnUserUpdatedOwnGuild);
    Do(update);
}

void GuildService::SetMetadata(const GuildPostData& data) {
    _ownGuildMetadata->Tag = data.Tag;
    _ownGuildMetadata->Name = data.Name;
    _ownGuildMetadata->Description = data.Description;
    _ownGuildMetadata->LanguageCode = data.LanguageCode;
    _ownGuildMetadata->InstantJoinAllowed = data.Open;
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

void GuildService::ApplyToGuild(const Shared<GuildMetadata>& guild, const std::string& text) {
    if (UserInGuild()) return;
    auto apply = MakeShared<ApplyToGuildRequest>(guild->Id, text);
    Report(*apply, &GuildService::OnApplyToGuild);
    apply->OnSuccess.Add(this, [this, guild, text](const NetworkResponse& response) {
        if (response.StatusCode != Waits || UserInGuild()) return;
        auto& network = GetService<NetworkService>();
        _userRecruitments.push_back(MakeShared<Recruitment>(network.UserId(), guild, RequestingSide::USER,
                                                            text, App::Clock().UtcNow(), network.UserData()));
        TellOfUserRecruitments();
    });
    Do(apply);
}

void GuildService::AcceptInvitationToGuild(std::int32_t guildId) {
    if (UserInGuild()) return;
    auto accept = MakeShared<ApplyToGuildRequest>(guildId, "");
    Report(*accept, &GuildService::OnApplyToGuild, Failures::Silent);
    Do(accept);
}

void GuildService::DeclineInvitationToGuild(std::int32_t guildId, bool block) {
    if (UserInGuild()) return;
    auto decline = MakeShared<DeleteInviteToGuildRequest>(guildId, block);
    decline->OnSuccess.Add(this, [this, guildId] {
        OnDeclineGuildRecruitment.Raise(true);
        RemoveUserRecruitment(RequestingSide::GUILD, guildId);
    });
    decline->OnError.Add(this, [this] { OnDeclineGuildRecruitment.Raise(false); });
    Do(decline);
}

void GuildService::RemoveUserRecruitment(RequestingSide side, std::int32_t guildId) {
    auto known = std::ranges::find_if(_userRecruitments, [&](auto& recruitment) {
        return recruitment->RequestingSide == side && recruitment->Guild && recruitment->Guild->Id == guildId;
    });
    if (known == _userRecruitments.end()) return;
    _userRecruitments.erase(known);
    TellOfUserRecruitments();
}

void GuildService::SearchUserNames(const std::string& userNamePart, std::int32_t page) {
    auto search = MakeShared<SearchUserRequest>(userNamePart, page);
    search->OnSuccess.Add(
        this, [this, search] { OnSearchedUsers.Raise(MakeShared<UserSearchResponse>(search->Result())); });
    search->OnError.Add(this, [this] { OnSearchedUsers.Raise(nullptr); });
    GetService<NetworkService>().SendRequest(search);
}

void GuildService::InviteToGuild(std::int32_t userId, const std::string& text) {
    Invite(userId, text, Failures::Told);
}
void GuildService::AcceptUserApplicationToGuild(std::int32_t userId) { Invite(userId, "", Failures::Silent); }

void GuildService::Invite(std::int32_t userId, const std::string& text, Failures failures) {
    if (!MayDecide(MemberRole::MODERATOR) || _ownGuildMetadata->Members.size() >= MaxMember) return;
    auto invite = MakeShared<InviteUserToGuildRequest>(userId, text);
    Report(*invite, &GuildService::OnInviteToGuild, failures);
    Do(invite);
}

void GuildService::DeclineUserApplicationToGuild(std::int32_t userId, bool block) {
    if (!MayDecide(MemberRole::MODERATOR)) return;
    auto decline = MakeShared<DeleteApplyToGuildRequest>(userId, block);
    decline->OnSuccess.Add(this, [this] { OnDeclineGuildRecruitment.Raise(true); });
    decline->OnError.Add(this, [this] { OnDeclineGuildRecruitment.Raise(false); });
    Do(decline);
}

void GuildService::LeaveGuild() {
    if (!UserInGuild()) return;
    auto leave = MakeShared<LeaveGuildRequest>();
    leave->OnSuccess.Add(this, &GuildService::Parted);
    // Perhaps only the answer was lost, or they have left on another device.
    leave->OnError.Add(this, &GuildService::GetCurrentUsersGuild);
    Do(leave);
}

void GuildService::KickMemberFromGuild(std::int32_t userId) {
    if (MayDecide(MemberRole::OWNER) && FindMember(userId)) Do(MakeShared<KickUserFromGuildRequest>(userId));
}

void GuildService::SetMemberRole(std::int32_t userId, MemberRole newRole) {
    const auto member = FindMember(userId);
    if (!MayDecide(MemberRole::OWNER) || !member || member->Role == newRole) return;
    Do(MakeShared<ChangeMemberRoleRequest>(userId, newRole));
}

}  // namespace game
