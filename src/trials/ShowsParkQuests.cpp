#include "trials/ShowsParkQuests.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "quests/park/BeautifyQuestSeriesFinishableViewModel.h"
#include "quests/park/SubmissionRewardViewModel.h"
#include "quests/QuestService.h"

namespace game {

REGISTER(ShowsParkQuests);

void ShowsParkQuests::Created() { ServiceCore::Instance->WhenStarted(this, &ShowsParkQuests::Begin); }

void ShowsParkQuests::Begin() {
    GetService<QuestService>().OnActiveQuestsUpdated.Add(this, &ShowsParkQuests::Refresh);
    GetService<BeautifyService>().OnBeautifyObjectVisualChanged.Add(this, &ShowsParkQuests::Refresh);
    _deliver->OnClicked.Add(this, &ShowsParkQuests::Deliver);
    _build->OnClicked.Add(this, [this] { GetService<BeautifyService>().Finish(*_object); });
    Refresh();
}

void ShowsParkQuests::Refresh() {
    _series = nullptr;
    for (auto& series : GetService<QuestService>().ActiveQuestSeries())
        if (series->BeautifyObject == _object->BeautifyObjectData()) _series = series;
    const bool isPaid = _series && _series->CurrentState == QuestState::Complete;
    _finishable->SetActive(isPaid);
    if (isPaid) _finishable->SetData(_series);
    _build->SetActive(isPaid);

    const auto quest = NextQuest();
    _deliver->SetActive(bool(quest));
    if (quest) {
        std::string wishes = quest->ProviderName + ":";
        for (auto& wish : quest->QuestObjectives)
            wishes += " " + Loca::Get(LocaTable::MergeObjectNames, wish.NeededItemId) + " " +
                      std::to_string(wish.ActualAmount) + "/" + std::to_string(wish.NeededAmount);
        _wishes->SetText(wishes);
        _deliver->SetInteractable(quest->Submittable());
    }

    std::size_t delivered = 0;
    if (_series)
        for (auto& other : _series->Quests) delivered += other->CurrentState == QuestState::Finished;
    for (std::size_t i = 0; i < _payouts.size(); ++i)
        _steps->Child(i).Need<SubmissionRewardViewModel>().SetData(_payouts[i], delivered);
}

Shared<QuestSaveData> ShowsParkQuests::NextQuest() const {
    if (!_series) return nullptr;
    for (auto& quest : _series->Quests)
        if (quest->CurrentState == QuestState::Active) return quest;
    return nullptr;
}

void ShowsParkQuests::Deliver() {
    if (auto quest = NextQuest()) GetService<QuestService>().TryFinishQuest(quest);
}

}  // namespace game
