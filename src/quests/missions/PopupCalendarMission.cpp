#include "quests/missions/PopupCalendarMission.h"

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "merge/rewards/RewardEntry.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionProgressBar.h"
#include "quests/missions/CalendarMissionService.h"
#include "quests/missions/CalendarMissionTaskEntry.h"
#include "story/CharacterEntry.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupCalendarMission);

void PopupCalendarMission::Fill() {
    for (auto& button : {_solveButton, _taskButton})
        button->OnClicked.Add(this, &PopupCalendarMission::Solve);
    auto& missions = GetService<CalendarMissionService>();
    auto& spoken = missions.SpokenStep();
    _characterEntry->Setup(*spoken.CalendarMissionCharacter, spoken.CalendarMissionCharacterAnimation, false);
    auto* step = missions.GetActiveCalendarMissionStep();
    if (!step) return ShowFinished();
    ShowStep(*step);
    // Visitors go on paying, and the button that led to the board comes to take the coins.
    const auto refresh = [this, step] {
        if (GetService<CalendarMissionService>().GetActiveCalendarMissionStep() == step) ShowTask(*step);
    };
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, refresh);
    missions.OnCalendarMissionReady.Add(this, refresh);
    missions.OnCalendarMissionReady.Add(this, [this] { App::Interface().TakeForNew(*_solveButton); });
}

void PopupCalendarMission::ShowStep(const CalendarMissionStepData& step) {
    auto& missions = GetService<CalendarMissionService>();
    auto& mission = *missions.GetActiveCalendarMission();
    _progressBar->Setup(mission.Name(), mission.CalendarMissionSteps, missions.ActiveCalendarMissionStep());
    _comingSoonText->SetActive(step.ComingSoon);
    _rewards->SetActive(!step.ComingSoon);
    _headerMissionText->SetText(step.ComingSoon
                                    ? Loca::Get(LocaTable::Popup, "popup_calendar_mission_header_coming_soon")
                                    : missions.StepText());
    for (auto& reward : step.CalendarMissionRewards)
        Instantiate(_rewardEntryPrefab, *_rewardEntryParent).Setup(reward);
    ShowTask(step);
    ShowNextBuild(step.CalendarMissionStepTask);
}

/// While something is missing the button says how far the player is; afterwards, what it will take.
void PopupCalendarMission::ShowTask(const CalendarMissionStepData& step) {
    auto& task = step.CalendarMissionStepTask;
    const bool isDone = step.TasksFulfilled();
    _solveButtonText->SetText(isDone ? Loca::Get(LocaTable::Popup, "popup_calendar_mission_solve")
                                     : Loca::Get(LocaTable::Popup, "popup_calendar_mission_get_coins"));
    const bool hasAmount = isDone ? task.TakesItem() : task.Needed() > 1 || task.BeautifyObject;
    _task->SetActive(hasAmount);
    if (!hasAmount) return;
    if (isDone) {  // with a word such as "Done!" beside it, the price would look like one more reward
        _solveButtonText->SetActive(false);
        _task->SetLocalScale(1.6f);
    }
    _taskAmountText->SetText(isDone ? Loca::Number(task.Needed())
                                    : Loca::OutOf(task.Reached(), task.Needed()));
    const Sprite icon = task.Icon();
    _taskIcon->SetSprite(icon);
    _taskIcon->SetActive(bool(icon));
}

/// What is to be built may wait for something else that comes first. Its button leads there.
void PopupCalendarMission::ShowNextBuild(const CalendarMissionStepTask& task) {
    const bool isWanted = task.BeautifyObject && !task.TaskFulfilled();
    _nextBuild->SetActive(isWanted);
    if (!isWanted) return;
    auto& park = GetService<BeautifyService>();
    auto& next = park.FirstOnTheWayTo(*task.BeautifyObject);
    auto* stage = next.NextStage(park.VisualLevelOf(next.Name()));
    _nextBuild->Setup(task,
                      Loca::Filled(Loca::Get(LocaTable::Popup, "popup_calendar_mission_next"), "%%NAME%%",
                                   Loca::Get(LocaTable::Beautify, next.Name())),
                      stage ? Sprite(stage->HUDSprite) : task.Icon());
}

void PopupCalendarMission::ShowFinished() {
    for (auto* object : {&_rewards, &_task}) (*object)->SetActive(false);
    _nextBuild->SetActive(false);
    // The last one is full, and its steps are of no interest any more.
    const auto last = GetService<CalendarMissionService>().ActiveCalendarMission() - 1;
    _progressBar->Setup(std::to_string(last), {{}}, 1);
    _title->SetText(Loca::Get(LocaTable::Popup, "popup_calendar_mission_finished"));
    _headerMissionText->SetText(Loca::Get(LocaTable::Popup, "popup_calendar_mission_coming_soon"));
    _solveButtonText->SetText(Loca::Get(LocaTable::Popup, "popup_calendar_mission_solve_finished"));
    _solveButton->SetInteractable(false);
}

void PopupCalendarMission::Solve() {
    const GameState place = GameManager::Instance->GameState();
    auto& missions = GetService<CalendarMissionService>();
    const auto step = *missions.GetActiveCalendarMissionStep();
    if (step.CalendarMissionStepTask.IsToBeBuilt())
        GameManager::Instance->GoTo(GameState::Beautify);  // where they see it
    if (missions.CompleteStep()) {
        GetService<SoundService>().PlaySound("Effects", "Mission_Done");
        GetService<RewardFlights>().Celebrate(step.CalendarMissionRewards, false);
    } else {
        GoToTask(step.CalendarMissionStepTask);
    }
    // It melts away with the picture of the place that the player leaves.
    GameManager::Instance->GameState() == place ? Close() : CloseAtOnce();
}

/// Things are built in the park, maybe in another part of it; everything else is earned on the board.
void PopupCalendarMission::GoToTask(const CalendarMissionStepTask& task) {
    GameManager::Instance->GoTo(task.BeautifyObject ? GameState::Beautify : GameState::MergeGrid);
    if (!task.BeautifyObject) return;
    auto& park = GetService<BeautifyService>();
    park.LeadTo(park.FirstOnTheWayTo(*task.BeautifyObject).Name());
}

}  // namespace game
