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
    if (PartItem.ItemIdentifier.empty()) throw std::runtime_error("a season needs a \"PartItem\"");
    const auto checkLook = [this](const game::BeautifyObjectData& landmark, const std::string& count) {
        if (SkinOf(landmark).UnlockedBy.StatisticName != count)
            throw std::runtime_error("nobody would get the look of " + landmark.Name() +
                                     ": it \"Counts\" \"" + SkinOf(landmark).UnlockedBy.StatisticName +
                                     "\", and not \"" + count + "\"");
    };
    checkLook(*FinalReward, FinishedStatistic());
    for (auto& element : ElementConfig) {
        checkLook(*element.BeautifyObject, BoughtStatistic(element));
        CheckText("SkinEvent", ElementIdentifier(element));
    }
    for (auto& reward : Rewards) {
        if (reward.StepIndex < 1 || reward.StepIndex >= std::ssize(ElementConfig))
            throw std::runtime_error(
                "Rewards are for 1 look at least, and never for the last: that brings the FinalReward");
    }
    for (auto* text : {"EventName_", "SkinEventStart_Title_", "SkinEventStart_Speech_",
                       "SkinEventStart_Description_", "SkinEventEnd_Speech_", "SkinEventEnd_Description_"})
        CheckText("SkinEvent", text + Name());
}

}  // namespace game
