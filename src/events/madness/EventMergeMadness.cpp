#include "events/madness/EventMergeMadness.h"

#include <algorithm>
#include <stdexcept>

#include "core/items/CreditItem.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "events/madness/PopupMergeMadness.h"
#include "events/StartAfterScene.h"
#include "story/scenes/CutsceneData.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(EventMergeMadness);
REGISTER_SAVED(EventDataMergeMadness, "Events.MergeMadness, Game");

namespace {

BasePopup& OpenCall(const Template<SceneObject>& prefab) {
    return GetService<PopupService>().OpenPopup(prefab, BasePopupData{PopupType::NonStackable},
                                                PopupLayer::Event);
}

}  // namespace

// The ladder

const EventMergeMadnessStep& EventMergeMadness::StepAt(std::int32_t index) const {
    if (static_cast<std::size_t>(index) < Steps.size()) return Steps[index];
    auto hidden = std::ranges::find(Steps, true, &EventMergeMadnessStep::HiddenRepeatableStep);
    return hidden == Steps.end() ? Steps.back() : *hidden;
}

/// Whoever counts it may have set it back meanwhile.
std::int32_t EventMergeMadness::Amount() const {
    const std::int32_t now = GetService<StatisticService>().GetStatisticAmount(_statisticName);
    return std::max(now - EventData().CountedBefore, 0);
}

std::string EventMergeMadness::Progress() const { return Loca::OutOf(Amount(), CurrentStep().TargetAmount); }

float EventMergeMadness::Share() const {
    return std::min(1.0f, static_cast<float>(Amount()) / static_cast<float>(CurrentStep().TargetAmount));
}

// A run

void EventMergeMadness::EventStarted() {
    EventData().CountedBefore = GetService<StatisticService>().GetStatisticAmount(_statisticName);
    Report("Event_MergeMadness_Started");
}

void EventMergeMadness::Listen() {
    GetService<StatisticService>().OnUpdated(_statisticName).Add(&DuringEvent(), [this] {
        CheckCompletedSteps();
    });
    CheckCompletedSteps();  // the last game may have ended with a jump
}

/// Nothing is lost that nobody has collected.
void EventMergeMadness::EventEnded() {
    for (std::int32_t step : std::exchange(EventData().CompletedSteps, {})) Give(StepAt(step));
    Report("Event_MergeMadness_Ended");
}

void EventMergeMadness::CheckCompletedSteps() {
    auto& step = CurrentStep();
    if (Amount() >= step.TargetAmount) Complete(step);
    TellUpdated();
}

void EventMergeMadness::Complete(const EventMergeMadnessStep& step) {
    const std::int32_t index = EventData().CurrentStepIndex++;
    EventData().CountedBefore += step.TargetAmount;
    if (!AutoCreditRewards) return EventData().CompletedSteps.push_back(index);
    Give(step);
}

void EventMergeMadness::Give(const EventMergeMadnessStep& step) {
    Pay(step);
    GetService<RewardFlights>().Announce(step.Rewards);
    StartRoutine(Celebrate(step.Rewards));
}

void EventMergeMadness::CollectReward(std::int32_t stepIndex) {
    if (!std::erase(EventData().CompletedSteps, stepIndex)) return;
    auto& step = StepAt(stepIndex);
    Pay(step);
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = step.Rewards});
}

void EventMergeMadness::Pay(const EventMergeMadnessStep& step) {
    for (auto& reward : step.Rewards) CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<StatisticService>().IncreaseStatistic(DefaultStatisticName::SubMissionComplete, 1);
}

/// The player sees the last merge arrive before anything covers the board.
Routine EventMergeMadness::Celebrate(std::vector<EventItem> rewards) {
    co_await Seconds(1.2);
    const Turn turn(ByItself::Notice);
    co_await turn.Come();
    GetService<PopupService>().OpenPopup<PopupEventReward>({rewards});
    if (IsRunning()) OpenLadder(true);
}

// Its popups

Ref<BasePopup> EventMergeMadness::OpenStartPopup() {
    BasePopup& popup = OpenCall(_popupStartPrefab);
    popup.OnClose.Add(this, [this] { StartAfterScene(*this, _startCutscene); });
    return popup;
}

void EventMergeMadness::OpenLadder(bool hasClimbed) {
    GetService<PopupService>().OpenPopup<PopupMergeMadness>({.Event = *this, .HasClimbed = hasClimbed},
                                                            _popupPrefab, PopupLayer::Event);
}

Ref<BasePopup> EventMergeMadness::OpenEndPopup() { return OpenCall(_popupEndPrefab); }

// Content

void EventMergeMadnessStep::CheckContent() const {
    if (Rewards.size() > MostRewards)
        throw std::runtime_error("a step has up to " + std::to_string(MostRewards) + " rewards");
}

}  // namespace game
