#pragma once

#include <string>
#include <vector>

#include "core/net/profiles/ProfileRequests.h"
#include "core/net/push/PacketRegistry.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/base/Map.h"
#include "guilds/GuildState.h"

namespace game {

class GuildNews;
struct GetChatMessagesRequest;
struct GetGuildHistoryRequest;
struct GetRecruitmentsRequest;

/// The player's guild: its members, chat and history, who wants to join, and what the player can do about all
/// that. Nothing of it is saved. It is loaded when the game starts, and the open line keeps it up to date;
/// the signals tell of every change. The server decides: what isn't allowed here anyway does nothing, without
/// a word, so screens offer only what the player may do.
///
/// Signals hand out the whole list, or none when it could not be loaded. `Code` is the status with which the
/// server answered.
///
/// What players do returns its request, for whoever waits for the answer to just that; none where the player
/// may not. The signals tell of everybody's answers.
///
/// GuildService.cpp loads all this, GuildActions.cpp has what players do, and GuildChat.cpp what they say.
/// What they hear of others is the business of `GuildNews`.
class GuildService : public InitializableService, public UnlockAble, public IWebSocketPacketProvider {
 public:
    static constexpr std::size_t MaxMember = 10;

    using Chat = GuildState::Chat;
    using History = GuildState::History;
    using Recruitments = GuildState::Recruitments;
    using Code = std::int64_t;
    /// The two ways in which an application or an invitation succeeds: the player is in, or the other side is
    /// asked.
    static constexpr Code Joined = 200, Waits = 204;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    // The guild
    /// False while the open line is down.
    bool IsAvailable() const { return _isAvailable; }
    bool UserInGuild() const { return static_cast<bool>(_known.OwnGuildMetadata); }
    /// None without a guild.
    const Shared<GuildMetadata>& OwnGuildMetadata() const { return _known.OwnGuildMetadata; }
    /// The player's own entry among the members; none when the server doesn't list it.
    const Shared<GuildMember>& OwnUser() const { return _known.OwnUser; }
    /// Whether the player has the rights of that role.
    bool MayDecide(MemberRole least) const { return _known.OwnUser && _known.OwnUser->Role <= least; }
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
    /// Something could not be loaded, an answer was lost, or the game was away. The next window of the guilds
    /// asks anew, or the next news does.
    bool IsOutdated() const { return _isOutdated; }
    /// Who the members are now. Nobody tells when one has another name or face, or was there again.
    void GetMemberProfiles();

    // Founding and changing it
    Signal<bool, Code> OnCreateGuild;
    Signal<bool, Code> OnUserUpdatedOwnGuild;
    /// Stores nothing: reload the guild after a success.
    void CreateGuild(GuildPostData guild);
    Shared<NetworkRequest> UpdateGuildMetadata(GuildPostData guild);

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
    const Recruitments& UserRecruitments() const { return _known.UserRecruitments; }
    Signal<const Recruitments&> OnUserRecruitmentsUpdated;
    /// Asks for them anew. Nobody tells when a guild that has asked is no more, or has another name.
    void GetUserRecruitments();
    Signal<bool, Code> OnApplyToGuild;
    Signal<bool> OnDeclineGuildRecruitment;
    Shared<NetworkRequest> ApplyToGuild(const Shared<GuildMetadata>& guild, const std::string& text);
    Shared<NetworkRequest> AcceptInvitationToGuild(std::int32_t guildId);
    void DeclineInvitationToGuild(std::int32_t guildId, bool block);

    // Letting others in: what waits for owner and moderators
    const Recruitments& GuildRecruitments() const { return _known.GuildRecruitments; }
    Signal<const Recruitments&> OnGuildRecruitmentsUpdated;
    Signal<bool, Code> OnInviteToGuild;
    Signal<const Shared<UserSearchResponse>&> OnSearchedUsers;
    void SearchUserNames(const std::string& userNamePart, std::int32_t page);
    Shared<NetworkRequest> InviteToGuild(std::int32_t userId, const std::string& text);
    Shared<NetworkRequest> AcceptUserApplicationToGuild(std::int32_t userId);
    void DeclineUserApplicationToGuild(std::int32_t userId, bool block);

    // Members
    void LeaveGuild();
    void KickMemberFromGuild(std::int32_t userId);
    void SetMemberRole(std::int32_t userId, MemberRole newRole);

    // Chat and history, in the order in which they came; none when they could not be loaded
    const Shared<Chat>& GuildChat() const { return _known.GuildChat; }
    const Shared<History>& GuildHistory() const { return _known.GuildHistory; }
    Signal<const Shared<Chat>&> OnGuildMessagesUpdated;
    Signal<const Shared<History>&> OnGuildHistoryUpdated;
    Signal<> OnGuildMessagesPinLimitReached;
    Signal<const std::string&> OnGuildMessageNotSent;  // with its text
    /// It comes into the chat by the open line.
    void SendGuildChatMessage(const std::string& message);
    /// What the player has written and not sent: the window closes with the line, and the next one takes it
    /// up. Where nothing is being written, the oldest message that could not be sent stands there again.
    const std::string& ChatDraft();
    void SetChatDraft(std::string text) { _chatDraft = std::move(text); }
    Shared<NetworkRequest> PinGuildChatMessage(std::int32_t messageId);
    void UnPinGuildChatMessage(std::int32_t messageId);

 private:
    friend class GuildNews;
    using Tell = void (GuildService::*)();

    Map<std::int32_t, PacketType> GetPacketRegistry() const override;
    void AllRegistered() override;
    void Unlock() override;
    void AppPaused(bool paused) override;
    Routine Load() override;
    void SetAvailable(bool isAvailable);

    // Loading
    Routine LoadGuild();
    void SetOwnGuild(Shared<GuildMetadata> guild);
    void Parted();
    template <class Request, class... Arguments>
    Routine LoadPart(People (GuildService::*take)(const Request&), Tell tell, int GuildState::*packets,
                     Arguments... arguments);
    People TakeUserRecruitments(const GetRecruitmentsRequest& load);
    void GetGuildRecruitments();
    void CheckApplications(const NetworkResponse& answer);
    People TakeGuildRecruitments(const GetRecruitmentsRequest& load);
    void GetGuildHistory();
    People TakeHistory(const GetGuildHistoryRequest& load);
    void GetGuildChat();
    People TakeChat(const GetChatMessagesRequest& load);
    Routine AddInvitation(std::int32_t guildId, std::string text);
    Routine Introduce(People people, Tell tell);

    void TellOfGuild() { OnOwnGuildUpdated.Raise(OwnGuildMetadata()); }
    void TellOfUserRecruitments() { OnUserRecruitmentsUpdated.Raise(UserRecruitments()); }
    /// Only who may answer them: others would find marks that lead to nothing.
    void TellOfGuildRecruitments() {
        if (MayDecide(MemberRole::MODERATOR)) OnGuildRecruitmentsUpdated.Raise(GuildRecruitments());
    }
    void TellOfHistory() { OnGuildHistoryUpdated.Raise(GuildHistory()); }
    void TellOfChat();
    void TellOfMembers() { OnOwnGuildMemberUpdated.Raise(OwnGuildMetadata()->Members); }
    void TellOfMembersAndHistory();
    void TellOfRecruitmentsAndHistory();

    /// A message whose sending got no good answer. It may have been said all the same: then it stands in the
    /// chat, after the one with that number.
    struct UnsentMessage {
        std::string Text;
        std::int32_t After = 0;
    };
    bool WasSaid(const UnsentMessage& message) const;

    // What the player does
    enum class Failures { Told, Silent };  // of the server; what it refuses is always told
    void Report(NetworkRequest& request, Signal<bool, Code> GuildService::*signal, Failures failures);
    Shared<NetworkRequest> Do(Shared<NetworkRequest> request);
    Routine AwaitNews(int before);
    void DoAmongMembers(const Shared<NetworkRequest>& request);
    void SearchGuilds(const std::string& text, std::int32_t page,
                      Callback<const Shared<GuildSearchResponse>&> found);
    void SetMetadata(const GuildPostData& data);
    void RemoveUserRecruitment(RequestingSide side, std::int32_t guildId);

    BOOST_DESCRIBE_CLASS(GuildService, (InitializableService, UnlockAble), (), (), ())

    GuildState _known;
    Shared<GuildNews> _news;
    bool _isAvailable = true, _isOutdated = false;
    DateTime _hoppingCooldownEnd;
    Shared<GuildSearchResponse> _suggestions;
    Map<std::int32_t, Shared<GuildSearchResponse>> _suggestionPages;
    std::string _chatDraft;
    std::vector<UnsentMessage> _unsentMessages;
    UnsentMessage _returnedMessage;  // the one that the player was given to write on
};

}  // namespace game
