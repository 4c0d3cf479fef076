#pragma once

#include <string>
#include <vector>

#include "core/net/profiles/ProfileRequests.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/base/Map.h"
#include "guilds/GuildRecords.h"

namespace game {

/// The player's guild: its members, chat and history, who wants to join, and what the player can do about all
/// that. Nothing of it is saved. It is loaded when the game starts, and the open line keeps it up to date;
/// the signals tell of every change. The server decides: what isn't allowed here anyway does nothing, without
/// a word, so screens offer only what the player may do.
///
/// Signals hand out the whole list, or none when it could not be loaded. `Code` is the status with which the
/// server answered.
class GuildService : public InitializableService, public UnlockAble {
 public:
    static constexpr std::size_t MaxMember = 10;

    using Chat = std::vector<Shared<ChatMessage>>;
    using History = std::vector<Shared<HistoryEntry>>;
    using Recruitments = std::vector<Shared<Recruitment>>;
    using Code = std::int64_t;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    // The guild
    /// False while the open line is down.
    bool IsAvailable() const { return _isAvailable; }
    bool UserInGuild() const { return static_cast<bool>(_ownGuildMetadata); }
    /// None without a guild.
    const Shared<GuildMetadata>& OwnGuildMetadata() const { return _ownGuildMetadata; }
    /// The player's own entry among the members; none when the server doesn't list it.
    const Shared<GuildMember>& OwnUser() const { return _ownUser; }
    /// Until then the player can't join a guild, but found one.
    DateTime HoppingCooldownEnd() const { return _hoppingCooldownEnd; }

    Signal<> OnGuildUnlocked;
    Signal<bool> OnGuildAvailabilityChanged;
    Signal<const Shared<GuildMetadata>&> OnOwnGuildUpdated;  // none: no guild any more
    Signal<const std::vector<Shared<GuildMember>>&> OnOwnGuildMemberUpdated;
    /// Asks the server anew.
    void GetCurrentUsersGuild();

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
    /// It comes into the chat by the open line.
    void SendGuildChatMessage(const std::string& message);
    void PinGuildChatMessage(std::int32_t messageId);
    void UnPinGuildChatMessage(std::int32_t messageId);

 private:
    BOOST_DESCRIBE_CLASS(GuildService, (InitializableService, UnlockAble), (), (), ())

    bool _isAvailable = true;
    Shared<GuildMetadata> _ownGuildMetadata;
    Shared<GuildMember> _ownUser;
    DateTime _hoppingCooldownEnd;
    Shared<GuildSearchResponse> _suggestions;
    Map<std::int32_t, Shared<GuildSearchResponse>> _suggestionPages;
    Recruitments _userRecruitments, _guildRecruitments;
    Shared<Chat> _guildChat;
    Shared<History> _guildHistory;
};

}  // namespace game
