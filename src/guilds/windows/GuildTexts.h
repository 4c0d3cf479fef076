#pragma once

#include <cstdint>
#include <string>

namespace game {

struct GuildMetadata;
struct Recruitment;
class GuildService;

// How the windows speak of guilds, everywhere in the same words.

/// "[DUCK] Duckpond Club"
std::string GuildNameText(const GuildMetadata& guild);
/// "Language: en", or that all are welcome.
std::string GuildLanguageText(const std::string& languageCode);
/// How many of the ten places are taken: "8/10".
std::string GuildMembersText(const GuildMetadata& guild);
/// When somebody has asked, in UTC.
std::string RequestTimeText(const Recruitment& recruitment);
/// Why somebody can't come into the player's guild, by the server's answer.
std::string WhyNotInvitedText(std::int64_t code);

// Of the player's own guild, in whole words.

/// "Members: 8/10"
std::string MemberCountText(const GuildService& guilds);
/// "Applications: 3"
std::string ApplicationCountText(const GuildService& guilds);

}  // namespace game
