#include "trials/EventSwitches.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/advent/EventChristmasCalendar.h"
#include "events/core/EventService.h"

namespace game {

REGISTER(EventSwitches);
REGISTER(PopupEventSwitches);

namespace {

std::string OfferCount(const std::string& identifier) { return "TrialOffer_" + identifier; }

DayOfYear DayOf(DateTime moment) { return DayOfYear(moment.ToText().substr(5, 5)); }

}  // namespace

void EventSwitches::AllRegistered() {
    const DateTime today = App::Clock().UtcNow();
    for (auto* event : GetService<EventService>().Object().AllInChildren<BaseEvent>()) {
        auto settings = MakeShared<EventSettings>(*event->Settings);
        settings->EventUnlockStatisticName = OfferCount(settings->Identifier());
        settings->EventUnlockStatisticAmount = 1;
        settings->EventCooldownInDays = 0;
        if (settings->HasWindows())
            settings->EventCalendarDurationEntries = {{DayOf(today), DayOf(today + TimeSpan::FromDays(30))}};
        event->Settings = settings;
        if (auto* calendar = dynamic_cast<EventChristmasCalendar*>(event)) {
            constexpr std::int32_t Today = 12;
            for (auto& entry : calendar->CalendarEntries)
                entry.CollectDate = DayOf(today + TimeSpan::FromDays(entry.Index - Today));
            settings->EventCalendarDurationEntries[0].EventStartDate =
                calendar->CalendarEntries[0].CollectDate;
        }
    }
}

void EventSwitches::Offer(const std::string& identifier) {
    GetService<StatisticService>().SetStatistic(OfferCount(identifier), 1);
}

void EventSwitches::End(const std::string& identifier) {
    GetService<StatisticService>().SetStatistic(OfferCount(identifier), 0);
    if (auto& run = GetService<EventService>().Events().At(identifier)->GetEventData())
        run->EventEndDate = App::Clock().UtcNow();
}

void PopupEventSwitches::Fill() {
    auto& events = GetService<EventService>();
    for (auto& [identifier, event] : events.Events()) {
        auto& button = Instantiate(_switchTemplate, *_content);
        button.SetName(identifier);
        button.GetInChildren<Text>()->SetText((events.IsActive(*event) ? "End " : "Begin ") + identifier);
        button.Need<Button>().OnClicked.Add(this, [this, identifier = identifier] { Switch(identifier); });
    }
}

void PopupEventSwitches::Switch(const std::string& identifier) {
    auto& events = GetService<EventService>();
    auto& switches = GetService<EventSwitches>();
    events.IsActive(*events.Events().At(identifier)) ? switches.End(identifier) : switches.Offer(identifier);
    Close();
}

}  // namespace game
