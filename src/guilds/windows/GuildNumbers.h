#pragma once

#include <string>

namespace game {

class GuildService;

// What the window of a guild counts, in words.
/// "Members: 8/10"
std::string MemberCountText(const GuildService& guilds);
/// "Applications: 3"
std::string ApplicationCountText(const GuildService& guilds);

}  // namespace game
