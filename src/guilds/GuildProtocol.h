#pragma once

#include <boost/describe.hpp>
#include <cstdint>
#include <string>

#include "engine/base/DateTime.h"

/// What the game and its server call alike when they speak of guilds. Both include this file, so it knows
/// nothing of either.
///
/// A packet is what the server tells by itself, on the open line; members of a guild hear of all that happens
/// in it, also of what they did themselves. It travels under its number, and its members under their names.
/// To add one, describe it here, send it with `Tell` (src/server/guilds/Guild.h), and say in GuildNews.cpp
/// what it changes.
namespace game {

/// Rights go by the number: the owner may do all, moderators nearly all. Packets have the number, answers the
/// name.
enum class MemberRole : std::int32_t { OWNER, MODERATOR, MEMBER };
BOOST_DESCRIBE_ENUM(MemberRole, OWNER, MODERATOR, MEMBER)

/// Who asked: a player to be let in, or a guild for a player.
enum class RequestingSide : std::int32_t { USER, GUILD };
BOOST_DESCRIBE_ENUM(RequestingSide, USER, GUILD)

/// What a line of a guild's history tells. It names the players concerned first, then what else there is to
/// say.
enum class GuildHistoryAction : std::int32_t {
    CREATE,
    UPDATE,  // "newTag", "newName", "newDescription", "newLang" or "open", and the new value
    OPEN_JOIN,
    INVITE_USER,
    ACCEPT_INVITATION,
    DENY_INVITATION,  // and whether the guild may not ask again
    CREATE_APPLICATION,
    ACCEPT_APPLICATION,
    DENY_APPLICATION,  // and whether the player may not ask again
    CHANGE_ROLE,       // and the new one
    LEAVE,
    KICK,
    DELETE
};
BOOST_DESCRIBE_ENUM(GuildHistoryAction, CREATE, UPDATE, OPEN_JOIN, INVITE_USER, ACCEPT_INVITATION,
                    DENY_INVITATION, CREATE_APPLICATION, ACCEPT_APPLICATION, DENY_APPLICATION, CHANGE_ROLE,
                    LEAVE, KICK, DELETE)

/// Somebody has joined an open guild.
struct GuildGotNewMemberPacket {
    static constexpr std::int32_t Number = 100;
    std::int32_t UserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMemberPacket, (), (UserId))

struct GuildInviteDeniedPacket {
    static constexpr std::int32_t Number = 101;
    std::int32_t InvitedUserId = 0, InviterUserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildInviteDeniedPacket, (), (InvitedUserId, InviterUserId))

struct GuildGotApplicationPacket {
    static constexpr std::int32_t Number = 102;
    std::int32_t UserId = 0;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotApplicationPacket, (), (UserId, Text))

struct GuildMetadataUpdatePacket {
    static constexpr std::int32_t Number = 103;
    std::int32_t UserId = 0;  // who changed it
    std::string Tag, Name, Description, LanguageCode;
    bool Open = false;
};
BOOST_DESCRIBE_STRUCT(GuildMetadataUpdatePacket, (), (UserId, Tag, Name, Description, LanguageCode, Open))

struct GuildMemberKickedPacket {
    static constexpr std::int32_t Number = 104;
    std::int32_t KickedUserId = 0, ResponsibleUserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildMemberKickedPacket, (), (KickedUserId, ResponsibleUserId))

struct GuildMemberLeftPacket {
    static constexpr std::int32_t Number = 105;
    std::int32_t UserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildMemberLeftPacket, (), (UserId))

/// Also for the player whose application it was.
struct GuildDeniedApplicationPacket {
    static constexpr std::int32_t Number = 106;
    std::int32_t DeniedUser = 0, ResponsibleUser = 0, GuildId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildDeniedApplicationPacket, (), (DeniedUser, ResponsibleUser, GuildId))

struct GuildMemberRoleChangedPacket {
    static constexpr std::int32_t Number = 107;
    std::int32_t ResponsibleUserId = 0, ChangedUserId = 0;
    MemberRole NewAssignedRole = MemberRole::MEMBER;
};
BOOST_DESCRIBE_STRUCT(GuildMemberRoleChangedPacket, (), (ResponsibleUserId, ChangedUserId, NewAssignedRole))

/// Also for who is invited.
struct GuildGotInvitePacket {
    static constexpr std::int32_t Number = 108;
    std::int32_t InvitedUserId = 0, InviterUserId = 0, GuildId = 0;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotInvitePacket, (), (InvitedUserId, InviterUserId, GuildId, Text))

/// An application or an invitation was accepted.
struct GuildGotNewMemberFromRecruitmentPacket {
    static constexpr std::int32_t Number = 109;
    std::int32_t NewMemberUserId = 0, InviterUserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMemberFromRecruitmentPacket, (), (NewMemberUserId, InviterUserId))

/// The applicant has joined without an answer, here or elsewhere.
struct GuildUserRevokeApplicationPacket {
    static constexpr std::int32_t Number = 110;
    std::int32_t UserId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildUserRevokeApplicationPacket, (), (UserId))

/// Members will be able to help each other. Until then nobody listens.
struct GuildHelpRequestPacket {
    static constexpr std::int32_t Number = 120;
    std::int32_t Id = 0, UserId = 0, NeededHelp = 0;
    engine::DateTime ValidUntil, CreatedAt;
};
BOOST_DESCRIBE_STRUCT(GuildHelpRequestPacket, (), (Id, UserId, NeededHelp, ValidUntil, CreatedAt))

struct GuildHelpRequestHelpedPacket {
    static constexpr std::int32_t Number = 121;
    std::int32_t Id = 0, NeededHelp = 0;
};
BOOST_DESCRIBE_STRUCT(GuildHelpRequestHelpedPacket, (), (Id, NeededHelp))

struct GuildGotNewMessagePacket {
    static constexpr std::int32_t Number = 200;
    std::int32_t MessageId = 0, SenderId = 0, ChannelId = 0;
    bool Pinned = false;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMessagePacket, (), (MessageId, SenderId, ChannelId, Pinned, Text))

struct GuildChatPinMessagePacket {
    static constexpr std::int32_t Number = 201;
    std::int32_t MessageId = 0, ChannelId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildChatPinMessagePacket, (), (MessageId, ChannelId))

struct GuildChatUnPinMessagePacket {
    static constexpr std::int32_t Number = 202;
    std::int32_t MessageId = 0, ChannelId = 0;
};
BOOST_DESCRIBE_STRUCT(GuildChatUnPinMessagePacket, (), (MessageId, ChannelId))

}  // namespace game
