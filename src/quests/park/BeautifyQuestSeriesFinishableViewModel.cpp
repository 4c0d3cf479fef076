#include "quests/park/BeautifyQuestSeriesFinishableViewModel.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "park/service/BeautifyService.h"
#include "story/StoryService.h"

namespace game {

REGISTER(BeautifyQuestSeriesFinishableViewModel);

namespace {

/// Whose wish lies on the board; where all have been delivered, who asked last.
const std::string& WhoCheers(const QuestSeriesSaveData& series) {
    for (auto& quest : series.Quests)
        if (quest->CurrentState == QuestState::Active && quest->Submittable()) return quest->ProviderName;
    return series.Quests.back()->ProviderName;
}

}  // namespace

void BeautifyQuestSeriesFinishableViewModel::Created() {
    for (Button* button : {&*_buttonBeautify, &Need<Button>()})
        button->OnClicked.Add(this, &BeautifyQuestSeriesFinishableViewModel::GoAndBuild);
}

void BeautifyQuestSeriesFinishableViewModel::SetData(Shared<QuestSeriesSaveData> series) {
    _series = series;
    const std::string& name = WhoCheers(*series);
    if (std::exchange(_providerName, name) == name && _provider) return;
    if (_provider) _provider->SetActive(false);  // it is there until the end of the frame
    _providerContainer->DestroyChildren();
    auto& characters = GetService<StoryService>().StoryCharacters();
    auto* character = characters.Find(name);
    if (!character) character = &characters.At("Momo");
    _provider = Instantiate((*character)->CharacterPrefab, *_providerContainer);
    _provider->SetBool("Cleared", true);
}

void BeautifyQuestSeriesFinishableViewModel::GoAndBuild() {
    _provider->SetTrigger("Finished");
    GameManager::Instance->StartGameState(GameState::Beautify);
    GetService<BeautifyService>().LeadTo(_series->BeautifyObject->Name());
}

}  // namespace game
