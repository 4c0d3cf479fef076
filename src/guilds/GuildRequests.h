#pragma once

#include <string>
#include <vector>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "guilds/GuildRecords.h"

/// What the game asks the server's "guilds" API, and does there.
namespace game {

/// Makes a request and sends it, for routines that wait for the answer.
template <class Request, class... Arguments>
Shared<Request> Ask(const Arguments&... arguments) {
    auto request = MakeShared<Request>(arguments...);
    GetService<NetworkService>().SendRequest(request);
    return request;
}

/// The player's own guild. Having none is an answer, too.
class GetLoggedUserGuildMetadataRequest : public RequestFor<Shared<GuildMetadata>> {
 public:
    GetLoggedUserGuildMetadataRequest();

    /// For who is in none: until when they can't join one; "never" when they can.
    DateTime HoppingCooldownEnd() const { return _hoppingCooldownEnd; }

    void RequestFailed(const NetworkResponse& response) override;

 private:
    DateTime _hoppingCooldownEnd;
};

/// Any guild, or that of any player. Having none is an error here.
struct GetGuildMetadataRequest : RequestFor<Shared<GuildMetadata>> {
    explicit GetGuildMetadataRequest(std::int32_t guildId);
};
struct GetUserGuildMetadataRequest : RequestFor<Shared<GuildMetadata>> {
    explicit GetUserGuildMetadataRequest(std::int32_t userId);
};
/// The members of any guild.
struct GetGuildMembersRequest : RequestFor<std::vector<Shared<GuildMember>>> {
    explicit GetGuildMembersRequest(std::int32_t guildId);
};

/// Founds a guild, or changes the player's own. What the server refuses for its tag, name or description has
/// the status 101, 102 or 103: HTTP has other uses for these, so they come as the text of a 400.
class GuildPostRequest : public RequestFor<GuildMetadata> {
 public:
    void RequestFailed(const NetworkResponse& response) override;

 protected:
    GuildPostRequest(std::string path, GuildPostData guild);
};
struct CreateGuildRequest : GuildPostRequest {
    explicit CreateGuildRequest(const GuildPostData& guild) : GuildPostRequest("create", guild) {}
};
struct UpdateGuildRequest : GuildPostRequest {
    explicit UpdateGuildRequest(const GuildPostData& guild) : GuildPostRequest("", guild) {}
};

/// One page of the guilds whose tags or names contain a text. Those of that language come first.
struct SearchGuildsRequest : RequestFor<GuildSearchResponse> {
    SearchGuildsRequest(std::string_view languageCode, std::int32_t page, std::string_view searchKeyword);
};

/// Whether the server has decided against what somebody asked, rather than failed.
inline bool IsRefusal(std::int64_t status) { return status == 404 || status == 409 || status == 410; }

// The player asks a guild, or their guild a player. Without a text both only accept what the other has asked.
// 200: they have come together. 204: the question waits for its answer.
struct ApplyToGuildRequest : NetworkRequest {
    ApplyToGuildRequest(std::int32_t guildId, const std::string& text);
};
struct InviteUserToGuildRequest : NetworkRequest {
    InviteUserToGuildRequest(std::int32_t userId, const std::string& text);
};
/// Declines an application; a block keeps the player from asking again.
struct DeleteApplyToGuildRequest : NetworkRequest {
    DeleteApplyToGuildRequest(std::int32_t userId, bool block);
};
/// Declines an invitation.
struct DeleteInviteToGuildRequest : NetworkRequest {
    DeleteInviteToGuildRequest(std::int32_t guildId, bool block);
};
/// What waits for an answer: of the player's guild, or of the player.
struct GetRecruitmentsRequest : RequestFor<std::vector<Shared<Recruitment>>> {
    explicit GetRecruitmentsRequest(bool forGuild);
};

struct LeaveGuildRequest : NetworkRequest {
    LeaveGuildRequest();
};
struct KickUserFromGuildRequest : NetworkRequest {
    explicit KickUserFromGuildRequest(std::int32_t userToKick);
};
struct ChangeMemberRoleRequest : NetworkRequest {
    ChangeMemberRoleRequest(std::int32_t userId, MemberRole role);
};

struct GetGuildHistoryRequest : RequestFor<std::vector<Shared<HistoryEntry>>> {
    GetGuildHistoryRequest();
};
struct GetChatMessagesRequest : RequestFor<std::vector<Shared<ChatMessage>>> {
    GetChatMessagesRequest();
};
struct SendMessageRequest : NetworkRequest {
    explicit SendMessageRequest(const std::string& message);
};
struct PinChatMessageRequest : NetworkRequest {
    explicit PinChatMessageRequest(std::int32_t messageId);
};
struct UnpinChatMessageRequest : NetworkRequest {
    explicit UnpinChatMessageRequest(std::int32_t messageId);
};

}  // namespace game
