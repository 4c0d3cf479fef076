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
        case GuildHistoryAction::INVITE_USER:
        case GuildHistoryAction::DENY_INVITATION:
        case GuildHistoryAction::CREATE_APPLICATION:
        case GuildHistoryAction::DENY_APPLICATION:
        case GuildHistoryAction::DELETE:
            return false;
        default:
            return true;
    }
}

}  // namespace game
