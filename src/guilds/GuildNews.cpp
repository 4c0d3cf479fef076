#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/NameOf.h"
#include "guilds/GuildPackets.h"
#include "guilds/GuildRequests.h"
#include "guilds/GuildService.h"

// What the open line tells of the guild, and most of it becomes a line of its history. All of it counts at
// once, in the order in which it came. Screens hear of somebody new a moment later, when their name is known,
// too.
namespace game {

using enum GuildHistoryAction;
using enum RequestingSide;

namespace {

std::vector<std::string> InfosOf(const People& people, const std::string& more) {
    std::vector<std::string> infos;
    for (std::int32_t player : people) infos.push_back(std::to_string(player));
    if (!more.empty()) infos.push_back(more);
    return infos;
}

}  // namespace

void GuildService::OnGuildGotNewMemberPacket(const GuildGotNewMemberPacket& packet) {
    UserInGuild() ? AddMember(packet.UserId, OPEN_JOIN, {packet.UserId}) : GetCurrentUsersGuild();
}

void GuildService::OnGuildGotNewMemberFromRecruitmentPacket(
    const GuildGotNewMemberFromRecruitmentPacket& packet) {
    if (!UserInGuild()) return GetCurrentUsersGuild();
    const std::int32_t player = packet.NewMemberUserId, inviter = packet.InviterUserId;
    const auto recruitment = FindRecruitment(player);
    const bool hasApplied = recruitment ? recruitment->RequestingSide == USER
                                        : IsInHistory(ACCEPT_APPLICATION, {inviter, player});
    hasApplied ? AddMember(player, ACCEPT_APPLICATION, {inviter, player})
               : AddMember(player, ACCEPT_INVITATION, {player, inviter});
    RemoveRecruitment(recruitment);
}

/// Who has come with the list already is in its history as well.
void GuildService::AddMember(std::int32_t player, GuildHistoryAction action, const People& people) {
    if (FindMember(player)) return;
    _ownGuildMetadata->Members.push_back(MakeShared<GuildMember>(player));
    AddHistoryEntry(action, people);
    StartRoutine(Introduce(people, &GuildService::TellOfMembersAndHistory));
}

void GuildService::OnGuildMetadataUpdatePacket(const GuildMetadataUpdatePacket& packet) {
    if (!UserInGuild()) return;
    SetMetadata({packet.Tag, packet.Name, packet.LanguageCode, packet.Description, packet.Open});
    if (!FindMember(packet.UserId)) return;
    AddHistoryEntry(UPDATE, {packet.UserId});
    if (_guildHistory) TellOfHistory();
}

void GuildService::OnGuildMemberKickedPacket(const GuildMemberKickedPacket& packet) {
    if (packet.KickedUserId == GetService<NetworkService>().UserId()) return Parted();
    if (!FindMember(packet.ResponsibleUserId)) return;
    RemoveMember(packet.KickedUserId, KICK, {packet.ResponsibleUserId, packet.KickedUserId});
}

void GuildService::OnGuildMemberLeftPacket(const GuildMemberLeftPacket& packet) {
    if (!UserInGuild()) return;
    if (packet.UserId == GetService<NetworkService>().UserId()) return Parted();  // on another device
    RemoveMember(packet.UserId, LEAVE, {packet.UserId});
}

void GuildService::RemoveMember(std::int32_t player, GuildHistoryAction action, const People& people) {
    const auto member = FindMember(player);
    if (!member) return;
    AddHistoryEntry(action, people);
    std::erase(_ownGuildMetadata->Members, member);
    TellOfMembersAndHistory();
}

/// The player is in no guild any more. Until when they can't join another, only the server knows.
void GuildService::Parted() {
    SetOwnGuild(nullptr);
    _hoppingCooldownEnd = UnknownEnd;
    GetCurrentUsersGuild();
}

void GuildService::OnGuildMemberRoleChangedPacket(const GuildMemberRoleChangedPacket& packet) {
    const auto member = FindMember(packet.ChangedUserId);
    if (!member || !FindMember(packet.ResponsibleUserId)) return;
    member->Role = packet.NewAssignedRole;
    if (member == _ownUser) LoadGuildRecruitments();
    AddHistoryEntry(CHANGE_ROLE, {packet.ResponsibleUserId, packet.ChangedUserId},
                    NameOf(packet.NewAssignedRole));
    TellOfMembersAndHistory();
}

void GuildService::OnGuildGotInvitePacket(const GuildGotInvitePacket& packet) {
    if (!UserInGuild()) return LoadUserRecruitments();  // the player is invited; there the guild comes along
    AddRecruitment({packet.InvitedUserId, _ownGuildMetadata, GUILD, packet.Text}, INVITE_USER,
                   {packet.InviterUserId, packet.InvitedUserId});
}

void GuildService::OnGuildGotApplicationPacket(const GuildGotApplicationPacket& packet) {
    if (!UserInGuild()) return;
    AddRecruitment({packet.UserId, _ownGuildMetadata, USER, packet.Text}, CREATE_APPLICATION,
                   {packet.UserId});
}

void GuildService::AddRecruitment(Recruitment recruitment, GuildHistoryAction action, const People& people) {
    if (const auto known = FindRecruitment(recruitment.UserId)) {
        if (known->RequestingSide == recruitment.RequestingSide) return;
        std::erase(_guildRecruitments, known);  // it ended when the player joined another guild
    }
    recruitment.RequestTime = App::Clock().UtcNow();
    _guildRecruitments.push_back(MakeShared<Recruitment>(recruitment));
    AddHistoryEntry(action, people);
    StartRoutine(Introduce(people, &GuildService::TellOfRecruitmentsAndHistory));
}

void GuildService::OnGuildInviteDeniedPacket(const GuildInviteDeniedPacket& packet) {
    Declined(GUILD, packet.InvitedUserId, packet.InviterUserId, DENY_INVITATION,
             {packet.InvitedUserId, packet.InviterUserId});
}

void GuildService::OnGuildDeniedApplicationPacket(const GuildDeniedApplicationPacket& packet) {
    if (!UserInGuild()) return RemoveUserRecruitment(USER, packet.GuildId);  // it was the player's own
    Declined(USER, packet.DeniedUser, packet.ResponsibleUser, DENY_APPLICATION,
             {packet.ResponsibleUser, packet.DeniedUser});
}

void GuildService::Declined(RequestingSide side, std::int32_t player, std::int32_t member,
                            GuildHistoryAction action, const People& people) {
    const auto recruitment = FindRecruitment(player);
    if (!recruitment || recruitment->RequestingSide != side || !FindMember(member)) return;
    AddHistoryEntry(action, people);
    RemoveRecruitment(recruitment);
    if (_guildHistory) TellOfHistory();
}

void GuildService::OnGuildUserRevokeApplicationPacket(const GuildUserRevokeApplicationPacket& packet) {
    RemoveRecruitment(FindRecruitment(packet.UserId));
}

/// There is at most one between a guild and a player.
Shared<Recruitment> GuildService::FindRecruitment(std::int32_t player) const {
    auto known = std::ranges::find(_guildRecruitments, player, [](auto& known) { return known->UserId; });
    return known == _guildRecruitments.end() ? nullptr : *known;
}

void GuildService::RemoveRecruitment(const Shared<Recruitment>& recruitment) {
    if (std::erase(_guildRecruitments, recruitment) > 0) TellOfGuildRecruitments();
}

/// The infos are the people concerned, and what else there is to say.
void GuildService::AddHistoryEntry(GuildHistoryAction action, const People& people, const std::string& more) {
    if (!_guildHistory || IsInHistory(action, people, more)) return;
    auto entry = MakeShared<HistoryEntry>(action, InfosOf(people, more), TimeOfNews());
    for (std::int32_t player : people) entry->UserMetaDatas.push_back(ProfileOf(player));
    _guildHistory->push_back(entry);
}

/// The history may have been loaded after something had happened, and before the open line tells of it. The
/// server's lines say the same, or more.
bool GuildService::IsInHistory(GuildHistoryAction action, const People& people,
                               const std::string& more) const {
    if (!_guildHistory) return false;
    const auto infos = InfosOf(people, more);
    const DateTime justNow = TimeOfNews() - TimeSpan::FromSeconds(10);
    return std::ranges::any_of(*_guildHistory, [&](auto& entry) {
        auto& known = entry->ActionInfoData;
        return entry->Action == action && entry->At > justNow && known.size() >= infos.size() &&
               std::equal(infos.begin(), infos.end(), known.begin());
    });
}

std::optional<UserData> GuildService::ProfileOf(std::int32_t player) const {
    if (const auto member = FindMember(player)) return member->UserMetaData;
    if (const auto recruitment = FindRecruitment(player)) return recruitment->UserMetaData;
    return {};
}

/// Later than all lines so far: where this device's clock is slow, news would else stand far up among old
/// ones, and what comes within one frame would change places.
DateTime GuildService::TimeOfNews() const {
    constexpr TimeSpan Next(1);
    DateTime time = App::Clock().UtcNow();
    if (_guildChat && !_guildChat->empty()) time = std::max(time, _guildChat->back()->SendDateTime + Next);
    if (_guildHistory && !_guildHistory->empty()) time = std::max(time, _guildHistory->back()->At + Next);
    return time;
}

void GuildService::TellOfMembersAndHistory() {
    OnOwnGuildMemberUpdated.Raise(_ownGuildMetadata->Members);
    TellOfGuild();
    if (_guildHistory) TellOfHistory();
}

void GuildService::TellOfRecruitmentsAndHistory() {
    TellOfGuildRecruitments();
    if (_guildHistory) TellOfHistory();
}

}  // namespace game
