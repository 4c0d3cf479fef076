#include "guilds/GuildRecords.h"

#include "engine/describe/Register.h"

namespace game {

// Answers may hold them only when their names are known.
REGISTER(GuildMember);
REGISTER(GuildMetadata);
REGISTER(ChatMessage);
REGISTER(HistoryEntry);
REGISTER(Recruitment);

}  // namespace game
