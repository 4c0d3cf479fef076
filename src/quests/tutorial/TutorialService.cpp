#include "quests/tutorial/TutorialService.h"

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "park/service/BeautifyService.h"
#include "quests/tutorial/TutorialHUD.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "ui/popup/PopupGate.h"
#include "ui/UIService.h"

namespace game {

REGISTER(TutorialService);

void TutorialService::AllRegistered() {
    GetService<SaveService>().Keep(this, "TutorialSaveData", &TutorialService::_tutorialSave);
}

/// Once the player has eyes for it.
Routine TutorialService::Begin() {
    co_await Until{[] { return GetService<PopupGate>().IsPlayerFree(); }};
    for (auto* tutorial : Object().AllInChildren<TutorialTemplate>()) {
        if (IsFinished(*tutorial)) {
            tutorial->Object().Destroy();
            continue;
        }
        _tutorials.emplace_back(tutorial);
        tutorial->OnDue.Add(this, &TutorialService::StartNext);
        tutorial->Init();
    }
    GameManager::Instance->OnChangeGameState.Add(this, &TutorialService::StartNext);
    StartNext();
}

bool TutorialService::IsFinished(const TutorialTemplate& tutorial) const {
    auto* saved = _tutorialSave.TutorialSaves.Find(tutorial.TutorialId());
    return (saved && saved->Finished) ||
           GetService<StatisticService>().Statistics().Contains(tutorial.FinishedStatistic());
}

bool TutorialService::TutorialCurrentlyActive() const {
    return _activeTutorial && _activeTutorial->GameState() == GameManager::Instance->GameState();
}

void TutorialService::StartNext() {
    if (_activeTutorial) return;
    const auto place = GameManager::Instance->GameState();
    for (Ref tutorial : _tutorials) {
        if (tutorial->IsKnown()) {
            Finish(*tutorial);
            return StartNext();  // what that counts may have begun another one
        }
        if (!tutorial->IsDue() || tutorial->GameState() != place) continue;
        _activeTutorial = tutorial;
        StartRoutine(Play(tutorial));
        return;
    }
}

Routine TutorialService::Play(Ref<TutorialTemplate> tutorial) {
    GetService<BeautifyService>().ShowNextStage(tutorial->BeautifyObject());
    for (Ref step : StepsAhead(*tutorial)) {
        Remember(*tutorial, step->StepId());
        tutorial->Hide(step->PartsToHide());
        try {
            co_await Play(step);
        } catch (...) {  // it is over, or no other would ever come
            LogCurrentException(tutorial->TutorialId());
            step->FinishStep();
        }
        if (!step->IsFinished()) break;  // the player has run ahead of it
        tutorial->Show(step->PartsToShow());
        TrackEvent(tutorial->FinishedStatistic() + "_" + std::to_string(step->StepId()));
    }
    GetService<UIService>().Hud<TutorialHUD>().Show(nullptr);
    Finish(*tutorial);
    co_await NextFrame();  // it is gone then
    StartNext();
}

Routine TutorialService::Play(Ref<TutorialStepTemplate> step) {
    co_await EndOfFrame();  // or the tap that ended the step before would end this one, too
    step->Begin();
    GetService<UIService>().Hud<TutorialHUD>().Show(step);
    while (!step->IsFinished() && !step->Tutorial().IsKnown()) {
        step->Watch();
        co_await NextFrame();
    }
}

std::vector<Ref<TutorialStepTemplate>> TutorialService::StepsAhead(const TutorialTemplate& tutorial) const {
    auto* saved = _tutorialSave.TutorialSaves.Find(tutorial.TutorialId());
    std::vector<Ref<TutorialStepTemplate>> steps;
    for (auto* step : tutorial.TutorialSteps())
        if (!saved || step->StepId() >= saved->CurrentTutorialStepId) steps.emplace_back(step);
    return steps;
}

void TutorialService::Remember(const TutorialTemplate& tutorial, std::int32_t step) {
    _tutorialSave.TutorialSaves[tutorial.TutorialId()] = {
        .TemplateId = tutorial.TutorialId(),
        .Finished = tutorial.CancelOnUnfinished(),
        .CurrentTutorialStepId = tutorial.ResetOnUnfinished() ? -1 : step};
}

void TutorialService::Finish(TutorialTemplate& tutorial) {
    _tutorialSave.TutorialSaves[tutorial.TutorialId()] = {.TemplateId = tutorial.TutorialId(),
                                                          .Finished = true};
    std::erase(_tutorials, Ref(tutorial));
    GetService<StatisticService>().IncreaseStatistic(tutorial.FinishedStatistic(), 1);
    tutorial.Object().Destroy();
}

}  // namespace game
