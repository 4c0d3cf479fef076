#include "guilds/GuildService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GuildService);

void GuildService::GetCurrentUsersGuild() {}
void GuildService::CreateGuild(GuildPostData) {}
void GuildService::UpdateGuildMetadata(GuildPostData) {}
void GuildService::GetPaginatedGuildSuggestion(std::int32_t) {}
void GuildService::SearchForGuilds(const std::string&, std::int32_t) {}
void GuildService::ApplyToGuild(const Shared<GuildMetadata>&, const std::string&) {}
void GuildService::AcceptInvitationToGuild(std::int32_t) {}
void GuildService::DeclineInvitationToGuild(std::int32_t, bool) {}
void GuildService::SearchUserNames(const std::string&, std::int32_t) {}
void GuildService::InviteToGuild(std::int32_t, const std::string&) {}
void GuildService::AcceptUserApplicationToGuild(std::int32_t) {}
void GuildService::DeclineUserApplicationToGuild(std::int32_t, bool) {}
void GuildService::LeaveGuild() {}
void GuildService::KickMemberFromGuild(std::int32_t) {}
void GuildService::SetMemberRole(std::int32_t, MemberRole) {}
void GuildService::SendGuildChatMessage(const std::string&) {}
void GuildService::PinGuildChatMessage(std::int32_t) {}
void GuildService::UnPinGuildChatMessage(std::int32_t) {}

}  // namespace game
