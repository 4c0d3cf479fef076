#include "quests/missions/CalendarMissionService.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarTaskDisplayPositionHelper.h"

namespace game {

REGISTER(CalendarMissionService);

void CalendarMissionService::AllRegistered() {
    _active.CalendarMissionIndex = _startCalendarMissionIndex;
    GetService<SaveService>().Keep(this, "CalendarMissionServiceSaveData", &CalendarMissionService::_active);
}

Routine CalendarMissionService::Load() {
    _active.CalendarMissionStep = std::max(_active.CalendarMissionStep, 0);
    FindMission();
    co_return;
}

void CalendarMissionService::AllInitialized() {
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &CalendarMissionService::CheckReady);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &CalendarMissionService::CheckReady);
    CheckReady();
}

/// Also goes on to the next mission when the step lies behind the last one, as it may in a save that was made
/// when the mission had more.
void CalendarMissionService::FindMission() {
    auto& [mission, step] = _active;
    auto find = [&] { return App::Content().TryGet<CalendarMissionData>(std::to_string(mission)); };
    _mission = find();
    if (!_mission || step < std::ssize(_mission->CalendarMissionSteps)) return;
    ++mission;
    step = 0;
    _mission = find();
}

void CalendarMissionService::CheckReady() {
    auto* step = GetActiveCalendarMissionStep();
    const bool isReady = step && step->TasksFulfilled();
    if (std::exchange(_isReady, isReady) != isReady) OnCalendarMissionReady.Raise();
}

const CalendarMissionStepData* CalendarMissionService::GetActiveCalendarMissionStep() const {
    return _mission ? &_mission->CalendarMissionSteps.at(_active.CalendarMissionStep) : nullptr;
}

/// Whoever began it all says that there is no more.
const CalendarMissionStepData& CalendarMissionService::SpokenStep() const {
    auto* active = GetActiveCalendarMissionStep();
    return active ? *active : App::Content().Get<CalendarMissionData>("1")->CalendarMissionSteps.at(0);
}

std::string CalendarMissionService::NumbersOfStep() const {
    return std::to_string(_active.CalendarMissionIndex) + "_" + std::to_string(_active.CalendarMissionStep);
}

std::string CalendarMissionService::StepText() const {
    return Loca::Get(_mission->TableName, StepIdentifier());
}

SceneObject* CalendarMissionService::MarkerOfActiveStep() const {
    auto* step = GetActiveCalendarMissionStep();
    auto& markers = CalendarTaskDisplayPositionHelper::Instance;
    if (!step || !markers || step->BiomeType != GetService<BiomeService>().BiomeType()) return nullptr;
    auto* marker = markers->DisplayPositions().Find(StepIdentifier());
    return marker ? marker->Get() : nullptr;
}

bool CalendarMissionService::CompleteStep() {
    const auto mission = _mission;  // the step belongs to it
    auto* step = GetActiveCalendarMissionStep();
    if (!step || !step->TasksFulfilled()) return false;
    const std::string numbers = NumbersOfStep();

    // First, so that nobody who hears of the rewards can have them twice.
    ++_active.CalendarMissionStep;
    FindMission();
    auto& task = step->CalendarMissionStepTask;
    if (task.TakesItem())
        GetService<InventoryService>().DecreaseInventoryItemStackable(task.Item.ItemIdentifier,
                                                                      task.Item.ItemAmount);
    auto& park = GetService<BeautifyService>();
    if (auto* object = task.IsToBeBuilt() ? park.FindObject(task.BeautifyObject->Name()) : nullptr)
        park.Finish(*object);
    for (auto& reward : step->CalendarMissionRewards) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<StatisticService>().IncreaseStatistic("calendarMission_" + numbers, 1);
    TrackEvent("CM_" + numbers);
    OnNewCalendarMissionStep.Raise();
    return true;
}

}  // namespace game
