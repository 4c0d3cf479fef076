#include "guilds/GuildRequests.h"

#include "core/net/PercentEncoded.h"
#include "engine/base/Log.h"
#include "engine/describe/Json.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

using Form = NetworkRequest::Form;

/// To somebody, without a text only as an answer.
struct GuildRecruitmentPostData {
    std::int32_t Id = 0;
    std::string ApplicationText;

    static constexpr std::string_view JsonNames[] = {"id", "text"};
    BOOST_DESCRIBE_CLASS(GuildRecruitmentPostData, (), (Id, ApplicationText), (), ())
};

struct ChangeUserRolePostData {
    std::int32_t UserId = 0;
    std::string NewRole;

    static constexpr std::string_view JsonNames[] = {"targetUserId", "newRole"};
    BOOST_DESCRIBE_CLASS(ChangeUserRolePostData, (), (UserId, NewRole), (), ())
};

Form Get(std::string path) { return {.ServerAPI = "guilds", .Method = std::move(path)}; }

/// Anything but a question. Without another word, 200 is the only success.
Form Do(RequestOperator verb, std::string path, int accepts = 200) {
    return {.RequestOperator = verb, .ServerAPI = "guilds", .Method = std::move(path), .Accepts = accepts};
}

template <class Data>
Form Post(std::string path, const Data& data, int accepts = 200) {
    Form form = Do(RequestOperator::Post, std::move(path), accepts);
    form.Body = ToJson(data);
    form.ContentType = "application/json";
    return form;
}

GuildPostData WithUpperCaseTag(GuildPostData guild) {
    for (char& letter : guild.Tag) letter = static_cast<char>(std::toupper(letter));
    return guild;
}

constexpr int AnySuccess = 0, NoContent = 204;

std::string Path(std::string_view action, std::int32_t id) {
    return std::string(action) + "/" + std::to_string(id);
}
std::string Path(std::string_view action, std::int32_t id, bool block) {
    return Path(action, id) + (block ? "/1" : "/0");
}

}  // namespace

GetLoggedUserGuildMetadataRequest::GetLoggedUserGuildMetadataRequest() : RequestFor(Get("metadata")) {}

void GetLoggedUserGuildMetadataRequest::RequestFailed(const NetworkResponse& response) {
    constexpr int NoGuild = 404, NoGuildYet = 403;
    if (response.StatusCode == NoGuild) return Report(response, true);
    if (response.StatusCode != NoGuildYet) return RequestFor::RequestFailed(response);
    std::int64_t end = 0;
    const Problems problems = FromJson(response.Text, end);
    if (problems.empty()) {
        _hoppingCooldownEnd = DateTime::FromUnixSeconds(end);
    } else {
        Log::Error("[GuildService] EXCEPTION when trying to parse response ", Shortened(response.Text),
                   " from ", LogName(), "\n ", problems.front());
    }
    Report(response, problems.empty());
}

GetGuildMetadataRequest::GetGuildMetadataRequest(std::int32_t guildId)
    : RequestFor(Get(Path("metadata", guildId))) {}

GetUserGuildMetadataRequest::GetUserGuildMetadataRequest(std::int32_t userId)
    : RequestFor(Get(Path("metadata/user", userId))) {}

GetGuildMembersRequest::GetGuildMembersRequest(std::int32_t guildId)
    : RequestFor(Get(Path("members", guildId))) {}

GuildPostRequest::GuildPostRequest(std::string path, GuildPostData guild)
    : RequestFor(Post(std::move(path), WithUpperCaseTag(std::move(guild)))) {}

void GuildPostRequest::RequestFailed(const NetworkResponse& response) {
    NetworkResponse told = response;
    for (int status : {101, 102, 103}) {
        if (response.StatusCode == 400 && response.Text == std::to_string(status)) told.StatusCode = status;
    }
    RequestFor::RequestFailed(told);
}

SearchGuildsRequest::SearchGuildsRequest(std::string_view languageCode, std::int32_t page,
                                         std::string_view searchKeyword)
    : RequestFor(Get("search?page=" + std::to_string(page) + "&lang=" + PercentEncoded(languageCode) +
                     "&query=" + PercentEncoded(searchKeyword))) {}

ApplyToGuildRequest::ApplyToGuildRequest(std::int32_t guildId, const std::string& text)
    : NetworkRequest(Post("apply", GuildRecruitmentPostData{guildId, text}, AnySuccess)) {}

InviteUserToGuildRequest::InviteUserToGuildRequest(std::int32_t userId, const std::string& text)
    : NetworkRequest(Post("invite", GuildRecruitmentPostData{userId, text}, AnySuccess)) {}

DeleteApplyToGuildRequest::DeleteApplyToGuildRequest(std::int32_t userId, bool block)
    : NetworkRequest(Do(RequestOperator::Delete, Path("apply", userId, block), NoContent)) {}

DeleteInviteToGuildRequest::DeleteInviteToGuildRequest(std::int32_t guildId, bool block)
    : NetworkRequest(Do(RequestOperator::Delete, Path("invite", guildId, block), NoContent)) {}

GetRecruitmentsRequest::GetRecruitmentsRequest(bool forGuild)
    : RequestFor(Get(std::string("recruitments?forGuild=") + (forGuild ? "1" : "0"))) {}

LeaveGuildRequest::LeaveGuildRequest() : NetworkRequest(Do(RequestOperator::Delete, "leave")) {}

KickUserFromGuildRequest::KickUserFromGuildRequest(std::int32_t userToKick)
    : NetworkRequest(Do(RequestOperator::Post, Path("kick", userToKick), NoContent)) {}

ChangeMemberRoleRequest::ChangeMemberRoleRequest(std::int32_t userId, MemberRole role)
    : NetworkRequest(Post("roles/change", ChangeUserRolePostData{userId, NameOf(role)})) {}

GetGuildHistoryRequest::GetGuildHistoryRequest() : RequestFor(Get("history")) {}

GetChatMessagesRequest::GetChatMessagesRequest() : RequestFor(Get("chat")) {}

SendMessageRequest::SendMessageRequest(const std::string& message)
    : NetworkRequest({.RequestOperator = RequestOperator::Post,
                      .ServerAPI = "guilds",
                      .Method = "chat",
                      .Body = message}) {}

PinChatMessageRequest::PinChatMessageRequest(std::int32_t messageId)
    : NetworkRequest(Do(RequestOperator::Put, Path("chat/pin", messageId))) {}

UnpinChatMessageRequest::UnpinChatMessageRequest(std::int32_t messageId)
    : NetworkRequest(Do(RequestOperator::Put, Path("chat/unpin", messageId))) {}

}  // namespace game
