#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/net/profiles/UserData.h"
#include "engine/base/Shared.h"
#include "guilds/GuildProtocol.h"

/// What the server tells about guilds. The profiles in these records come from another of its interfaces:
/// `GuildService` fills them in, and leaves out those that can't be read.
namespace game {

struct GuildMember {
    std::int32_t UserId = 0;
    MemberRole Role = MemberRole::MEMBER;
    std::optional<UserData> UserMetaData;

    static constexpr std::string_view JsonNames[] = {"userId", "role"};
    BOOST_DESCRIBE_CLASS(GuildMember, (), (UserId, Role), (), ())
};

struct GuildMetadata {
    std::int32_t Id = 0;
    std::string Tag;
    std::string Name;
    std::string Description;
    std::string LanguageCode;         // empty: all languages
    bool InstantJoinAllowed = false;  // whoever asks is in
    std::vector<Shared<GuildMember>> Members;

    static constexpr std::string_view JsonNames[] = {"id",           "tag",  "name",   "description",
                                                     "languageCode", "open", "members"};
    BOOST_DESCRIBE_CLASS(GuildMetadata, (),
                         (Id, Tag, Name, Description, LanguageCode, InstantJoinAllowed, Members), (), ())
};

struct ChatMessage {
    std::int32_t MessageId = 0;
    std::int32_t SenderId = 0;
    std::int32_t ChannelId = 0;
    bool Pinned = false;
    DateTime SendDateTime;
    std::string Text;
    std::optional<UserData> UserMetaData;

    static constexpr std::string_view JsonNames[] = {"messageId", "senderId", "channelId",
                                                     "pinned",    "sendAt",   "text"};
    BOOST_DESCRIBE_CLASS(ChatMessage, (), (MessageId, SenderId, ChannelId, Pinned, SendDateTime, Text), (),
                         ())
};

/// Somebody has come or gone, or something is different now. Questions between people aren't for everybody.
bool ConcernsAll(GuildHistoryAction action);

/// A line of the guild's history.
struct HistoryEntry {
    GuildHistoryAction Action = GuildHistoryAction::CREATE;
    std::vector<std::string> ActionInfoData;  // first the ids of the one or two people concerned
    DateTime At;
    std::vector<std::optional<UserData>> UserMetaDatas;  // of those people, in that order

    static constexpr std::string_view JsonNames[] = {"action", "infos", "at"};
    BOOST_DESCRIBE_CLASS(HistoryEntry, (), (Action, ActionInfoData, At), (), ())
};

/// An application or an invitation that waits for its answer.
struct Recruitment {
    std::int32_t UserId = 0;
    Shared<GuildMetadata> Guild;  // none when it could not be read
    game::RequestingSide RequestingSide = game::RequestingSide::USER;
    std::string Text;
    DateTime RequestTime;
    std::optional<UserData> UserMetaData;

    static constexpr std::string_view JsonNames[] = {"userId", "guildMetadata", "requestingSide", "text",
                                                     "ttl"};
    BOOST_DESCRIBE_CLASS(Recruitment, (), (UserId, Guild, RequestingSide, Text, RequestTime), (), ())
};

/// What a founder decides, and what can be changed later.
struct GuildPostData {
    std::string Tag;
    std::string Name;
    std::string LanguageCode;
    std::string Description;
    bool Open = false;

    static constexpr std::string_view JsonNames[] = {"tag", "name", "languageCode", "description", "open"};
    BOOST_DESCRIBE_CLASS(GuildPostData, (), (Tag, Name, LanguageCode, Description, Open), (), ())
};

/// One page of guilds.
struct GuildSearchResponse {
    std::int32_t TotalEntriesCount = 0;
    std::int32_t PageAmount = 0;  // the number of the last page
    std::int32_t CurrentPage = 0;
    std::vector<Shared<GuildMetadata>> Guilds;

    static constexpr std::string_view JsonNames[] = {"total", "lastPage", "currentPage", "items"};
    BOOST_DESCRIBE_CLASS(GuildSearchResponse, (), (TotalEntriesCount, PageAmount, CurrentPage, Guilds), (),
                         ())
};

}  // namespace game
