#include "guilds/GuildNews.h"

#include <algorithm>
#include <tuple>

#include "core/net/NetworkService.h"
#include "core/net/push/WebSocketService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "guilds/GuildService.h"

namespace game {

using enum GuildHistoryAction;
using enum RequestingSide;

namespace {

template <class Packet>
using NewsHandler = void (GuildNews::*)(const Packet&);

/// Every packet, by what it changes here. The open line knows those that stand in this list.
constexpr std::tuple NewsHandlers{
    &GuildNews::OnGuildMetadataUpdatePacket,
    &GuildNews::OnGuildGotNewMemberPacket,
    &GuildNews::OnGuildGotNewMemberFromRecruitmentPacket,
    &GuildNews::OnGuildGotInvitePacket,
    &GuildNews::OnGuildInviteDeniedPacket,
    &GuildNews::OnGuildGotApplicationPacket,
    &GuildNews::OnGuildDeniedApplicationPacket,
    &GuildNews::OnGuildMemberRoleChangedPacket,
    &GuildNews::OnGuildMemberLeftPacket,
    &GuildNews::OnGuildMemberKickedPacket,
    &GuildNews::OnGuildUserRevokeApplicationPacket,
    NewsHandler<GuildHelpRequestPacket>(),  // nobody listens yet
    NewsHandler<GuildHelpRequestHelpedPacket>(),
    &GuildNews::OnGuildGotNewMessagePacket,
    &GuildNews::OnGuildChatPinMessagePacket,
    &GuildNews::OnGuildChatUnPinMessagePacket,
};

template <class Use>
void ForEachNewsHandler(const Use& use) {
    std::apply([&](auto... handler) { (use(handler), ...); }, NewsHandlers);
}

std::vector<std::string> InfosOf(const People& people, const std::string& more) {
    std::vector<std::string> infos;
    for (std::int32_t player : people) infos.push_back(std::to_string(player));
    if (!more.empty()) infos.push_back(more);
    return infos;
}

}  // namespace

Map<std::int32_t, PacketType> GuildPacketRegistry() {
    Map<std::int32_t, PacketType> packets;
    ForEachNewsHandler(
        [&]<class Packet>(NewsHandler<Packet>) { packets[Packet::Number] = PacketType::Of<Packet>(); });
    return packets;
}

GuildNews::GuildNews(GuildService& guilds) : _guilds(guilds), _known(guilds._known) {
    ForEachNewsHandler([this]<class Packet>(NewsHandler<Packet> handler) {
        if (!handler) return;
        auto hear = [this, handler](const Packet& packet) {
            if (!_guilds.IsUnlocked()) return;
            ++(Packet::Number < GuildGotNewMessagePacket::Number ? _known.GuildPackets : _known.ChatPackets);
            (this->*handler)(packet);
            // Where something could not be loaded, this would stand behind a gap that nobody ever sees
            // filled.
            if (_guilds.IsOutdated()) _guilds.GetCurrentUsersGuild();
        };
        GetService<WebSocketService>().OnReceivePacket.Add(
            PacketRegistry::CreateHandler<Packet>(this, std::move(hear)));
    });
}

void GuildNews::OnGuildGotNewMemberPacket(const GuildGotNewMemberPacket& packet) {
    _guilds.UserInGuild() ? AddMember(packet.UserId, OPEN_JOIN, {packet.UserId})
                          : _guilds.GetCurrentUsersGuild();
}

void GuildNews::OnGuildGotNewMemberFromRecruitmentPacket(
    const GuildGotNewMemberFromRecruitmentPacket& packet) {
    if (!_guilds.UserInGuild()) return _guilds.GetCurrentUsersGuild();
    const std::int32_t player = packet.NewMemberUserId, inviter = packet.InviterUserId;
    const auto recruitment = _known.FindRecruitment(player);
    const bool hasApplied = recruitment ? recruitment->RequestingSide == USER
                                        : IsInHistory(ACCEPT_APPLICATION, {inviter, player});
    hasApplied ? AddMember(player, ACCEPT_APPLICATION, {inviter, player})
               : AddMember(player, ACCEPT_INVITATION, {player, inviter});
    RemoveRecruitment(recruitment);
}

/// Who has come with the list already is in its history as well.
void GuildNews::AddMember(std::int32_t player, GuildHistoryAction action, const People& people) {
    if (_known.FindMember(player)) return;
    _known.OwnGuildMetadata->Members.push_back(MakeShared<GuildMember>(player));
    AddHistoryEntry(action, people);
    _guilds.StartRoutine(_guilds.Introduce(people, &GuildService::TellOfMembersAndHistory));
}

void GuildNews::OnGuildMetadataUpdatePacket(const GuildMetadataUpdatePacket& packet) {
    if (!_guilds.UserInGuild()) return;
    _guilds.SetMetadata({packet.Tag, packet.Name, packet.LanguageCode, packet.Description, packet.Open});
    if (!_known.FindMember(packet.UserId)) return;
    AddHistoryEntry(UPDATE, {packet.UserId});
    if (_known.GuildHistory) _guilds.TellOfHistory();
}

void GuildNews::OnGuildMemberKickedPacket(const GuildMemberKickedPacket& packet) {
    if (packet.KickedUserId == GetService<NetworkService>().UserId()) return _guilds.Parted();
    if (!_known.FindMember(packet.ResponsibleUserId)) return;
    RemoveMember(packet.KickedUserId, KICK, {packet.ResponsibleUserId, packet.KickedUserId});
}

void GuildNews::OnGuildMemberLeftPacket(const GuildMemberLeftPacket& packet) {
    if (!_guilds.UserInGuild()) return;
    if (packet.UserId == GetService<NetworkService>().UserId()) return _guilds.Parted();  // elsewhere
    RemoveMember(packet.UserId, LEAVE, {packet.UserId});
}

void GuildNews::RemoveMember(std::int32_t player, GuildHistoryAction action, const People& people) {
    const auto member = _known.FindMember(player);
    if (!member) return;
    AddHistoryEntry(action, people);
    std::erase(_known.OwnGuildMetadata->Members, member);
    _guilds.TellOfMembersAndHistory();
}

void GuildNews::OnGuildMemberRoleChangedPacket(const GuildMemberRoleChangedPacket& packet) {
    const auto member = _known.FindMember(packet.ChangedUserId);
    if (!member || !_known.FindMember(packet.ResponsibleUserId)) return;
    member->Role = packet.NewAssignedRole;
    if (member == _known.OwnUser) _guilds.GetGuildRecruitments();
    AddHistoryEntry(CHANGE_ROLE, {packet.ResponsibleUserId, packet.ChangedUserId},
                    NameOf(packet.NewAssignedRole));
    _guilds.TellOfMembersAndHistory();
}

void GuildNews::OnGuildGotInvitePacket(const GuildGotInvitePacket& packet) {
    if (!_guilds.UserInGuild())  // it is the player who is invited
        return void(_guilds.StartRoutine(_guilds.AddInvitation(packet.GuildId, packet.Text)));
    AddRecruitment({packet.InvitedUserId, _known.OwnGuildMetadata, GUILD, packet.Text}, INVITE_USER,
                   {packet.InviterUserId, packet.InvitedUserId});
}

void GuildNews::OnGuildGotApplicationPacket(const GuildGotApplicationPacket& packet) {
    if (!_guilds.UserInGuild()) return;
    AddRecruitment({packet.UserId, _known.OwnGuildMetadata, USER, packet.Text}, CREATE_APPLICATION,
                   {packet.UserId});
}

void GuildNews::AddRecruitment(Recruitment recruitment, GuildHistoryAction action, const People& people) {
    if (const auto known = _known.FindRecruitment(recruitment.UserId)) {
        if (known->RequestingSide == recruitment.RequestingSide) return;
        std::erase(_known.GuildRecruitments, known);  // it ended when the player joined another guild
    }
    recruitment.RequestTime = App::Clock().UtcNow();
    _known.GuildRecruitments.push_back(MakeShared<Recruitment>(recruitment));
    AddHistoryEntry(action, people);
    _guilds.StartRoutine(_guilds.Introduce(people, &GuildService::TellOfRecruitmentsAndHistory));
}

void GuildNews::OnGuildInviteDeniedPacket(const GuildInviteDeniedPacket& packet) {
    Declined(GUILD, packet.InvitedUserId, packet.InviterUserId, DENY_INVITATION,
             {packet.InvitedUserId, packet.InviterUserId});
}

void GuildNews::OnGuildDeniedApplicationPacket(const GuildDeniedApplicationPacket& packet) {
    if (!_guilds.UserInGuild())
        return _guilds.RemoveUserRecruitment(USER, packet.GuildId);  // it was the player's own
    Declined(USER, packet.DeniedUser, packet.ResponsibleUser, DENY_APPLICATION,
             {packet.ResponsibleUser, packet.DeniedUser});
}

void GuildNews::Declined(RequestingSide side, std::int32_t player, std::int32_t member,
                         GuildHistoryAction action, const People& people) {
    const auto recruitment = _known.FindRecruitment(player);
    if (!recruitment || recruitment->RequestingSide != side || !_known.FindMember(member)) return;
    AddHistoryEntry(action, people);
    RemoveRecruitment(recruitment);
    if (_known.GuildHistory) _guilds.TellOfHistory();
}

void GuildNews::OnGuildUserRevokeApplicationPacket(const GuildUserRevokeApplicationPacket& packet) {
    RemoveRecruitment(_known.FindRecruitment(packet.UserId));
}

void GuildNews::RemoveRecruitment(const Shared<Recruitment>& recruitment) {
    if (std::erase(_known.GuildRecruitments, recruitment) > 0) _guilds.TellOfGuildRecruitments();
}

void GuildNews::OnGuildGotNewMessagePacket(const GuildGotNewMessagePacket& packet) {
    if (!_guilds.UserInGuild() || !_known.GuildChat || _known.FindMessage(packet.MessageId)) return;
    _known.GuildChat->push_back(MakeShared<ChatMessage>(packet.MessageId, packet.SenderId, packet.ChannelId,
                                                        packet.Pinned, TimeOfNews(), packet.Text,
                                                        _known.ProfileOf(packet.SenderId)));
    ForgetOldMessages();
    _guilds.TellOfChat();
}

/// As the server does: the last ones stay, and what is pinned. Else a busy evening would slow the game down.
void GuildNews::ForgetOldMessages() {
    constexpr std::ptrdiff_t Kept = 200;
    auto& chat = *_known.GuildChat;
    if (std::ssize(chat) <= Kept) return;
    const auto recent = chat.end() - Kept;
    chat.erase(std::remove_if(chat.begin(), recent, [](auto& message) { return !message->Pinned; }), recent);
}

void GuildNews::OnGuildChatPinMessagePacket(const GuildChatPinMessagePacket& packet) {
    SetPinned(packet.MessageId, packet.ChannelId, true);
}

void GuildNews::OnGuildChatUnPinMessagePacket(const GuildChatUnPinMessagePacket& packet) {
    SetPinned(packet.MessageId, packet.ChannelId, false);
}

void GuildNews::SetPinned(std::int32_t messageId, std::int32_t channelId, bool pinned) {
    const auto message = _known.FindMessage(messageId);
    if (!message || message->ChannelId != channelId) return;
    message->Pinned = pinned;
    _guilds.TellOfChat();
}

/// The infos are the people concerned, and what else there is to say.
void GuildNews::AddHistoryEntry(GuildHistoryAction action, const People& people, const std::string& more) {
    if (!_known.GuildHistory || IsInHistory(action, people, more)) return;
    auto entry = MakeShared<HistoryEntry>(action, InfosOf(people, more), TimeOfNews());
    for (std::int32_t player : people) entry->UserMetaDatas.push_back(_known.ProfileOf(player));
    _known.GuildHistory->push_back(entry);
}

/// The history may have been loaded after something had happened, and before the open line tells of it. The
/// server's lines say the same, or more. Those made of news don't count: what is told twice happened twice.
bool GuildNews::IsInHistory(GuildHistoryAction action, const People& people, const std::string& more) const {
    if (!_known.GuildHistory) return false;
    const auto infos = InfosOf(people, more);
    const DateTime justNow = TimeOfNews() - TimeSpan::FromSeconds(10);
    const auto first = _known.GuildHistory->begin();
    return std::any_of(first, first + _known.LoadedHistory, [&](auto& entry) {
        auto& known = entry->ActionInfoData;
        return entry->Action == action && entry->At > justNow && known.size() >= infos.size() &&
               std::equal(infos.begin(), infos.end(), known.begin());
    });
}

/// Later than all lines so far: where this device's clock is slow, news would else stand far up among old
/// ones, and what comes within one frame would change places.
DateTime GuildNews::TimeOfNews() const {
    constexpr TimeSpan Next(1);
    const auto& chat = _known.GuildChat;
    const auto& history = _known.GuildHistory;
    DateTime time = App::Clock().UtcNow();
    if (chat && !chat->empty()) time = std::max(time, chat->back()->SendDateTime + Next);
    if (history && !history->empty()) time = std::max(time, history->back()->At + Next);
    return time;
}

}  // namespace game
