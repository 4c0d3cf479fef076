#include "quests/special/SpecialQuestService.h"

#include <stdexcept>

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
#include "merge/board/MergeGridService.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"
#include "park/data/BeautifyObjectData.h"

namespace game {

REGISTER(SpecialQuestService);
REGISTER(SpecialQuestData);

namespace {

/// Whoever still had a source of such things, or a wish for one, could do nothing with it.
void CheckRetired(ItemType type, const std::vector<ItemType>& retired) {
    for (auto& object : App::Content().All<BeautifyObjectData>()) {
        for (auto& stage : object->BeautifyObjectVisualData) {
            for (auto& price : stage->Prices()) {
                auto kind = App::Content().TryGet<MergeObjectTemplate>(price.ItemIdentifier);
                if (kind && kind->Type == type)
                    throw std::runtime_error(object->Name() + " takes " + price.ItemIdentifier +
                                             ", which it takes out of play");
            }
        }
    }
    for (auto& line : App::Content().All<MergeLineTemplate>()) {
        if (line->Type == type && line->IsCoinQuestMergeLine)
            throw std::runtime_error("quests for coins may ask for " + NameOf(type) +
                                     ", which it takes out of play");
        if (Contains(retired, line->Type)) continue;
        for (auto& kind : line->Objects) {
            auto source = kind.As<const SourceMergeObjectTemplate>();
            if (source && !source->IsBox() && source->Gives(type))
                throw std::runtime_error(kind->Identifier() + " gives " + NameOf(type) +
                                         ", which it takes out of play");
        }
    }
}

}  // namespace

void SpecialQuestData::CheckContent() const {
    for (auto& needed : NeededItems)
        if (StartReward.empty()) needed.Kind->CheckCanBeMade();  // else it may bring what leads there
    for (ItemType type : RemoveAfterFinish) CheckRetired(type, RemoveAfterFinish);
}

void SpecialQuestService::AllRegistered() {
    GetService<SaveService>().Keep(this, "SpecialQuestServiceSaveData", &SpecialQuestService::_save);
}

Routine SpecialQuestService::Load() {
    for (auto& solved : _save.SolvedSpecialQuests) {
        if (auto data = App::Content().TryGet<SpecialQuestData>(solved)) RemoveTypes(*data);
    }
    if (auto& running = _save.ActiveSpecialQuestIdentifier) {
        auto data = App::Content().TryGet<SpecialQuestData>(*running);
        data ? Begin(data) : running.reset();
    }
    co_return;
}

void SpecialQuestService::AllInitialized() {
    Unlock();
    ReplaceLostSource();
    GetService<StatisticService>().OnStatisticUpdated.Add(this, [this] {
        if (!_active) Unlock();
    });
}

void SpecialQuestService::Unlock() {
    for (auto& data : App::Content().All<SpecialQuestData>()) {
        const bool isKnown =
            data == _active || Contains(_unlocked, data) || Contains(_save.SolvedSpecialQuests, data->Name());
        if (isKnown || !data->StartCondition.IsReached()) continue;
        _unlocked.push_back(data);
        OnQuestUnlocked.Raise(*data);
    }
}

/// The hens of "Chick&Wolf" live in a source that no other quest and no chest gives.
void SpecialQuestService::ReplaceLostSource() {
    constexpr const char* Source = "merge_reward_source_chicken&wolf_4";
    const bool isRunning = _save.ActiveSpecialQuestIdentifier == "Chick&Wolf";
    if (isRunning && !GetService<MergeGridService>().HasSourceForMergeObject(ItemType::ChickWolf, false) &&
        GetService<InventoryService>().GetInventoryItemStackableAmount(Source) == 0)
        CreditItem(Source, 1);
}

bool SpecialQuestService::StartSpecialQuest() {
    if (_active || _unlocked.empty()) return false;
    const auto data = _unlocked[0];
    _unlocked.erase(_unlocked.begin());
    Begin(data);
    const std::string& identifier = data->Name();
    auto& statistics = GetService<StatisticService>();
    if (statistics.GetStatisticAmount("SpecialQuestStarted_" + identifier) == 0) {
        statistics.IncreaseStatistic("SpecialQuestStarted_" + identifier, 1);
        TrackEvent("sq_started_" + identifier);
        for (auto& item : data->StartReward) CreditItem(item.ItemIdentifier, item.ItemAmount);
    }
    OnQuestStarted.Raise(*data);
    return true;
}

void SpecialQuestService::Begin(const Shared<const SpecialQuestData>& data) {
    _active = data;
    _save.ActiveSpecialQuestIdentifier = data->Name();
    _quest = MakeShared<QuestSaveData>();
    _quest->Identifier = data->Name();
    _quest->Type = QuestType::SpecialQuest;
    _quest->ProviderName = data->QuestCharacter->CharacterName;
    _quest->CurrentState = QuestState::Active;
    for (auto& needed : data->NeededItems) _quest->QuestObjectives.emplace_back(needed.Kind, needed.Amount);
}

bool SpecialQuestService::FinishSpecialQuest() {
    if (!_active) return false;
    const auto data = _active;
    const auto quest = _quest;
    // Beforehand, so that nobody counts again what has just been handed in.
    quest->CurrentState = QuestState::Finished;
    if (!GetService<MergeGridService>().TrySubmitObjectsForQuest(quest->QuestObjectives, {}, false)) {
        quest->CurrentState = QuestState::Active;
        return false;
    }
    _active = nullptr;
    _quest = nullptr;
    _save.ActiveSpecialQuestIdentifier.reset();
    _save.SolvedSpecialQuests.push_back(data->Name());
    if (data->AutoCreditRewardItems)
        for (auto& item : data->RewardItems) CreditItem(item.ItemIdentifier, item.ItemAmount);
    RemoveTypes(*data);
    for (ItemType type : data->RemoveAfterFinish) {
        GetService<MergeGridService>().RemoveItemType(type);
        GetService<MergeInventoryService>().RemoveItemType(type);
    }
    OnQuestFinished.Raise(*data);
    GetService<StatisticService>().IncreaseStatistic("SpecialQuestFinished_" + data->Name(), 1);
    TrackEvent("sq_finished_" + data->Name());
    return true;
}

void SpecialQuestService::RemoveTypes(const SpecialQuestData& data) {
    for (ItemType type : data.RemoveAfterFinish)
        if (!Contains(_removedItemTypes, type)) _removedItemTypes.push_back(type);
}

}  // namespace game
