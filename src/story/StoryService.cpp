#include "story/StoryService.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/ITutorial.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "story/dialogues/BaseStoryPopup.h"
#include "story/scenes/CutsceneService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(StoryService);

void StoryService::AllRegistered() {
    GetService<SaveService>().Keep(this, "StoryServiceSaveData", &StoryService::_progress);
}

Routine StoryService::Load() {
    co_await PreloadData<StoryCharacter>(_preloadLabelsCharacter, {this, &StoryService::CharacterLoaded});
    co_await PreloadData<StoryDialogue>(_preloadLabelsStory, {this, &StoryService::DialogueLoaded});
}

void StoryService::CharacterLoaded(Shared<const StoryCharacter> character) {
    _storyCharacters[character->CharacterName] = character;
}

void StoryService::DialogueLoaded(Shared<const StoryDialogue> dialogue) {
    _storyDialogues[dialogue->Name()] = dialogue;
    if (!Contains(_progress.TriggeredStoryDialogues, dialogue->Name())) _unseen.push_back(dialogue);
}

void StoryService::AllInitialized() {
    GetService<PopupService>().OnPopupClosed.Add(this, &StoryService::PopupClosed);
    // Before the interface comes back, if a dialogue follows the scene; also under an impatient finger, which
    // had nothing to touch meanwhile.
    GetService<CutsceneService>().OnCutsceneEnded.Add(this, &StoryService::ShowNext);
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &StoryService::StatisticUpdated);
    _turn = Turn(ByItself::Dialogue, this, &StoryService::IsDue);
    for (auto& dialogue : _unseen)
        if (dialogue->ConditionFulfilled()) TriggerStory(dialogue->Name());
}

bool StoryService::IsStoryReady() const {
    return std::any_of(_unseen.begin(), _unseen.end(),
                       [](auto& dialogue) { return dialogue->ConditionFulfilled(); });
}

void StoryService::StatisticUpdated(const std::string& name, std::int32_t amount) {
    for (auto& dialogue : _unseen) {
        const bool isDue = dialogue->StatisticName == name && dialogue->StatisticAmount <= amount;
        if (isDue && dialogue->TriggerType == StoryTriggerType::Statistic) TriggerStory(dialogue->Name());
    }
}

void StoryService::TriggerStory(const std::string& identifier) {
    const bool isUnseen = std::any_of(_unseen.begin(), _unseen.end(),
                                      [&](auto& dialogue) { return dialogue->Name() == identifier; });
    if (isUnseen && !Contains(_progress.StoryQueue, identifier)) _progress.StoryQueue.push_back(identifier);
}

/// On the board only when the player pauses: others needn't wait for that.
bool StoryService::IsDue() const {
    return !_progress.StoryQueue.empty() && !StoryActive() &&
           !GetService<ITutorial>().TutorialCurrentlyActive() &&
           (GameManager::Instance->GameState() == GameState::Beautify ||
            App::Clock().GameSeconds() >= _atWorkUntil);
}

/// What the player has just done is to be seen first, and a tutorial may follow another one.
void StoryService::LateInFrame() {
    constexpr double Rest = 0.3, AfterDrag = 1.2, AfterTap = 2.7;  // on a thing that they may read about
    const double now = App::Clock().GameSeconds();
    if (GetService<PopupService>().IsAnyPopupOpen())
        _atWorkUntil = now;
    else if (App::Pointer().Held() || App::Pointer().Released())
        _atWorkUntil = now + (GetService<InputService>().HasSlid() ? AfterDrag : AfterTap);
    if (App::Pointer().Held()) return;
    if (!_turn.HasCome()) _busyUntil = now;
    if (now - _busyUntil >= Rest) ShowNext();
}

void StoryService::ShowNext() {
    while (_turn.HasCome()) {
        auto& next = _progress.StoryQueue.front();
        auto* dialogue = _storyDialogues.Find(next);
        if (!dialogue) {  // the save is of a version that had it
            _progress.StoryQueue.erase(_progress.StoryQueue.begin());
        } else if ((*dialogue)->StopTriggerConditionFulfilled()) {
            StorySeen(next);
        } else {
            return Show(*dialogue);
        }
    }
}

/// It stays at the head of the queue until it has closed: no save is without it.
void StoryService::Show(const Shared<const StoryDialogue>& dialogue) {
    _shown = dialogue->Name();
    Guarded(*this, [&] { OpenStoryPopup(dialogue); });
    EndIfClosed();  // one that can't be shown must not hold up the others
    if (StoryActive()) OnStoryTriggered.Raise(dialogue->Name());
}

void StoryService::PopupClosed() {
    if (!TakesPart()) return;  // the game ends, and the next one begins with it
    EndIfClosed();
    if (!App::Pointer().Held()) ShowNext();  // or the finger may be moving something by now
}

/// Whoever has closed it.
void StoryService::EndIfClosed() {
    if (StoryActive() && !IsStoryPopupOpen()) StorySeen(_shown);
}

void StoryService::StorySeen(std::string identifier) {
    std::erase(_progress.StoryQueue, identifier);
    std::erase_if(_unseen, [&](auto& dialogue) { return dialogue->Name() == identifier; });
    _progress.TriggeredStoryDialogues.push_back(identifier);
    GetService<StatisticService>().IncreaseStatistic("Story_" + identifier, 1);
    if (_shown == identifier) _shown.clear();
    OnStorySeen.Raise(identifier);
}

}  // namespace game
