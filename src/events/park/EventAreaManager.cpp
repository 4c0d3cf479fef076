#include "events/park/EventAreaManager.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Finally.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "events/core/EventService.h"
#include "events/park/EventObjectComponent.h"

namespace game {

REGISTER(EventAreaManager);

/// The first place is there before the events are, the next ones come with a journey.
void EventAreaManager::Created() {
    _places.resize(EventObjects.size());
    ServiceCore::Instance->WhenStarted(this, &EventAreaManager::Begin);
}

void EventAreaManager::Begin() {
    auto& events = GetService<EventService>();
    events.OnEventStarted.Add(this, [this] { CheckActiveEvents(); });
    events.OnEventEnded.Add(this, [this] { CheckActiveEvents(); });
    for (auto& config : EventObjects) {
        if (config.TriggerStatisticKey.empty()) continue;
        GetService<StatisticService>().OnUpdated(config.TriggerStatisticKey).Add(this, [this] {
            CheckActiveEvents();
        });
    }
    CheckActiveEvents();
}

void EventAreaManager::CheckActiveEvents() {
    for (std::size_t i = 0; i < _places.size(); ++i) {
        auto& [object, isAwaited] = _places[i];
        const bool isDue = IsDue(EventObjects[i]);
        if (object && !isDue) {
            object->Object().Destroy();
            object = nullptr;
        }
        if (object || isAwaited || !isDue) continue;
        if (EventObjects[i].DelayTimer > 0) {
            StartRoutine(WaitToActivate(i));
        } else {
            CreateObject(i);
        }
    }
}

bool EventAreaManager::IsDue(const EventObjectConfig& config) const {
    auto& events = GetService<EventService>();
    auto* event = events.Events().Find(config.Event->Identifier());
    return event && events.IsActive(**event) &&
           (config.TriggerStatisticKey.empty() ||
            GetService<StatisticService>().Statistics().Contains(config.TriggerStatisticKey));
}

/// The event may end meanwhile.
Routine EventAreaManager::WaitToActivate(std::size_t index) {
    _places[index].IsAwaited = true;
    const Finally waited = [this, index] { _places[index].IsAwaited = false; };
    co_await Seconds(EventObjects[index].DelayTimer);
    if (IsDue(EventObjects[index])) CreateObject(index);
}

void EventAreaManager::CreateObject(std::size_t index) {
    const EventObjectConfig& config = EventObjects[index];
    auto& object = Instantiate(config.EventPrefab, *config.ObjectPosition);
    _places[index].Object = object;
    object.Setup(*GetService<EventService>().Events().At(config.Event->Identifier()));
}

void EventAreaManager::CheckContent() const {
    for (auto& config : EventObjects) {
        if (!config.ObjectPosition) throw std::runtime_error("an object needs an \"ObjectPosition\"");
        if (std::ranges::count(EventObjects, config.Event, &EventObjectConfig::Event) > 1)
            throw std::runtime_error("an event has one object in a place: " + config.Event->Identifier());
    }
}

}  // namespace game
