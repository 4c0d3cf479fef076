#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "park/data/BeautifyObjectData.h"
#include "park/data/BiomeType.h"
#include "story/StoryCharacter.h"
#include "story/StoryCharacterAnimation.h"

namespace game {

/// What a step asks for: that something has been counted so often, since the first start of the game; an
/// item, which the player hands over; or that an object in the park is built up to a stage.
struct CalendarMissionStepTask {
    StatisticCondition Statistic;
    CountedItem Item;
    OrNone<Shared<const BeautifyObjectData>> BeautifyObject;
    std::int32_t BeautifyObjectLevel = 0;
    bool BeautifyObjectFinish = false;  // paying for that stage is enough: the end of the step builds it
    OrNone<Sprite> TaskIcon;            // beside how far the player is
    BOOST_DESCRIBE_CLASS(CalendarMissionStepTask, (),
                         (Statistic, Item, BeautifyObject, BeautifyObjectLevel, BeautifyObjectFinish,
                          TaskIcon),
                         (), ())

    bool TakesItem() const { return !Item.ItemIdentifier.empty(); }
    /// The stage from which an object starts needn't be built.
    std::int32_t Needed() const;
    /// What the player has of it, which may be more than needed.
    std::int32_t Reached() const;
    bool TaskFulfilled() const { return Reached() >= Needed(); }
    /// Its stage is paid for, and the end of the step builds it.
    bool IsToBeBuilt() const;
    /// What it is about, as a picture.
    Sprite Icon() const;

    void CheckContent() const;
};

/// One step of a mission. What its character says is the text "calendarMission_", the mission's number, "_",
/// and the step's, from 0 on, in the mission's table.
struct CalendarMissionStepData {
    bool ComingSoon = false;  // the story goes on here once somebody has written it
    Shared<const StoryCharacter> CalendarMissionCharacter;
    StoryCharacterAnimation CalendarMissionCharacterAnimation = StoryCharacterAnimation::Normal;
    game::CalendarMissionStepTask CalendarMissionStepTask;
    std::vector<CountedItem> CalendarMissionRewards;
    bool CalendarMissionRewardForeshadowing = false;  // the bar shows the first reward from the start,
    OrNone<Sprite> CalendarMissionRewardForeshadowingSprite;  // or this in its place
    game::BiomeType BiomeType = game::BiomeType::Starter;     // where its marker stands
    BOOST_DESCRIBE_CLASS(CalendarMissionStepData, (),
                         (ComingSoon, CalendarMissionCharacter, CalendarMissionCharacterAnimation,
                          CalendarMissionStepTask, CalendarMissionRewards, CalendarMissionRewardForeshadowing,
                          CalendarMissionRewardForeshadowingSprite, BiomeType),
                         (), ())

    /// The player has done what it asks for.
    bool TasksFulfilled() const { return !ComingSoon && CalendarMissionStepTask.TaskFulfilled(); }
    /// What the bar shows of its reward from the start. Nothing where nobody knows it yet.
    Sprite ForeshadowedReward() const;
};

/// A chapter of the park's story, in steps that are done one after another. Its key is its number; the chain
/// begins with 1 and ends where a number is missing. Saves know steps by their place, so new ones go to the
/// end.
struct CalendarMissionData : Asset {
    std::string TableName = "Missions";
    std::vector<CalendarMissionStepData> CalendarMissionSteps;
    BOOST_DESCRIBE_CLASS(CalendarMissionData, (Asset), (TableName, CalendarMissionSteps), (), ())
    static constexpr std::string_view Needed[] = {"CalendarMissionSteps"};

    void CheckContent() const;
};

}  // namespace game
