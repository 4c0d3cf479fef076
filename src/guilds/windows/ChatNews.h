#pragma once

#include <optional>
#include <utility>

#include "guilds/GuildRecords.h"
#include "guilds/PeopleIn.h"

namespace game {

/// Tells whether something new stands in the guild's chat. Whoever comes back from a pause asks the server
/// for all of it anew, and mostly hears what is known.
class ChatNews {
 public:
    /// Since the last call. What is heard of a guild first is new as well.
    bool HaveCome();
    /// Messages and history have been there.
    bool KnowsAll() const { return _known.Messages && _known.Event; }

 private:
    struct Latest {
        // The number of the last one, and how many are pinned
        std::optional<std::pair<std::int32_t, std::ptrdiff_t>> Messages;
        std::optional<std::pair<GuildHistoryAction, People>> Event;
        bool operator==(const Latest&) const = default;
    };
    Latest _known;
};

}  // namespace game
