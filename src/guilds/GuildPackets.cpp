#include "guilds/GuildPackets.h"

#include "engine/describe/Register.h"

namespace game {
namespace {

template <class... Packets>
Map<std::int32_t, PacketType> Numbered() {
    return {{Packets::Number, PacketType::Of<Packets>()}...};
}

}  // namespace

Map<std::int32_t, PacketType> GuildPacketRegistry() {
    return Numbered<GuildMetadataUpdatePacket, GuildGotNewMemberPacket,
                    GuildGotNewMemberFromRecruitmentPacket, GuildGotInvitePacket, GuildInviteDeniedPacket,
                    GuildGotApplicationPacket, GuildDeniedApplicationPacket, GuildMemberRoleChangedPacket,
                    GuildMemberLeftPacket, GuildMemberKickedPacket, GuildUserRevokeApplicationPacket,
                    GuildHelpRequestPacket, GuildHelpRequestHelpedPacket, GuildGotNewMessagePacket,
                    GuildChatPinMessagePacket, GuildChatUnPinMessagePacket>();
}

}  // namespace game
