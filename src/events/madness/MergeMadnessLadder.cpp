#include "events/madness/MergeMadnessLadder.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "events/madness/EventMergeMadness.h"
#include "events/madness/MergeMadnessReward.h"

namespace game {

REGISTER(MergeMadnessLadder);

namespace {

constexpr float StepHeight = 225;

}  // namespace

void MergeMadnessLadder::Setup(const EventMergeMadness& event, bool hasClimbed) {
    AddSteps(event);
    const auto reached = static_cast<float>(event.EventData().CurrentStepIndex);
    const float from = std::max(0.0f, hasClimbed ? reached - 1 : reached);
    ShowHeight(from);
    constexpr double SecondsPerStep = 1.2;
    const float to = reached + event.Share();
    Tween(*this).Wait(0.35).Count(from, to, 0.3 + (to - from) * SecondsPerStep,
                                  {this, &MergeMadnessLadder::ShowHeight}, Ease::InOutSine);
}

float MergeMadnessLadder::Top() const {
    constexpr float Title = 570;  // with the prizes below it
    const float foot = Object().LocalPosition().y + _way->LocalPosition().y;
    return foot + static_cast<float>(_rewards.size()) * StepHeight + Title;
}

/// Of those that nobody sees ahead, only the ones that the player has come to.
void MergeMadnessLadder::AddSteps(const EventMergeMadness& event) {
    const std::int32_t current = event.EventData().CurrentStepIndex;
    const auto planned = static_cast<std::int32_t>(event.Steps.size());
    const auto seen = static_cast<std::int32_t>(
        std::ranges::count(event.Steps, false, &EventMergeMadnessStep::HiddenRepeatableStep));
    for (std::int32_t i = 0; i < planned || i <= current; ++i) {
        if (i > current && event.StepAt(i).HiddenRepeatableStep) continue;
        const auto place = static_cast<std::int32_t>(_rewards.size());
        const auto& side = place % 2 == 0 ? _rightRewardPrefab : _leftRewardPrefab;
        auto& reward = Instantiate(place == seen - 1 ? _goalRewardPrefab : side, *_rewardParent);
        reward.Setup(event.StepAt(i));
        reward.Object().SetLocalPosition({0, static_cast<float>(place + 1) * StepHeight});
        reward.Object().SetSiblingIndex(0);  // a step lies over the ladder that begins there
        _rewards.emplace_back(reward);
    }
}

void MergeMadnessLadder::ShowHeight(float steps) {
    constexpr float Highest = 4.2f;  // when she is higher, the ladder moves down instead
    const float down = std::max(0.0f, steps - Highest);
    for (std::size_t i = 0; i < _rewards.size(); ++i) {
        const auto below = static_cast<float>(i);
        _rewards[i]->ShowClimbed(steps - below);
        _rewards[i]->SetActive(below + 1.5f > down);  // else it is in the ground
    }
    _climber->SetLocalPosition({0, steps * StepHeight});
    _way->SetLocalPosition({0, -down * StepHeight});
}

}  // namespace game
