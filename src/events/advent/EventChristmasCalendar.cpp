#include "events/advent/EventChristmasCalendar.h"

#include <algorithm>
#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "events/advent/EventChristmasCalendarHelper.h"
#include "park/map/BiomeService.h"
#include "shop/offers/OfferService.h"
#include "story/scenes/CutsceneService.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/ScreenClaim.h"

namespace game {

REGISTER(EventChristmasCalendar);
REGISTER_SAVED(EventDataChristmasCalendar, "Events.ChristmasCalendar, Game");

void EventChristmasCalendar::Listen() {
    GetService<BiomeService>().OnBiomeLoaded.Add(&DuringEvent(), [this] { LayPresents(); });
    auto& scenes = GetService<CutsceneService>();
    scenes.OnCutsceneStarted.Add(&DuringEvent(), [](ICutscene&) {
        if (auto* places = Places()) places->Clear();
    });
    scenes.OnCutsceneEnded.Add(&DuringEvent(), [this] { LayPresents(); });
    LayPresents();
}

/// None when the player is on a journey: they come with the new place.
EventChristmasCalendarHelper* EventChristmasCalendar::Places() {
    return GetService<BiomeService>().ParkWorld().GetInChildren<EventChristmasCalendarHelper>();
}

/// Scenes need the paths for themselves.
void EventChristmasCalendar::LayPresents() {
    auto* places = Places();
    if (places && IsRunning() && !GetService<CutsceneService>().CutscenePlaying()) places->Setup(*this);
}

bool EventChristmasCalendar::IsClaimed(std::int32_t index) const {
    auto* claimed = EventData().ClaimedRewardIndexes.Find(GetService<BiomeService>().BiomeType());
    return claimed && Contains(*claimed, index);
}

const EventChristmasCalendarEntry& EventChristmasCalendar::EntryOf(std::int32_t index) const {
    return *std::ranges::find(CalendarEntries, index, &EventChristmasCalendarEntry::Index);
}

DateTime EventChristmasCalendar::DayOf(std::int32_t index) const {
    return EntryOf(index).CollectDate.From(EventData().EventStartDate.Date());
}

bool EventChristmasCalendar::CheckForClaim(std::int32_t index) const {
    return !IsClaimed(index) && DayOf(index) == App::Clock().UtcNow().Date();
}

bool EventChristmasCalendar::CheckForVideoClaim(std::int32_t index) const {
    return !IsClaimed(index) && DayOf(index) < App::Clock().UtcNow().Date();
}

void EventChristmasCalendar::Collect(std::int32_t index) {
    Open(GetService<BiomeService>().BiomeType(), index);
}

/// When it is paid, the player may have left the place.
void EventChristmasCalendar::BuyMissedDay(std::int32_t index) {
    const BiomeType place = GetService<BiomeService>().BiomeType();
    GetService<OfferService>().BuyPrice(
        MissedDayPrice,
        {this,
         [this, place, index] {
             if (Open(place, index)) TrackEvent("ChristmasCalendar_Collected_Video_" + std::to_string(index));
         }},
        {});
}

/// False when it is open already.
bool EventChristmasCalendar::Open(BiomeType place, std::int32_t index) {
    auto& claimed = EventData().ClaimedRewardIndexes[place];
    if (Contains(claimed, index)) return false;
    claimed.push_back(index);
    auto& rewards = EntryOf(index).Rewards;
    StartRoutine(ShowRewards(rewards));
    for (auto& reward : rewards) CreditEventItem(reward.ItemIdentifier, reward.ItemAmount);
    GetService<RewardFlights>().Announce(rewards);
    Report("ChristmasCalendar_Collected_" + std::to_string(index));  // the last one dresses the fountain
    TellUpdated();
    return true;
}

/// Once the lid has flown off, and not over what the player has opened meanwhile. What the present brings
/// about, such as a new park level, comes after it.
Routine EventChristmasCalendar::ShowRewards(std::vector<EventItem> rewards) {
    const Turn turn(ByItself::Rewards);
    {
        const ScreenClaim screen(this, {.LocksWorld = true});
        co_await Seconds(0.7);
    }
    co_await turn.Come();
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = std::move(rewards)});
}

void EventChristmasCalendar::CheckContent() const {
    if (!Settings->EventAutoStart || !Settings->EventAutoEnd)
        throw std::runtime_error(
            "nobody offers the calendar, so it needs \"EventAutoStart\" and \"EventAutoEnd\"");
    MissedDayPrice.CheckContent();  // nobody has looked at one that was left out
    if (MissedDayPrice.OfferPriceType == OfferPriceType::RealMoney)
        throw std::runtime_error(
            "a \"MissedDayPrice\" can't be real money: whose payment comes later would get no present");
    for (std::int32_t present = 1; present <= std::ssize(CalendarEntries); ++present)
        if (std::ranges::count(CalendarEntries, present, &EventChristmasCalendarEntry::Index) != 1)
            throw std::runtime_error("there must be one entry for present " + std::to_string(present));
    for (auto& entry : CalendarEntries) {
        const bool comes = std::ranges::any_of(Settings->EventCalendarDurationEntries, [&](auto& window) {
            const EventPeriod run = window.In(DayOfYear::AnyYear);
            return entry.CollectDate.From(run.Start.Date()) < run.End;
        });
        if (!comes) throw std::runtime_error("the calendar is over on \"" + entry.CollectDate + "\"");
    }
}

}  // namespace game
