#pragma once

#include "guilds/GuildRecords.h"

/// Who is named in what the server tells of guilds.
namespace game {

using People = std::vector<std::int32_t>;

/// The players in a list of members, messages or the like: `PeopleIn(guild.Members, &GuildMember::UserId)`
template <class List, class Record>
People PeopleIn(const List& list, std::int32_t Record::*player) {
    People people;
    for (auto& record : list) people.push_back((*record).*player);
    return people;
}

/// In the order of their profiles there; 0 is nobody.
People PeopleIn(const HistoryEntry& entry);

}  // namespace game
