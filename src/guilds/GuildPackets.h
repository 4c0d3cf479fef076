#pragma once

#include <string>

#include "core/net/push/PacketRegistry.h"
#include "engine/base/DateTime.h"
#include "guilds/GuildRecords.h"

/// What the server tells about guilds on the open line. It knows each packet by its number, and the members
/// by these names. Members of a guild hear of all that happens in it, also of what they did themselves.
namespace game {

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
    DateTime ValidUntil, CreatedAt;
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

/// All of them, as the open line needs to know them.
Map<std::int32_t, PacketType> GuildPacketRegistry();

}  // namespace game
