#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "engine/base/Shared.h"
#include "engine/motion/AnimationClip.h"
#include "events/core/DayOfYear.h"

namespace game {

/// What lies in the presents of one day.
struct EventChristmasCalendarEntry {
    std::int32_t Index = 0;  // the number on them
    DayOfYear CollectDate;   // when they may be opened: the first such day of the run
    std::vector<EventItem> Rewards;
    OrNone<Shared<const AnimationClip>> OpenClip;  // how they open; none: as all others
    BOOST_DESCRIBE_CLASS(EventChristmasCalendarEntry, (), (Index, CollectDate, Rewards, OpenClip), (), ())
    static constexpr std::string_view Needed[] = {"CollectDate", "Rewards"};
};

}  // namespace game
