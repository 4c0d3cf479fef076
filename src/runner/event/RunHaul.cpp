#include "runner/event/RunHaul.h"

namespace game {

RunHaul RunHaul::Of(std::vector<CollectedItem> collected) {
    RunHaul haul;
    for (auto& [item, count] : collected) {
        haul.Score += item->GetScore() * count;
        haul.UpgradeCurrency += item->GetUpgradeCurrency() * count;
    }
    haul.Collected = std::move(collected);
    return haul;
}

}  // namespace game
