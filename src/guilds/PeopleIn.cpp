#include "guilds/PeopleIn.h"

#include <charconv>

namespace game {
namespace {

std::size_t CountPeople(GuildHistoryAction action) {
    using enum GuildHistoryAction;
    switch (action) {
        case INVITE_USER:
        case ACCEPT_INVITATION:
        case DENY_INVITATION:
        case ACCEPT_APPLICATION:
        case DENY_APPLICATION:
        case CHANGE_ROLE:
        case KICK:
            return 2;
        case DELETE:
            return 0;
        default:
            return 1;
    }
}

}  // namespace

People PeopleIn(const HistoryEntry& entry) {
    People people(CountPeople(entry.Action));
    for (std::size_t i = 0; i < people.size() && i < entry.ActionInfoData.size(); ++i) {
        const std::string& text = entry.ActionInfoData[i];
        std::from_chars(text.data(), text.data() + text.size(), people[i]);
    }
    return people;
}

}  // namespace game
