#include "events/core/EventSettings.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(EventSettings);

EventPeriod EventCalendarDurationEntry::In(int year) const {
    const DateTime start = EventStartDate.In(year);
    const bool endsNextYear = EventEndDate.In(year).Date() < start.Date();
    return {start, EventEndDate.EndIn(year + endsNextYear)};
}

void EventCalendarDurationEntry::CheckContent() const {
    if (EventStartDate.HasYear() != EventEndDate.HasYear() || In(DayOfYear::AnyYear).Length() <= TimeSpan())
        throw std::runtime_error("a window ends after it begins, and both have a year, or none");
}

bool EventSettings::IsUnlocked() const {
    return GetService<StatisticService>().GetStatisticAmount(EventUnlockStatisticName) >=
           EventUnlockStatisticAmount;
}

template <class Test>
std::optional<EventPeriod> EventSettings::FindWindow(DateTime near, const Test& test) const {
    for (auto& entry : EventCalendarDurationEntries) {
        for (int year : {near.Year(), near.Year() - 1}) {
            const EventPeriod window = entry.In(year);
            if (test(window)) return window;
        }
    }
    return std::nullopt;
}

std::optional<EventPeriod> EventSettings::RunAt(DateTime moment) const {
    if (!HasWindows()) return EventPeriod{moment, moment + TimeSpan::FromDays(EventDurationInDays)};
    return FindWindow(moment, [&](auto& window) { return window.Start <= moment && moment < window.End; });
}

std::optional<EventPeriod> EventSettings::NextWindow(DateTime moment, TimeSpan within) const {
    const DateTime latest = moment + within;
    return FindWindow(latest, [&](auto& window) { return moment < window.Start && window.Start <= latest; });
}

std::optional<EventPeriod> EventSettings::WindowFrom(DateTime start) const {
    return FindWindow(start, [&](auto& window) { return window.Start == start; });
}

void EventSettings::CheckContent() const {
    if (HasWindows() == (EventDurationInDays > 0))
        throw std::runtime_error(
            "an event needs either \"EventDurationInDays\" or \"EventCalendarDurationEntries\"");
}

}  // namespace game
