#include "events/core/Event.h"

#include "core/analytics/TrackEvent.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"

namespace game {

REGISTER_SAVED(BaseEventData, "Events.Event, Game");

void BaseEvent::StartEvent(const EventPeriod& period) {
    _data = NewEventData();
    _data->EventIdentifier = Settings->Identifier();
    _data->EventStartDate = period.Start;
    _data->EventEndDate = period.End;
    Guarded(*this, [&] { EventStarted(); });
    StartListening();
}

bool BaseEvent::SetupEvent(const Shared<BaseEventData>& data, bool isActive) {
    if (!data || !IsOwnData(*data)) return false;
    _data = data;
    if (!isActive) return true;
    if (Settings->HasWindows()) FollowWindow();
    if (_data->EventEndDate > App::Clock().UtcNow()) StartListening();
    return true;
}

/// An update may have moved the end of its window, or dropped the window. Who has put the clock back to
/// before it keeps the end that is saved.
void BaseEvent::FollowWindow() {
    const DateTime now = App::Clock().UtcNow();
    const auto window = Settings->WindowFrom(_data->EventStartDate);
    if (!window) _data->EventEndDate = now;
    if (window && window->Start <= now) _data->EventEndDate = window->End;
}

void BaseEvent::StartListening() {
    _duringEvent = std::make_unique<Owner>();
    Guarded(*this, [&] { Listen(); });
}

void BaseEvent::EndEvent() {
    auto& events = GetService<EventService>();
    if (!events.IsActive(*this) || !TakesPart()) return;  // also when the game ends during the goodbye
    _duringEvent.reset();
    Guarded(*this, [&] { EventEnded(); });
    events.EventEnded(*this);
}

bool BaseEvent::ShowsParkButton() const { return GetService<EventService>().IsActive(*this); }

bool BaseEvent::IsRunning() const { return _duringEvent && _data->EventEndDate > App::Clock().UtcNow(); }

void BaseEvent::TellUpdated() { GetService<EventService>().OnEventUpdated.Raise(*this); }

void BaseEvent::Report(const std::string& name) {
    GetService<StatisticService>().IncreaseStatistic(name, 1);
    TrackEvent(name);
}

}  // namespace game
