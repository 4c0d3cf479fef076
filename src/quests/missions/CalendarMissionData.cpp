#include "quests/missions/CalendarMissionData.h"

#include <cstdlib>
#include <stdexcept>

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(CalendarMissionData);

std::int32_t CalendarMissionStepTask::Needed() const {
    if (BeautifyObject) return BeautifyObjectLevel - 1;
    return TakesItem() ? Item.ItemAmount : Statistic.StatisticAmount;
}

std::int32_t CalendarMissionStepTask::Reached() const {
    if (BeautifyObject) {
        auto* record = GetService<BeautifyService>().RecordOf(BeautifyObject->Name());
        return record ? (BeautifyObjectFinish ? record->Level : record->VisualLevel) - 1 : 0;
    }
    if (TakesItem())
        return GetService<InventoryService>().GetInventoryItemStackableAmount(Item.ItemIdentifier);
    return GetService<StatisticService>().GetStatisticAmount(Statistic.StatisticName);
}

bool CalendarMissionStepTask::IsToBeBuilt() const {
    return BeautifyObjectFinish && TaskFulfilled() &&
           GetService<BeautifyService>().VisualLevelOf(BeautifyObject->Name()) < BeautifyObjectLevel;
}

Sprite CalendarMissionStepTask::Icon() const {
    if (TaskIcon) return TaskIcon;
    if (BeautifyObject)
        return BeautifyObject->BeautifyObjectVisualData.at(BeautifyObjectLevel - 1)->HUDSprite;
    return Icons::GetSpriteForItem(Item);
}

void CalendarMissionStepTask::CheckContent() const {
    BeautifyObjectPreviewData::CheckNeeded(BeautifyObject ? BeautifyObject->Name() : Statistic.StatisticName);
    if (!Statistic.StatisticName.empty() + TakesItem() + bool(BeautifyObject) != 1)
        throw std::runtime_error("needs either a Statistic, an Item or a BeautifyObject");
    if (BeautifyObject && BeautifyObjectLevel > std::ssize(BeautifyObject->BeautifyObjectVisualData))
        throw std::runtime_error("the object is never built so far");
    if (BeautifyObjectFinish && !BeautifyObject)
        throw std::runtime_error("it needs a BeautifyObject that its end could build");
}

Sprite CalendarMissionStepData::ForeshadowedReward() const {
    if (!CalendarMissionRewardForeshadowing) return {};
    if (CalendarMissionRewardForeshadowingSprite || CalendarMissionRewards.empty())
        return CalendarMissionRewardForeshadowingSprite;
    return Icons::GetSpriteForItem(CalendarMissionRewards[0]);
}

void CalendarMissionData::CheckContent() const {
    const std::string before = std::to_string(std::atoi(Name().c_str()) - 1);
    if (Name() != "1" && !App::Content().TryGet<CalendarMissionData>(before))
        throw std::runtime_error("never comes: missions are numbered from 1 on, without a gap");
    for (std::size_t i = 0; i < CalendarMissionSteps.size(); ++i) {
        auto& step = CalendarMissionSteps[i];
        const std::string place = "step " + std::to_string(i) + " ";
        if (step.ComingSoon) {
            const std::string next = std::to_string(std::atoi(Name().c_str()) + 1);
            if (&step != &CalendarMissionSteps.back() || App::Content().TryGet<CalendarMissionData>(next))
                throw std::runtime_error(place +
                                         "is still \"ComingSoon\", and nobody gets past it: what "
                                         "the story goes on with takes its place");
            continue;
        }
        CheckText(TableName, "calendarMission_" + Name() + "_" + std::to_string(i));
        if (step.CalendarMissionStepTask.Needed() <= 0) throw std::runtime_error(place + "asks for nothing");
        if (step.CalendarMissionRewards.empty())
            throw std::runtime_error(place + "needs CalendarMissionRewards");
    }
}

}  // namespace game
