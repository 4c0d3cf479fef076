#include "trials/FulfilsMission.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "quests/missions/CalendarMissionTaskEntry.h"

namespace game {

REGISTER(FulfilsMission);

void FulfilsMission::Created() {
    Need<Button>().OnClicked.Add(this, &FulfilsMission::Fulfil);
    ServiceCore::Instance->WhenStarted(this, &FulfilsMission::Show);
    auto& missions = GetService<CalendarMissionService>();
    missions.OnCalendarMissionReady.Add(this, &FulfilsMission::Show);
    missions.OnNewCalendarMissionStep.Add(this, &FulfilsMission::Show);
}

void FulfilsMission::Show() {
    auto& missions = GetService<CalendarMissionService>();
    auto* step = missions.GetActiveCalendarMissionStep();
    const bool hasTask = step && !step->ComingSoon;
    SetActive(hasTask);
    if (hasTask)
        _task->Setup(step->CalendarMissionStepTask, missions.StepText(),
                     step->CalendarMissionStepTask.Icon());
}

void FulfilsMission::Fulfil() {
    auto& step = *GetService<CalendarMissionService>().GetActiveCalendarMissionStep();
    auto& task = step.CalendarMissionStepTask;
    if (task.TaskFulfilled()) return;
    if (task.BeautifyObject) return BuildNext(step);
    if (task.TakesItem()) return CreditItem(task.Item.ItemIdentifier, task.Needed() - task.Reached());
    GetService<StatisticService>().SetStatistic(task.Statistic.StatisticName, task.Needed());
}

void FulfilsMission::BuildNext(const CalendarMissionStepData& step) {
    auto& biomes = GetService<BiomeService>();
    if (biomes.BiomeType() != step.BiomeType) return biomes.StartBiomeChange(step.BiomeType);
    auto& park = GetService<BeautifyService>();
    const std::string& object = step.CalendarMissionStepTask.BeautifyObject->Name();
    park.UpgradeByQuests(object, park.VisualLevelOf(object) + 1, true);
}

}  // namespace game
