#pragma once

#include <string>
#include <vector>

#include "core/net/profiles/ProfileRequests.h"
#include "core/net/push/PacketRegistry.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/base/Map.h"
#include "guilds/PeopleIn.h"

namespace game {

struct GetChatMessagesRequest;
struct GetGuildHistoryRequest;
struct GetRecruitmentsRequest;
struct GuildChatPinMessagePacket;
struct GuildChatUnPinMessagePacket;
struct GuildDeniedApplicationPacket;
struct GuildGotApplicationPacket;
struct GuildGotInvitePacket;
struct GuildGotNewMemberFromRecruitmentPacket;
struct GuildGotNewMemberPacket;
struct GuildGotNewMessagePacket;
struct GuildInviteDeniedPacket;
struct GuildMemberKickedPacket;
struct GuildMemberLeftPacket;
struct GuildMemberRoleChangedPacket;
struct GuildMetadataUpdatePacket;
struct GuildUserRevokeApplicationPacket;

/// The player's guild: its members, chat and history, who wants to join, and what the player can do about all
/// that. Nothing of it is saved. It is loaded when the game starts, and the open line keeps it up to date;
/// the signals tell of every change. The server decides: what isn't allowed here anyway does nothing, without
/// a word, so screens offer only what the player may do.
///
/// Signals hand out the whole list, or none when it could not be loaded. `Code` is the status with which the
/// server answered.
///
/// GuildService.cpp loads all this, GuildActions.cpp has what players do, GuildNews.cpp what they hear of
/// others, and GuildChat.cpp the chat.
class GuildService : public InitializableService, public UnlockAble, public IWebSocketPacketProvider {
 public:
    static constexpr std::size_t MaxMember = 10;

    using Chat = std::vector<Shared<ChatMessage>>;
    using History = std::vector<Shared<HistoryEntry>>;
    using Recruitments = std::vector<Shared<Recruitment>>;
    using Code = std::int64_t;
    /// The two ways in which an application or an invitation succeeds: the player is in, or the other side is
    /// asked.
    static constexpr Code Joined = 200, Waits = 204;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    // The guild
    /// False while the open line is down.
    bool IsAvailable() const { return _isAvailable; }
    bool UserInGuild() const { return static_cast<bool>(_ownGuildMetadata); }
    /// None without a guild.
    const Shared<GuildMetadata>& OwnGuildMetadata() const { return _ownGuildMetadata; }
    /// The player's own entry among the members; none when the server doesn't list it.
    const Shared<GuildMember>& OwnUser() const { return _ownUser; }
    /// Whether the player has the rights of that role.
    bool MayDecide(MemberRole least) const { return _ownUser && _ownUser->Role <= least; }
    /// Until then the player can't join a guild, but found one. `UnknownEnd` when the server didn't say.
    DateTime HoppingCooldownEnd() const { return _hoppingCooldownEnd; }
    static const DateTime UnknownEnd;  // later than any other

    Signal<> OnGuildUnlocked;
    Signal<bool> OnGuildAvailabilityChanged;
    Signal<const Shared<GuildMetadata>&> OnOwnGuildUpdated;  // none: no guild any more
    Signal<const std::vector<Shared<GuildMember>>&> OnOwnGuildMemberUpdated;
    /// Asks the server anew: for the guild, and then for all that belongs to it. `OnOwnGuildUpdated` follows
    /// in any case. When the server fails, what is known stays.
    void GetCurrentUsersGuild();
    /// Something could not be loaded, or an answer was lost. Guild windows that open then ask anew.
    bool IsOutdated() const { return _isOutdated; }

    // Founding and changing it
    Signal<bool, Code> OnCreateGuild;
    Signal<bool, Code> OnUserUpdatedOwnGuild;
    /// Stores nothing: reload the guild after a success.
    void CreateGuild(GuildPostData guild);
    void UpdateGuildMetadata(GuildPostData guild);

    // Looking for one
    Signal<const Shared<GuildSearchResponse>&> OnCurrentGuildPaginationUpdated;
    Signal<const Shared<GuildSearchResponse>&> OnGuildsSearched;
    const Shared<GuildSearchResponse>& CurrentPaginatedGuildSuggestions() const { return _suggestions; }
    const Map<std::int32_t, Shared<GuildSearchResponse>>& PaginatedGuildSuggestions() const {
        return _suggestionPages;
    }
    void GetPaginatedGuildSuggestion(std::int32_t page);
    void SearchForGuilds(const std::string& searchKeyword, std::int32_t page);

    // Joining one: what the player has sent and received while without a guild
    const Recruitments& UserRecruitments() const { return _userRecruitments; }
    Signal<const Recruitments&> OnUserRecruitmentsUpdated;
    Signal<bool, Code> OnApplyToGuild;
    Signal<bool> OnDeclineGuildRecruitment;
    void ApplyToGuild(const Shared<GuildMetadata>& guild, const std::string& text);
    void AcceptInvitationToGuild(std::int32_t guildId);
    void DeclineInvitationToGuild(std::int32_t guildId, bool block);

    // Letting others in: what waits for owner and moderators
    const Recruitments& GuildRecruitments() const { return _guildRecruitments; }
    Signal<const Recruitments&> OnGuildRecruitmentsUpdated;
    Signal<bool, Code> OnInviteToGuild;
    Signal<const Shared<UserSearchResponse>&> OnSearchedUsers;
    void SearchUserNames(const std::string& userNamePart, std::int32_t page);
    void InviteToGuild(std::int32_t userId, const std::string& text);
    void AcceptUserApplicationToGuild(std::int32_t userId);
    void DeclineUserApplicationToGuild(std::int32_t userId, bool block);

    // Members
    void LeaveGuild();
    void KickMemberFromGuild(std::int32_t userId);
    void SetMemberRole(std::int32_t userId, MemberRole newRole);

    // Chat and history, in the order in which they came; none when they could not be loaded
    const Shared<Chat>& GuildChat() const { return _guildChat; }
    const Shared<History>& GuildHistory() const { return _guildHistory; }
    Signal<const Shared<Chat>&> OnGuildMessagesUpdated;
    Signal<const Shared<History>&> OnGuildHistoryUpdated;
    Signal<> OnGuildMessagesPinLimitReached;
    Signal<const std::string&> OnGuildMessageNotSent;  // with its text
    /// It comes into the chat by the open line.
    void SendGuildChatMessage(const std::string& message);
    /// What the player has written and not sent, or what could not be sent. The window closes with the line,
    /// and the next one takes it up.
    const std::string& ChatDraft() const { return _chatDraft; }
    void SetChatDraft(std::string text) { _chatDraft = std::move(text); }
    void PinGuildChatMessage(std::int32_t messageId);
    void UnPinGuildChatMessage(std::int32_t messageId);

 private:
    using Tell = void (GuildService::*)();

    Map<std::int32_t, PacketType> GetPacketRegistry() const override;
    void AllRegistered() override;
    void Unlock() override;
    Routine Load() override;
    void SetAvailable(bool isAvailable);

    // Loading
    std::int32_t OwnGuildId() const { return _ownGuildMetadata ? _ownGuildMetadata->Id : 0; }
    Shared<GuildMember> FindMember(std::int32_t player) const;
    Routine LoadGuild();
    void SetOwnGuild(Shared<GuildMetadata> guild);
    template <class Request, class... Arguments>
    Routine LoadPart(People (GuildService::*take)(const Request&), Tell tell, int GuildService::*packets,
                     Arguments... arguments);
    void LoadUserRecruitments();
    People TakeUserRecruitments(const GetRecruitmentsRequest& load);
    void LoadGuildRecruitments();
    People TakeGuildRecruitments(const GetRecruitmentsRequest& load);
    void LoadHistory();
    People TakeHistory(const GetGuildHistoryRequest& load);
    void LoadChat();
    People TakeChat(const GetChatMessagesRequest& load);
    Routine Introduce(People people, Tell tell);
    void SetProfiles(const std::vector<UserData>& profiles);

    void TellOfGuild() { OnOwnGuildUpdated.Raise(_ownGuildMetadata); }
    void TellOfUserRecruitments() { OnUserRecruitmentsUpdated.Raise(_userRecruitments); }
    void TellOfGuildRecruitments() { OnGuildRecruitmentsUpdated.Raise(_guildRecruitments); }
    void TellOfHistory() { OnGuildHistoryUpdated.Raise(_guildHistory); }
    void TellOfChat() { OnGuildMessagesUpdated.Raise(_guildChat); }
    void TellOfMembersAndHistory();
    void TellOfRecruitmentsAndHistory();

    // What the player does
    enum class Failures { Told, Silent };  // of the server; what it refuses is always told
    void Report(NetworkRequest& request, Signal<bool, Code> GuildService::*signal,
                Failures failures = Failures::Told);
    void Do(const Shared<NetworkRequest>& request);
    void SearchGuilds(const std::string& text, std::int32_t page,
                      Callback<const Shared<GuildSearchResponse>&> found);
    void Invite(std::int32_t userId, const std::string& text, Failures failures);

    // What happens
    void Parted();
    void SetMetadata(const GuildPostData& data);
    void AddMember(std::int32_t player, GuildHistoryAction action, const People& people);
    void RemoveMember(std::int32_t player, GuildHistoryAction action, const People& people);
    void AddRecruitment(Recruitment recruitment, GuildHistoryAction action, const People& people);
    void Declined(RequestingSide side, std::int32_t player, std::int32_t member, GuildHistoryAction action,
                  const People& people);
    Shared<Recruitment> FindRecruitment(std::int32_t player) const;
    void RemoveRecruitment(const Shared<Recruitment>& recruitment);
    void RemoveUserRecruitment(RequestingSide side, std::int32_t guildId);
    void AddHistoryEntry(GuildHistoryAction action, const People& people, const std::string& more = "");
    bool IsInHistory(GuildHistoryAction action, const People& people, const std::string& more = "") const;
    Shared<ChatMessage> FindMessage(std::int32_t id) const;
    void ForgetOldMessages();
    void SetPinned(std::int32_t messageId, std::int32_t channelId, bool pinned);
    std::optional<UserData> ProfileOf(std::int32_t player) const;
    DateTime TimeOfNews() const;

    template <class Packet>
    void Hear(void (GuildService::*handler)(const Packet&));
    void OnGuildGotNewMemberPacket(const GuildGotNewMemberPacket& packet);
    void OnGuildGotNewMemberFromRecruitmentPacket(const GuildGotNewMemberFromRecruitmentPacket& packet);
    void OnGuildMetadataUpdatePacket(const GuildMetadataUpdatePacket& packet);
    void OnGuildMemberKickedPacket(const GuildMemberKickedPacket& packet);
    void OnGuildMemberLeftPacket(const GuildMemberLeftPacket& packet);
    void OnGuildMemberRoleChangedPacket(const GuildMemberRoleChangedPacket& packet);
    void OnGuildGotInvitePacket(const GuildGotInvitePacket& packet);
    void OnGuildInviteDeniedPacket(const GuildInviteDeniedPacket& packet);
    void OnGuildGotApplicationPacket(const GuildGotApplicationPacket& packet);
    void OnGuildDeniedApplicationPacket(const GuildDeniedApplicationPacket& packet);
    void OnGuildUserRevokeApplicationPacket(const GuildUserRevokeApplicationPacket& packet);
    void OnGuildGotNewMessagePacket(const GuildGotNewMessagePacket& packet);
    void OnGuildChatPinMessagePacket(const GuildChatPinMessagePacket& packet);
    void OnGuildChatUnPinMessagePacket(const GuildChatUnPinMessagePacket& packet);

    BOOST_DESCRIBE_CLASS(GuildService, (InitializableService, UnlockAble), (), (), ())

    bool _isAvailable = true, _isOutdated = false;
    Shared<GuildMetadata> _ownGuildMetadata;
    Shared<GuildMember> _ownUser;
    DateTime _hoppingCooldownEnd;
    Shared<GuildSearchResponse> _suggestions;
    Map<std::int32_t, Shared<GuildSearchResponse>> _suggestionPages;
    Recruitments _userRecruitments, _guildRecruitments;
    Shared<Chat> _guildChat;
    std::string _chatDraft;
    Shared<History> _guildHistory;
    // How many packets have come. An answer that was under way when one came may lack what it told.
    int _guildPackets = 0, _chatPackets = 0;
};

}  // namespace game
