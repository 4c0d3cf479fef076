#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/scene/Template.h"

namespace game {

class BasePopup;

/// A popup that opens by itself once a statistic has reached an amount: an entry in `popupTrigger` of
/// "popupService", in content/scenes.
struct PopupTrigger {
    std::string Identifier;  // by which saves know that it has been shown
    std::string StatisticName;
    std::int32_t StatisticAmount = 0;
    std::string HideStatisticName;  // optional: once it has its amount, the popup is out of date
    std::int32_t HideStatisticAmount = 0;
    Template<BasePopup> Popup;
    bool RepeatableTrigger = false;  // opens whenever the statistic changes, not once in a player's life

    BOOST_DESCRIBE_CLASS(PopupTrigger, (),
                         (Identifier, StatisticName, StatisticAmount, HideStatisticName, HideStatisticAmount,
                          Popup, RepeatableTrigger),
                         (), ())
    static constexpr std::string_view Needed[] = {"Identifier", "StatisticName"};
};

}  // namespace game
