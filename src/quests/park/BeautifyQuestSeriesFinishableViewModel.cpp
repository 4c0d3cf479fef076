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

void BeautifyQuestSeriesFinishableViewModel::Created() {
    for (Button* button : {&*_buttonBeautify, &Need<Button>()})
        button->OnClicked.Add(this, &BeautifyQuestSeriesFinishableViewModel::GoAndBuild);
}

void BeautifyQuestSeriesFinishableViewModel::SetData(Shared<QuestSeriesSaveData> series) {
    if (std::exchange(_series, series) == series) return;
    if (_provider) _provider->SetActive(false);  // it is there until the end of the frame
    _providerContainer->DestroyChildren();
    auto& characters = GetService<StoryService>().StoryCharacters();
    auto* character = characters.Find(series->Quests.back()->ProviderName);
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
