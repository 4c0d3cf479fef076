#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "events/core/DayOfYear.h"

namespace game {

/// What lies in the presents of one day.
struct EventChristmasCalendarEntry {
    std::int32_t Index = 0;  // the number on them
    DayOfYear CollectDate;   // when they may be opened, in the year of the run
    std::vector<EventItem> Rewards;
    BOOST_DESCRIBE_CLASS(EventChristmasCalendarEntry, (), (Index, CollectDate, Rewards), (), ())
};

}  // namespace game
