#include "guilds/GuildRecords.h"

#include "engine/describe/Register.h"

namespace game {

// Answers may hold them only when their names are known.
REGISTER(GuildMember);
REGISTER(GuildMetadata);
REGISTER(ChatMessage);
REGISTER(HistoryEntry);
REGISTER(Recruitment);

bool ConcernsAll(GuildHistoryAction action) {
    switch (action) {
        case GuildHistoryAction::CREATE:
        case GuildHistoryAction::UPDATE:
        case GuildHistoryAction::OPEN_JOIN:
        case GuildHistoryAction::ACCEPT_INVITATION:
        case GuildHistoryAction::ACCEPT_APPLICATION:
        case GuildHistoryAction::CHANGE_ROLE:
        case GuildHistoryAction::LEAVE:
        case GuildHistoryAction::KICK:
            return true;
        default:  // also what only newer games have words for
            return false;
    }
}

}  // namespace game
