#include "quests/missions/CalendarMissionData.h"

#include <stdexcept>

#include "core/items/InventoryService.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(CalendarMissionData);

std::int32_t CalendarMissionStepTask::Reached() const {
    if (TakesItem())
        return GetService<InventoryService>().GetInventoryItemStackableAmount(Item.ItemIdentifier);
    return GetService<StatisticService>().GetStatisticAmount(Statistic.StatisticName);
}

void CalendarMissionData::CheckContent() const {
    if (CalendarMissionSteps.empty()) throw std::runtime_error("needs CalendarMissionSteps");
    for (std::size_t i = 0; i < CalendarMissionSteps.size(); ++i) {
        auto& step = CalendarMissionSteps[i];
        const std::string place = "step " + std::to_string(i) + " ";
        if (!step.CalendarMissionCharacter)
            throw std::runtime_error(place + "needs a CalendarMissionCharacter");
        if (step.ComingSoon) continue;
        CheckText("Missions", "calendarMission_" + Name() + "_" + std::to_string(i));
        auto& task = step.CalendarMissionStepTask;
        if (task.TakesItem() != task.Statistic.StatisticName.empty())
            throw std::runtime_error(place + "asks for either a Statistic or an Item");
        if (task.Needed() <= 0) throw std::runtime_error(place + "asks for nothing");
        if (step.CalendarMissionRewards.empty())
            throw std::runtime_error(place + "needs CalendarMissionRewards");
    }
}

}  // namespace game
