#include "trials/TrialHeaderEntries.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(TrialHeaderEntry);
REGISTER(TrialHeaderEntries);

std::vector<HeaderEntry> TrialHeaderEntries::HeaderEntries(SceneObject& row) {
    for (auto* card : Object().AllInChildren<TrialHeaderEntry>(true)) {
        card->Object().SetParent(row, false);
        _cards.emplace_back(card);
    }
    std::vector<HeaderEntry> entries;
    for (auto& card : _cards) {
        if (card->IsOver) continue;
        entries.push_back({.Place = card->Place,
                           .Object = card->Object(),
                           .WantsAttention = card->WantsAttention,
                           .Hint = card->WantsAttention ? &card->Object() : nullptr});
    }
    return entries;
}

}  // namespace game
