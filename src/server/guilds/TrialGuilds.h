#pragma once

#include "server/Api.h"

namespace server {

// For somebody who tries guilds alone: a few dozen of them, with people who have talked a lot. One can join
// as a member, and be owner and moderator in a guild of one's own, which some of these people want to join.

/// Does nothing to a database that has them.
void AddTrialGuilds(Desk& desk);

/// Has more people apply than there is room for.
void HaveTrialPeopleApply(std::int32_t guild, Desk& desk);

}  // namespace server
