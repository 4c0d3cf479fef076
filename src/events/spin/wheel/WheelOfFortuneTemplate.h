#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "events/spin/SpinEventTemplate.h"

namespace game {

class PopupWheelOfFortune;

/// What may lie on the wheel.
struct WheelOfFortuneRewardTemplate : SpinEventRewardTemplate {
    enum class Rarity { Normal, Rare, Epic };
    BOOST_DESCRIBE_NESTED_ENUM(Rarity, Normal, Rare, Epic)

    Rarity RewardRarity = Rarity::Normal;
    bool ForceRewardPool = false;  // it always lies there
    float RewardProbability = 0;   // else its weight when the wheel is laid
    BOOST_DESCRIBE_CLASS(WheelOfFortuneRewardTemplate, (SpinEventRewardTemplate),
                         (RewardRarity, ForceRewardPool, RewardProbability), (), ())
    static constexpr std::string_view Needed[] = {"Item"};
};

/// One of the two ways to play a wheel.
struct WheelSide : SpinSide {
    /// Saves know them by their places, so new ones go to the end.
    std::vector<WheelOfFortuneRewardTemplate> RewardTemplates;
    BOOST_DESCRIBE_CLASS(WheelSide, (SpinSide), (RewardTemplates), (), ())
};

/// A wheel of fortune as its authors write it.
struct WheelOfFortuneTemplate : SpinEventTemplate {
    WheelSide Normal, Premium;
    OrNone<Template<PopupWheelOfFortune>> EventPopupPrefab;  // its own window, in place of the usual one
    BOOST_DESCRIBE_CLASS(WheelOfFortuneTemplate, (SpinEventTemplate), (Normal, Premium, EventPopupPrefab), (),
                         ())

    const WheelSide& Side(SpinKind kind) const override {
        return kind == SpinKind::Normal ? Normal : Premium;
    }
};

}  // namespace game
