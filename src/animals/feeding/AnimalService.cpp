#include "animals/feeding/AnimalService.h"

#include <algorithm>

#include "animals/dressing/CustomizationService.h"
#include "animals/feeding/AnimalHome.h"
#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "story/scenes/CutsceneService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(AnimalService);

namespace {

constexpr std::int32_t ValueForAll = 10;  // of the pieces that a whole rarity likes

std::int32_t Held(const ItemId& item) {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
}

}  // namespace

void AnimalService::AllRegistered() {
    _animals = App::Content().All<AnimalData>();
    GetService<SaveService>().Keep(this, "AnimalServiceSaveData", &AnimalService::_save);
}

const AnimalSaveData* AnimalService::Find(const AnimalData& animal) const {
    return _save.AnimalSaveDataDictionary.Find(animal.Name());
}

AnimalSaveData& AnimalService::RecordOf(const AnimalData& animal) {
    AnimalSaveData& record = _save.AnimalSaveDataDictionary[animal.Name()];
    record.Identifier = animal.Name();
    return record;
}

/// Saves may know levels that there are no more.
std::int32_t AnimalService::LevelOf(const AnimalData& animal) const {
    const AnimalSaveData* record = Find(animal);
    return std::clamp(record ? record->Level : 1, 1, animal.HighestLevel());
}

std::int32_t AnimalService::ExperienceOf(const AnimalData& animal) const {
    return Held(animal.ExperienceItem());
}

std::int32_t AnimalService::NeededExperienceOf(const AnimalData& animal) const {
    return animal.LevelRewards.at(LevelOf(animal) - 1).Experience;
}

std::vector<AnimalPuzzleData> AnimalService::PiecesFor(const AnimalData& animal) const {
    std::vector<AnimalPuzzleData> pieces{{_puzzleItems.At(animal.Rarity), ValueForAll}};
    pieces.insert(pieces.end(), animal.AnimalPuzzleItems.begin(), animal.AnimalPuzzleItems.end());
    return pieces;
}

std::int32_t AnimalService::PiecesToLevelUp(const AnimalData& animal, const AnimalPuzzleData& piece) const {
    const std::int32_t missing = NeededExperienceOf(animal) - ExperienceOf(animal);
    const std::int32_t value = piece.AnimalPuzzleItemValue;
    return std::min(std::max(1, (missing + value - 1) / value), Held(piece.AnimalPuzzleItemIdentifier));
}

bool AnimalService::AddPuzzle(const AnimalData& animal, const AnimalPuzzleData& piece, std::int32_t amount) {
    const ItemId& item = piece.AnimalPuzzleItemIdentifier;
    if (amount <= 0 || Held(item) < amount) return false;
    GetService<InventoryService>().DecreaseInventoryItemStackable(item, amount);
    CreditEventItem(animal.ExperienceItem(), amount * piece.AnimalPuzzleItemValue);
    if (ExperienceOf(animal) < NeededExperienceOf(animal)) {
        OnAnimalExperience.Raise(animal);
    } else {
        LevelUp(animal);
    }
    return true;
}

void AnimalService::LevelUp(const AnimalData& animal) {
    std::int32_t level = LevelOf(animal);
    GetService<InventoryService>().DecreaseInventoryItemStackable(animal.ExperienceItem(),
                                                                  NeededExperienceOf(animal));
    if (level < animal.HighestLevel()) {
        RecordOf(animal).Level = ++level;
    } else {
        Give(animal.LastReward);
        CountReward(animal, level + 1);
    }
    const std::string counted = "Animal_" + animal.Name() + "_Level";
    GetService<StatisticService>().SetStatistic(counted, level);
    TrackEvent(counted + "_" + std::to_string(level));
    OnAnimalLevelUp.Raise(animal, level);
}

bool AnimalService::IsAnimalLevelUpPossible(const AnimalData& animal) const {
    std::int64_t experience = ExperienceOf(animal);
    for (auto& piece : PiecesFor(animal))
        experience += std::int64_t{piece.AnimalPuzzleItemValue} * Held(piece.AnimalPuzzleItemIdentifier);
    return experience >= NeededExperienceOf(animal);
}

bool AnimalService::IsClaimed(const AnimalData& animal, std::int32_t level) const {
    const AnimalSaveData* record = Find(animal);
    return record && Contains(record->ClaimedRewards, level);
}

void AnimalService::Claim(const AnimalData& animal, std::int32_t level) {
    if (level < 1 || level > LevelOf(animal) || IsClaimed(animal, level)) return;
    RecordOf(animal).ClaimedRewards.push_back(level);
    CountReward(animal, level);
    const AnimalRewardData& reward = animal.LevelRewards.at(level - 1);
    if (!reward.Rewards.empty()) return Give(reward.Rewards);
    if (reward.Cutscene) {
        GetService<CutsceneService>().StartCutscene(reward.Cutscene);
    } else {
        GetService<CustomizationService>().StartCustomizationWithObjectIdentifier(
            reward.CustomizationIdentifier);
    }
    GetService<PopupService>().CloseAllPopup();
}

/// The player has them before the popup says so.
void AnimalService::Give(const std::vector<EventItem>& rewards) {
    for (auto& reward : rewards) CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = rewards}, PopupLayer::Event);
}

void AnimalService::CountReward(const AnimalData& animal, std::int32_t level) {
    const std::string counted = "Animal_" + animal.Name() + "_ClaimedRewards_" + std::to_string(level);
    GetService<StatisticService>().IncreaseStatistic(counted, 1);
    TrackEvent(counted);
}

std::int32_t AnimalService::GetClaimableAmount(const AnimalData& animal) const {
    std::int32_t amount = 0;
    for (std::int32_t level = 1; level <= LevelOf(animal); ++level) amount += !IsClaimed(animal, level);
    return amount;
}

void AnimalService::SetSeen(const AnimalData& animal) { RecordOf(animal).UnlockSeen = true; }

bool AnimalService::IsWaiting(const AnimalData& animal) const {
    if (!animal.IsUnlocked()) return false;
    const AnimalSaveData* record = Find(animal);
    return !record || !record->UnlockSeen || GetClaimableAmount(animal) > 0 ||
           IsAnimalLevelUpPossible(animal);
}

}  // namespace game
