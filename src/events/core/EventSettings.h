#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/content/Asset.h"
#include "events/core/DayOfYear.h"

namespace game {

struct EventPeriod {
    DateTime Start, End;  // the first moment, and the first after it

    TimeSpan Length() const { return End - Start; }
};

/// Some days that come every year, or once; they may go on beyond New Year's Eve.
struct EventCalendarDurationEntry {
    DayOfYear EventStartDate, EventEndDate;  // the first and the last day, or the moment at which it ends
    BOOST_DESCRIBE_CLASS(EventCalendarDurationEntry, (), (EventStartDate, EventEndDate), (), ())

    EventPeriod In(int year) const;
    void CheckContent() const;
};

/// When an event comes, as authors write it into content/events/calendar.json. It runs for some days from the
/// moment at which the player begins it; or in its windows, for all players at the same time. Its key is the
/// event's identifier in saves and statistics.
struct EventSettings : Asset {
    std::string EventCategory;  // of which only one event runs at a time; none: it has its own
    bool EventAutoStart = false, EventAutoEnd = false;  // without asking the player
    std::string EventUnlockStatisticName = "OpenTarrowin";
    std::int32_t EventUnlockStatisticAmount = 0;
    std::vector<EventCalendarDurationEntry> EventCalendarDurationEntries;
    std::int32_t EventDurationInDays = 0;  // without windows
    std::int32_t EventCooldownInDays = 0;  // during which nothing else of its category comes
    BOOST_DESCRIBE_CLASS(EventSettings, (Asset),
                         (EventCategory, EventAutoStart, EventAutoEnd, EventUnlockStatisticName,
                          EventUnlockStatisticAmount, EventCalendarDurationEntries, EventDurationInDays,
                          EventCooldownInDays),
                         (), ())

    const std::string& Identifier() const { return Name(); }
    const std::string& Category() const { return EventCategory.empty() ? Name() : EventCategory; }
    bool HasWindows() const { return !EventCalendarDurationEntries.empty(); }
    /// The player has come far enough for it.
    bool IsUnlocked() const;

    /// The run that may begin at that moment, or none.
    std::optional<EventPeriod> RunAt(DateTime moment) const;
    /// The window that begins after that moment, but no later than so long after it; or none.
    std::optional<EventPeriod> NextWindow(DateTime moment, TimeSpan within) const;
    /// The window that begins exactly then, or none. By that a run is found again when an update has made its
    /// window longer, so one that players have had must not begin at another moment.
    std::optional<EventPeriod> WindowFrom(DateTime start) const;

    void CheckContent() const;

 private:
    template <class Test>
    std::optional<EventPeriod> FindWindow(DateTime near, const Test& test) const;
};

}  // namespace game
