#include "animals/feeding/AnimalData.h"

#include <stdexcept>

#include "animals/dressing/DressableAnimal.h"
#include "animals/feeding/AnimalHome.h"
#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AnimalData);

void AnimalData::CheckContent() const {
    for (auto& level : LevelRewards) {
        for (auto& piece : AnimalPuzzleItems) {
            if (piece.AnimalPuzzleItemValue >= level.Experience)
                throw std::runtime_error("each piece should be worth less than a level takes");
        }
        const int gifts = !level.Rewards.empty() + !level.CustomizationIdentifier.empty() + !!level.Cutscene;
        if (gifts != 1)
            throw std::runtime_error("each level needs Rewards, a CustomizationIdentifier or a Cutscene");
        if (!level.CustomizationIdentifier.empty())
            App::Content().Get<DressableAnimal>(level.CustomizationIdentifier);  // throws when there is none
        if (!level.GiftText.empty()) CheckText("Animal", level.GiftText);
        if (!level.Rewards.empty() && (level.GiftIcon || !level.GiftText.empty()))
            throw std::runtime_error("Rewards have pictures and texts already: no GiftIcon, no GiftText");
    }
    for (auto* description : {"Description_", "Description_Locked_"})
        CheckText("Animal", description + Name());
}

}  // namespace game
