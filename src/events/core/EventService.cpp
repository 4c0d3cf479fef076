#include "events/core/EventService.h"

#include <algorithm>
#include <optional>

#include "core/notifications/NotificationService.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(EventService);

void EventService::AllRegistered() {
    for (auto* event : Object().AllInChildren<BaseEvent>()) {
        const std::string& identifier = event->Settings->Identifier();
        if (!_events.Contains(identifier)) _events[identifier] = *event;
    }
    GetService<SaveService>().Keep(this, "EventServiceSaveData", &EventService::_save);
    GetService<NotificationService>().OnNotification.Add(this, &EventService::Remind);
}

void EventService::AllInitialized() {
    FindActiveEvents();
    for (auto& [identifier, event] : _events) {
        auto* data = _save.EventData.Find(identifier);
        if (data && *data) SetEndRight(identifier, **data);
        const bool isRestored = data && event->SetupEvent(*data, IsActive(*event));
        if (!isRestored || !IsActive(*event)) Move(identifier, _inactiveEvents);
    }
    GetService<StatisticService>().OnStatisticUpdated.Add(this, [this] { _hasCounted = true; });
    GetService<ProcessService>().OnTick.Add(this, &EventService::Tick);
    Tick();
    _hasCounted = true;
}

/// What the game has no more, or can't read, doesn't run. Its record stays as it is, for a later version, in
/// which the run goes on.
void EventService::FindActiveEvents() {
    auto& active = _save.ActiveEvents;
    for (auto& identifier : std::exchange(_save.UnknownActiveEvents, {})) active.push_back(identifier);
    for (auto& identifier : std::vector(active)) {
        if (_events.Contains(identifier)) continue;
        std::erase(active, identifier);
        _save.UnknownActiveEvents.push_back(identifier);
    }
}

bool EventService::IsActive(const IEvent& event) const {
    return Contains(_save.ActiveEvents, event.EventSettings().Identifier());
}

void EventService::Move(const std::string& identifier, std::vector<std::string>& list) {
    const std::string moved = identifier;  // it may be an element of one of them
    for (auto* each : {&_save.ActiveEvents, &_possibleEvents, &_inactiveEvents}) std::erase(*each, moved);
    list.push_back(moved);
}

// Starting

void EventService::EveryFrame() {
    if (!std::exchange(_hasCounted, false)) return;
    TakeBackOffers();
    OfferEvents();
}

bool EventService::CanStart(const BaseEvent& event) const {
    auto& settings = *event.Settings;
    const bool isCategoryActive = std::ranges::any_of(ActiveEvents(), [&](auto& active) {
        return _events.At(active)->Settings->Category() == settings.Category();
    });
    return !isCategoryActive && !IsResting(settings) && settings.IsUnlocked() &&
           settings.RunAt(App::Clock().UtcNow());
}

/// An event with windows that needs no rest comes with them, whatever else of its category has just ended.
bool EventService::IsResting(const EventSettings& settings) const {
    if (settings.HasWindows() && settings.EventCooldownInDays == 0) return false;
    auto* end = _save.EventCategoryCooldowns.Find(settings.Category());
    return end && *end > App::Clock().UtcNow();
}

void EventService::TakeBackOffers() {
    const auto possible = _possibleEvents;
    for (auto& identifier : possible) {
        if (!CanStart(*_events.At(identifier))) Move(identifier, _inactiveEvents);
    }
}

/// Of each category, that which has started least often.
void EventService::OfferEvents() {
    Map<std::string, Ref<BaseEvent>> offered;
    const auto inactive = _inactiveEvents;
    for (auto identifier = inactive.rbegin(); identifier != inactive.rend(); ++identifier) {
        auto& event = _events.At(*identifier);
        if (!CanStart(*event)) continue;
        Move(*identifier, _possibleEvents);
        if (event->Settings->EventAutoStart) {
            StartEvent(*identifier);
            continue;
        }
        auto& best = offered[event->Settings->Category()];
        if (!best || CountStarts(*event) < CountStarts(*best)) best = event;
    }
    for (auto& [category, event] : offered) {
        if (CanStart(*event)) OnEventCanStart.Raise(*event);
    }
}

std::int32_t EventService::CountStarts(const IEvent& event) const {
    return GetService<StatisticService>().GetStatisticAmount("EventStarted_" +
                                                             event.EventSettings().Identifier());
}

bool EventService::StartEvent(const std::string& identifier) {
    if (!TakesPart()) return false;  // the game ends, and with it the popup that offers the event
    auto* found = _events.Find(identifier);
    if (!found || IsActive(**found)) return false;
    BaseEvent& event = **found;
    if (!CanStart(event)) {
        Move(identifier, _inactiveEvents);
        return false;
    }
    Move(identifier, _save.ActiveEvents);
    if (HasEndedTooSoon(event)) {
        event.SetupEvent(event.GetEventData(), true);
    } else {
        event.StartEvent(*event.Settings->RunAt(App::Clock().UtcNow()));
        _save.LimitedEnds.Remove(identifier);
    }
    _save.EventData[identifier] = event.GetEventData();
    GetService<StatisticService>().IncreaseStatistic("EventStarted_" + identifier, 1);
    OnEventStarted.Raise(event);
    return true;
}

/// In a window that is still open, while the clock was wrong.
bool EventService::HasEndedTooSoon(const BaseEvent& event) {
    const auto& run = event.GetEventData();
    if (!event.Settings->HasWindows() || !run) return false;
    SetEndRight(event.Settings->Identifier(), *run);
    const DateTime now = App::Clock().UtcNow();
    return run->EventStartDate <= now && now < run->EventEndDate;
}

void EventService::SetIsAnyEventStartingOrEnding(bool is) {
    _isAnyEventStartingOrEnding = is;
    if (is) return;
    TakeBackOffers();
    const auto possible = _possibleEvents;
    for (auto& identifier : possible) OnEventCanStart.Raise(*_events.At(identifier));
    EndEventsInTime();
}

// Ending

void EventService::Tick() {
    LimitRuns();
    LimitRests();
    EndEventsInTime();
}

/// Once the clock is right again, which may have been set by hand.
void EventService::SetEndRight(const std::string& identifier, BaseEventData& run) {
    auto* end = _save.LimitedEnds.Find(identifier);
    if (!end || run.EventStartDate > App::Clock().UtcNow() + TimeSpan::FromDays(1)) return;
    run.EventEndDate = *end;
    _save.LimitedEnds.Remove(identifier);
}

/// Who has put the clock back waits no longer than an event lasts.
void EventService::LimitRuns() {
    const DateTime now = App::Clock().UtcNow();
    for (auto& [identifier, event] : _events) {
        auto& settings = *event->Settings;
        if (!IsActive(*event)) continue;
        auto& run = *event->GetEventData();
        const auto period =
            settings.HasWindows() ? settings.WindowFrom(run.EventStartDate) : settings.RunAt(now);
        SetEndRight(identifier, run);
        if (!period || run.EventEndDate <= now + period->Length()) continue;
        if (!_save.LimitedEnds.Contains(identifier)) _save.LimitedEnds[identifier] = run.EventEndDate;
        run.EventEndDate = now + period->Length();
    }
}

/// Nor longer than a category rests.
void EventService::LimitRests() {
    const DateTime now = App::Clock().UtcNow();
    for (auto& [category, end] : _save.EventCategoryCooldowns) {
        std::optional<std::int32_t> longest;
        for (auto& [identifier, event] : _events) {
            auto& settings = *event->Settings;
            if (settings.Category() == category)
                longest = std::max(longest.value_or(0), settings.EventCooldownInDays);
        }
        if (longest) end = std::min(end, now + TimeSpan::FromDays(*longest));
    }
}

void EventService::EndEventsInTime() {
    const auto active = _save.ActiveEvents;
    for (auto& identifier : active) {
        BaseEvent& event = *_events.At(identifier);
        if (event.EndDate() > App::Clock().UtcNow()) continue;
        event.Settings->EventAutoEnd ? event.EndEvent() : OnEventCanEnd.Raise(event);
    }
}

void EventService::EventEnded(IEvent& event) {
    auto& settings = event.EventSettings();
    Move(settings.Identifier(), _inactiveEvents);
    _save.EventCategoryCooldowns[settings.Category()] =
        App::Clock().UtcNow() + TimeSpan::FromDays(settings.EventCooldownInDays);
    GetService<StatisticService>().IncreaseStatistic("EventEnded_" + settings.Identifier(), 1);
    OnEventEnded.Raise(event);
}

/// Of the category whose rest ends first. Once that is over nobody is reminded any more: players have seen
/// what came next.
void EventService::Remind() {
    auto& cooldowns = _save.EventCategoryCooldowns;
    if (cooldowns.Empty()) return;
    const DateTime first =
        std::ranges::min_element(cooldowns, {}, &Map<std::string, DateTime>::Entry::second)->second;
    if (first <= App::Clock().UtcNow()) return;
    GetService<NotificationService>().SendNotification(
        {.TitleLocalizationKey = "event_started_notification_title",
         .TextLocalizationKey = "event_started_notification_text",
         .TriggerTime = first});
}

}  // namespace game
