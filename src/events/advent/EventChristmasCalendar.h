#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "events/advent/EventChristmasCalendarEntry.h"
#include "events/core/Event.h"
#include "park/data/BiomeType.h"
#include "shop/offers/OfferPrice.h"

namespace game {

class EventChristmasCalendarHelper;

struct EventDataChristmasCalendar : BaseEventData {
    /// The presents that the player has opened in each place.
    Map<BiomeType, std::vector<std::int32_t>> ClaimedRewardIndexes;
    BOOST_DESCRIBE_CLASS(EventDataChristmasCalendar, (BaseEventData), (ClaimedRewardIndexes), (), ())
};

/// The advent calendar: in each place of the park lies a present for each of its days. On its day it is
/// opened with a tap, later for a price. Each present shows what this tells of it, and looks again at
/// `OnEventUpdated` and at midnight.
///
/// When the run ends, those that lie in the place stay until the player leaves, and can still be bought.
class EventChristmasCalendar : public Event<EventDataChristmasCalendar> {
 public:
    std::vector<EventChristmasCalendarEntry> CalendarEntries;
    OfferPrice MissedDayPrice;

    // In the place where the player is.
    bool IsClaimed(std::int32_t index) const;
    /// Its day is today.
    bool CheckForClaim(std::int32_t index) const;
    /// Its day is over.
    bool CheckForVideoClaim(std::int32_t index) const;
    /// Opens today's present.
    void Collect(std::int32_t index);
    /// Has the player pay for the present of a day that is over, and opens it.
    void BuyMissedDay(std::int32_t index);
    /// It holds more than most.
    bool IsLarge(std::int32_t index) const { return EntryOf(index).Rewards.size() > 1; }
    const Shared<const AnimationClip>& OpenClip(std::int32_t index) const { return EntryOf(index).OpenClip; }

    /// Throws unless the presents are numbered from 1 on, and each has its day while the calendar is there,
    /// and something in it.
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"CalendarEntries"};

 private:
    void EventStarted() override { Report("Event_ChristmasCalendar_Started"); }
    void Listen() override;
    void EventEnded() override { Report("Event_ChristmasCalendar_Ended"); }

    static EventChristmasCalendarHelper* Places();
    void LayPresents();
    const EventChristmasCalendarEntry& EntryOf(std::int32_t index) const;
    DateTime DayOf(std::int32_t index) const;
    bool Open(BiomeType place, std::int32_t index);
    Routine ShowRewards(std::vector<EventItem> rewards);

    BOOST_DESCRIBE_CLASS(EventChristmasCalendar, (BaseEvent), (CalendarEntries, MissedDayPrice), (), ())
};

}  // namespace game
