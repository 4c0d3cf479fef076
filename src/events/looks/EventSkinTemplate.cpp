#include "events/looks/EventSkinTemplate.h"

#include <algorithm>
#include <stdexcept>

#include "core/localization/StringTable.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(EventSkinTemplate);

bool EventSkinTemplate::BeginsWith(const EventCalendarDurationEntry& window) const {
    const DateTime day = Begins.In(window.In(DayOfYear::AnyYear).Start.Year()).Date();
    return window.In(day.Year()).Start.Date() == day;
}

const BeautifyObjectSkinData& EventSkinTemplate::SkinOf(const game::BeautifyObjectData& landmark) const {
    auto& skins = landmark.BeautifyObjectSkinData;
    auto skin = std::ranges::find(skins, Name(), &BeautifyObjectSkinData::SkinName);
    if (skin == skins.end()) throw std::runtime_error(landmark.Name() + " has no look called " + Name());
    return *skin;
}

const Shared<const CutsceneData>& EventSkinTemplate::SceneAfter(
    const game::BeautifyObjectData& landmark) const {
    for (auto& element : ElementConfig)
        if (&*element.BeautifyObject == &landmark) return element.Cutscene;
    return FinalCutscene;
}

void EventSkinTemplate::CheckContent() const {
    if (ElementConfig.empty() || !FinalReward) throw std::runtime_error("a season needs landmarks");
    if (Begins.empty() || PartItem.ItemIdentifier.empty() || !EventIcon || !StoryCharacter || !Petals ||
        !Scenery)
        throw std::runtime_error(
            "a season needs its \"Begins\", a \"PartItem\", an \"EventIcon\", a \"StoryCharacter\", "
            "\"Petals\" and a \"Scenery\"");
    SkinOf(*FinalReward);
    for (auto& element : ElementConfig) {
        SkinOf(*element.BeautifyObject);
        if (element.Price <= 0) throw std::runtime_error("a look needs a Price");
        CheckText("SkinEvent", ElementIdentifier(element));
    }
    for (auto& reward : Rewards) {
        if (reward.RewardItem.IsNothing())
            throw std::runtime_error("each of the Rewards needs an \"ItemIdentifier\" and an \"ItemAmount\"");
        if (reward.StepIndex < 1 || reward.StepIndex >= std::ssize(ElementConfig))
            throw std::runtime_error(
                "Rewards are for 1 look at least, and never for the last: that brings the FinalReward");
    }
    for (auto* text : {"EventName_", "SkinEventStart_Title_", "SkinEventStart_Speech_",
                       "SkinEventStart_Description_", "SkinEventEnd_Speech_", "SkinEventEnd_Description_"})
        CheckText("SkinEvent", text + Name());
}

}  // namespace game
