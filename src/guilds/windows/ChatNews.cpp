#include "guilds/windows/ChatNews.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "guilds/GuildService.h"

namespace game {

bool ChatNews::HaveCome() {
    auto& guilds = GetService<GuildService>();
    Latest now = _known;  // what an answer that got lost leaves open is as it was
    if (const auto& chat = guilds.GuildChat()) {
        const auto pinned = std::ranges::count(*chat, true, [](auto& message) { return message->Pinned; });
        now.Messages = {chat->empty() ? 0 : chat->back()->MessageId, pinned};
    }
    if (const auto& history = guilds.GuildHistory()) {
        now.Event.emplace();
        for (auto& entry : *history)
            if (ConcernsAll(entry->Action)) now.Event = {entry->Action, PeopleIn(*entry)};
    }
    return std::exchange(_known, now) != now;
}

}  // namespace game
