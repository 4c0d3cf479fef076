#pragma once

#include "core/net/push/PacketRegistry.h"
#include "guilds/GuildProtocol.h"
#include "guilds/GuildState.h"

namespace game {

class GuildService;

/// Hears on the open line what happens in the player's guild, and changes what is known of it; most of it
/// becomes a line of the guild's history, too. Owned by `GuildService`, whose signals tell the screens.
///
/// All of it counts at once, in the order in which it came. Screens hear of somebody new a moment later, when
/// their name is known, too.
class GuildNews : public Owner {
 public:
    /// Listens from now on.
    explicit GuildNews(GuildService& guilds);

    // What each packet changes. The list in GuildNews.cpp has them all.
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

 private:
    void AddMember(std::int32_t player, GuildHistoryAction action, const People& people);
    void RemoveMember(std::int32_t player, GuildHistoryAction action, const People& people);
    void AddRecruitment(Recruitment recruitment, GuildHistoryAction action, const People& people);
    void Declined(RequestingSide side, std::int32_t player, std::int32_t member, GuildHistoryAction action,
                  const People& people);
    void RemoveRecruitment(const Shared<Recruitment>& recruitment);
    void ForgetOldMessages();
    void SetPinned(std::int32_t messageId, std::int32_t channelId, bool pinned);
    void AddHistoryEntry(GuildHistoryAction action, const People& people, const std::string& more = "");
    bool IsInHistory(GuildHistoryAction action, const People& people, const std::string& more = "") const;
    DateTime TimeOfNews() const;

    GuildService& _guilds;
    GuildState& _known;
};

/// All packets of guilds, as the open line needs to know them.
Map<std::int32_t, PacketType> GuildPacketRegistry();

}  // namespace game
