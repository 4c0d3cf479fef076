#include "quests/views/QuestEntries.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/QuestService.h"
#include "quests/special/SpecialQuestService.h"
#include "quests/views/SpecialQuestStartViewModel.h"
#include "ui/UIService.h"

namespace game {

REGISTER(QuestEntries);

void QuestEntries::AllRegistered() {
    GetService<QuestService>().OnActiveQuestsUpdated.Add(this, &QuestEntries::Refresh);
    GetService<SpecialQuestService>().OnQuestUnlocked.Add(this, &QuestEntries::Refresh);
    GetService<MergeGridService>().OnSubmitItemsForMission.Add(this, &QuestEntries::RememberDelivered);
    auto& events = GetService<EventService>();
    events.OnEventStarted.Add(this, &QuestEntries::EventsChanged);
    events.OnEventEnded.Add(this, &QuestEntries::EventsChanged);
}

/// The cards at once, since a wish may have lost its thing to another one. The row follows when it can.
void QuestEntries::Refresh() {
    for (auto& card : _cards) card->Refresh();
    GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget().NewRefresh();
}

void QuestEntries::EventsChanged() {
    for (auto& card : _cards)
        card->ShowRewards(GetService<QuestService>().RewardsFor(*card->QuestSaveData()));
}

bool QuestEntries::HoldsHeader() const {
    return std::any_of(_cards.begin(), _cards.end(), [](auto& card) { return card->IsSayingGoodbye(); });
}

void QuestEntries::RememberDelivered(const std::vector<Shared<BaseMergeObject>>& things) {
    _delivered.clear();
    for (auto& thing : things) _delivered.push_back({thing->View()->Position(), thing->Template->Sprite});
}

void QuestEntries::Deliver(const Ref<QuestViewModel>& card) {
    const Shared<QuestSaveData> quest = card->QuestSaveData();
    auto& quests = GetService<QuestService>();
    const auto rewards = quests.RewardsFor(*quest);
    const bool isDelivered = quest->Type == QuestType::SpecialQuest
                                 ? GetService<SpecialQuestService>().FinishSpecialQuest()
                                 : quests.TryFinishQuest(quest);
    if (isDelivered) card->SayGoodbye(std::exchange(_delivered, {}), rewards);
}

std::vector<HeaderEntry> QuestEntries::HeaderEntries(SceneObject& row) {
    UpdateCards(row);
    SpecialQuestStartViewModel::Update(_offer, _specialQuestStartViewModelPrefab, row);
    std::vector<HeaderEntry> entries;
    if (_offer) entries.push_back({.Place = HeaderPlace::Offer, .Object = _offer->Object()});
    for (auto& card : _cards) {
        const bool isReady = card->QuestSaveData()->Submittable();
        const bool isSpecial = card->QuestSaveData()->Type == QuestType::SpecialQuest;
        entries.push_back({.Place = !isSpecial ? HeaderPlace::Quest
                                    : isReady  ? HeaderPlace::Ready
                                               : HeaderPlace::Waiting,
                           .Object = card->Object(),
                           .WantsAttention = isReady,
                           .Hint = isReady ? &card->ButtonSubmit().Object() : nullptr});
    }
    return entries;
}

void QuestEntries::UpdateCards(SceneObject& row) {
    auto quests = GetService<QuestService>().GetAllCurrentQuests();
    std::erase_if(quests, [](auto& quest) { return quest->Type == QuestType::Beautify; });
    std::erase_if(_cards, [&](auto& card) {
        if (Contains(quests, card->QuestSaveData())) return false;
        card->Object().Destroy();
        return true;
    });
    for (auto& quest : quests) {
        const bool isShown = std::any_of(_cards.begin(), _cards.end(),
                                         [&](auto& card) { return card->QuestSaveData() == quest; });
        if (!isShown) AddCard(quest, row);
    }
    std::stable_sort(_cards.begin(), _cards.end(), [](auto& a, auto& b) {
        return a->QuestSaveData()->FinishedInPercent() > b->QuestSaveData()->FinishedInPercent();
    });
}

void QuestEntries::AddCard(const Shared<QuestSaveData>& quest, SceneObject& row) {
    const bool isSpecial = quest->Type == QuestType::SpecialQuest;
    const Ref<QuestViewModel> card =
        Instantiate(isSpecial ? _specialQuestViewModelPrefab : _questViewModelPrefab, row);
    _cards.push_back(card);
    card->SetQuestData(quest, GetService<QuestService>().RewardsFor(*quest));
    card->ButtonSubmit().OnClicked.Add(this, [this, card] { Deliver(card); });
}

}  // namespace game
