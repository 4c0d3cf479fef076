#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/content/Asset.h"
#include "engine/motion/Animator.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "events/core/EventSettings.h"
#include "park/data/BeautifyObjectData.h"
#include "story/scenes/CutsceneData.h"

namespace game {

class PopupSkinEvent;
class PopupSkinEventEnd;
class PopupSkinEventStart;

/// A landmark of the park that dresses up for the season.
struct SkinElementTemplate {
    Shared<const game::BeautifyObjectData> BeautifyObject;
    std::int32_t Price = 0;                       // in what the season's quests pay
    OrNone<Shared<const CutsceneData>> Cutscene;  // once the player has seen the look
    BOOST_DESCRIBE_CLASS(SkinElementTemplate, (), (BeautifyObject, Price, Cutscene), (), ())
    static constexpr std::string_view Needed[] = {"Price"};
};

/// A gift for so many looks.
struct EventSkinRewardTemplate {
    std::int32_t StepIndex = 0;
    EventItem RewardItem;
    BOOST_DESCRIBE_CLASS(EventSkinRewardTemplate, (), (StepIndex, RewardItem), (), ())
    static constexpr std::string_view Needed[] = {"RewardItem"};
};

/// A season of new looks, as authors write it. Its key is the name of these looks on every landmark, and part
/// of what is counted of it: it never changes.
struct EventSkinTemplate : Asset {
    DayOfYear Begins;        // that window of the event is its own
    EventItem PartItem;      // what quests pay besides their coins
    float PartItemRate = 0;  // so many coins of a quest bring one more
    std::vector<SkinElementTemplate> ElementConfig;
    std::vector<EventSkinRewardTemplate> Rewards;
    Shared<const game::BeautifyObjectData> FinalReward;  // changes as well for who has all the others
    OrNone<Shared<const CutsceneData>> FinalCutscene;    // once that was seen
    Sprite EventIcon;
    Template<Animator> StoryCharacter;  // the figure of who hosts it
    Template<SceneObject> Petals, Scenery;
    OrNone<Shared<const CutsceneData>> Cutscene;  // before the player's first run
    // In place of those that seasons share
    OrNone<Template<PopupSkinEventStart>> PopupStartVariant;
    OrNone<Template<PopupSkinEvent>> PopupVariant;
    OrNone<Template<PopupSkinEventEnd>> PopupEndVariant;
    BOOST_DESCRIBE_CLASS(EventSkinTemplate, (Asset),
                         (Begins, PartItem, PartItemRate, ElementConfig, Rewards, FinalReward, FinalCutscene,
                          EventIcon, StoryCharacter, Petals, Scenery, Cutscene, PopupStartVariant,
                          PopupVariant, PopupEndVariant),
                         (), ())
    static constexpr std::string_view Needed[] = {"Begins", "ElementConfig"};

    const std::string& EventIdentifier() const { return Name(); }
    bool BeginsWith(const EventCalendarDurationEntry& window) const;
    /// That landmark's look of the season.
    const BeautifyObjectSkinData& SkinOf(const game::BeautifyObjectData& landmark) const;
    /// What plays after that landmark was unveiled, or none.
    const Shared<const CutsceneData>& SceneAfter(const game::BeautifyObjectData& landmark) const;
    std::string ElementIdentifier(const SkinElementTemplate& element) const {
        return Name() + element.BeautifyObject->Name();
    }
    // By what is counted there, the landmarks' looks come.
    std::string BoughtStatistic(const SkinElementTemplate& element) const {
        return "eventSkin_" + ElementIdentifier(element) + "_" + ElementIdentifier(element);
    }
    std::string FinishedStatistic() const { return "Finished_SkinEvent_" + Name(); }

    void CheckContent() const;
};

}  // namespace game
