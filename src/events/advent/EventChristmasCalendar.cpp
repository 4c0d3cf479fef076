#include "events/advent/EventChristmasCalendar.h"

#include <algorithm>
#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "events/advent/EventChristmasCalendarHelper.h"
#include "events/advent/PopupChristmasCalendarMissedDay.h"
#include "park/map/BiomeService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(EventChristmasCalendar);
REGISTER_SAVED(EventDataChristmasCalendar, "Events.ChristmasCalendar, Game");

void EventChristmasCalendar::Listen() {
    GetService<BiomeService>().OnBiomeLoaded.Add(&DuringRun(), [this] { LayPresents(); });
    LayPresents();
}

/// Nowhere when the player is on a journey: they come with the new place.
void EventChristmasCalendar::LayPresents() {
    auto* places = GetService<BiomeService>().ParkWorld().GetInChildren<EventChristmasCalendarHelper>();
    if (places && IsRunning()) places->Setup(*this);
}

bool EventChristmasCalendar::IsClaimed(std::int32_t index) const {
    auto* claimed = EventData().ClaimedRewardIndexes.Find(GetService<BiomeService>().BiomeType());
    return claimed && std::ranges::count(*claimed, index) > 0;
}

/// The day of a present that the player has not opened yet.
const EventChristmasCalendarEntry* EventChristmasCalendar::Closed(std::int32_t index) const {
    auto entry = std::ranges::find(CalendarEntries, index, &EventChristmasCalendarEntry::Index);
    return entry == CalendarEntries.end() || IsClaimed(index) ? nullptr : &*entry;
}

DateTime EventChristmasCalendar::DayOf(const EventChristmasCalendarEntry& entry) const {
    return entry.CollectDate.In(EventData().EventStartDate.Year());
}

bool EventChristmasCalendar::CheckForClaim(std::int32_t index) const {
    auto* entry = Closed(index);
    return entry && DayOf(*entry) == App::Clock().UtcNow().Date();
}

bool EventChristmasCalendar::CheckForVideoClaim(std::int32_t index) const {
    auto* entry = Closed(index);
    return entry && DayOf(*entry) < App::Clock().UtcNow().Date();
}

void EventChristmasCalendar::Collect(std::int32_t index) {
    Open(GetService<BiomeService>().BiomeType(), index);
}

/// The advert may end after the player has left the place, and the popup with it.
void EventChristmasCalendar::OfferMissedDay(std::int32_t index) {
    const BiomeType place = GetService<BiomeService>().BiomeType();
    GetService<PopupService>().OpenPopup<PopupChristmasCalendarMissedDay>(
        {.Day = index, .OnOfferBuySuccess = {this, [this, place, index] {
                                                 if (Open(place, index))
                                                     TrackEvent("ChristmasCalendar_Collected_Video_" +
                                                                std::to_string(index));
                                             }}});
}

/// False when it is open already.
bool EventChristmasCalendar::Open(BiomeType place, std::int32_t index) {
    auto& claimed = EventData().ClaimedRewardIndexes[place];
    if (std::ranges::count(claimed, index) > 0) return false;
    claimed.push_back(index);
    auto& rewards = std::ranges::find(CalendarEntries, index, &EventChristmasCalendarEntry::Index)->Rewards;
    for (auto& reward : rewards) CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    TellUpdated();
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = rewards});
    TrackEvent("ChristmasCalendar_Collected_" + std::to_string(index));
    return true;
}

void EventChristmasCalendar::CheckContent() const {
    for (std::int32_t day = 1; day <= Days; ++day)
        if (std::ranges::count(CalendarEntries, day, &EventChristmasCalendarEntry::Index) != 1)
            throw std::runtime_error("there must be one entry for present " + std::to_string(day));
}

}  // namespace game
