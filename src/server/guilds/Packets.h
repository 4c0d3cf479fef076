#pragma once

#include <boost/describe.hpp>
#include <cstdint>
#include <string>

namespace server {

// What games hear of guilds on their lines. They know each packet by its number, and its members by these
// names.

struct GuildGotNewMemberPacket {
    static constexpr int Number = 100;
    std::int32_t UserId;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMemberPacket, (), (UserId))

struct GuildInviteDeniedPacket {
    static constexpr int Number = 101;
    std::int32_t InvitedUserId, InviterUserId;
};
BOOST_DESCRIBE_STRUCT(GuildInviteDeniedPacket, (), (InvitedUserId, InviterUserId))

struct GuildGotApplicationPacket {
    static constexpr int Number = 102;
    std::int32_t UserId;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotApplicationPacket, (), (UserId, Text))

struct GuildMetadataUpdatePacket {
    static constexpr int Number = 103;
    std::int32_t UserId;  // who changed it
    std::string Tag, Name, Description, LanguageCode;
    bool Open;
};
BOOST_DESCRIBE_STRUCT(GuildMetadataUpdatePacket, (), (UserId, Tag, Name, Description, LanguageCode, Open))

struct GuildMemberKickedPacket {
    static constexpr int Number = 104;
    std::int32_t KickedUserId, ResponsibleUserId;
};
BOOST_DESCRIBE_STRUCT(GuildMemberKickedPacket, (), (KickedUserId, ResponsibleUserId))

struct GuildMemberLeftPacket {
    static constexpr int Number = 105;
    std::int32_t UserId;
};
BOOST_DESCRIBE_STRUCT(GuildMemberLeftPacket, (), (UserId))

struct GuildDeniedApplicationPacket {
    static constexpr int Number = 106;
    std::int32_t DeniedUser, ResponsibleUser, GuildId;
};
BOOST_DESCRIBE_STRUCT(GuildDeniedApplicationPacket, (), (DeniedUser, ResponsibleUser, GuildId))

struct GuildMemberRoleChangedPacket {
    static constexpr int Number = 107;
    std::int32_t ResponsibleUserId, ChangedUserId;
    std::int32_t NewAssignedRole;  // the number of a `MemberRole`
};
BOOST_DESCRIBE_STRUCT(GuildMemberRoleChangedPacket, (), (ResponsibleUserId, ChangedUserId, NewAssignedRole))

struct GuildGotInvitePacket {
    static constexpr int Number = 108;
    std::int32_t InvitedUserId, InviterUserId, GuildId;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotInvitePacket, (), (InvitedUserId, InviterUserId, GuildId, Text))

struct GuildGotNewMemberFromRecruitmentPacket {
    static constexpr int Number = 109;
    std::int32_t NewMemberUserId, InviterUserId;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMemberFromRecruitmentPacket, (), (NewMemberUserId, InviterUserId))

struct GuildUserRevokeApplicationPacket {
    static constexpr int Number = 110;
    std::int32_t UserId;
};
BOOST_DESCRIBE_STRUCT(GuildUserRevokeApplicationPacket, (), (UserId))

struct GuildGotNewMessagePacket {
    static constexpr int Number = 200;
    std::int32_t MessageId, SenderId, ChannelId;
    bool Pinned;
    std::string Text;
};
BOOST_DESCRIBE_STRUCT(GuildGotNewMessagePacket, (), (MessageId, SenderId, ChannelId, Pinned, Text))

struct GuildChatPinMessagePacket {
    static constexpr int Number = 201;
    std::int32_t MessageId, ChannelId;
};
BOOST_DESCRIBE_STRUCT(GuildChatPinMessagePacket, (), (MessageId, ChannelId))

struct GuildChatUnPinMessagePacket {
    static constexpr int Number = 202;
    std::int32_t MessageId, ChannelId;
};
BOOST_DESCRIBE_STRUCT(GuildChatUnPinMessagePacket, (), (MessageId, ChannelId))

}  // namespace server
