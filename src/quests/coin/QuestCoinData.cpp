#include "quests/coin/QuestCoinData.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

REGISTER(QuestCoinData);
REGISTER(QuestCoinPredefinedData);

void QuestCoinData::CheckContent() const {
    if (QuestTierSettings.empty()) throw std::runtime_error("needs QuestTierSettings");
    if (AllowedMaxItems < 1) throw std::runtime_error("AllowedMaxItems needs 1 at least");
    for (auto& tier : QuestTierSettings)
        if (tier.MinLevel < 1 || tier.MaxLevel < tier.MinLevel)
            throw std::runtime_error("a tier's levels go from MinLevel, which is 1 at least, up to MaxLevel");
}

void QuestCoinPredefinedData::CheckContent() const {
    if (QuestObjectives.empty()) throw std::runtime_error("needs QuestObjectives");
}

}  // namespace game
