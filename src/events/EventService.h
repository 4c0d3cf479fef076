#pragma once

#include <string>
#include <vector>

#include "core/services/InitializableService.h"
#include "engine/base/Map.h"
#include "events/IEvent.h"

namespace game {

/// Starts and ends the events that run for a limited time.
class EventService : public InitializableService {
 public:
    /// An event may start or end now; whoever shows its popup then lets it.
    Signal<IEvent&> OnEventCanStart, OnEventCanEnd;
    Signal<IEvent&> OnEventStarted, OnEventEnded;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All events by their identifiers, also those that do not run.
    const Map<std::string, Ref<IEvent>>& Events() const { return _events; }
    /// The identifiers of those that run now.
    const std::vector<std::string>& ActiveEvents() const { return _activeEvents; }
    /// The first event of that class, or none.
    template <class T>
    T* GetEventOfType() const {
        for (auto& [identifier, event] : _events) {
            if (T* found = dynamic_cast<T*>(event.Get())) return found;
        }
        return nullptr;
    }

    /// An event is being offered or says goodbye, and others wait for it.
    bool IsAnyEventStartingOrEnding() const { return _isAnyEventStartingOrEnding; }
    /// Only EventPopups says so, for all events. False lets the next one start that can.
    virtual void SetIsAnyEventStartingOrEnding(bool is) { _isAnyEventStartingOrEnding = is; }

 protected:
    Map<std::string, Ref<IEvent>> _events;
    std::vector<std::string> _activeEvents;

 private:
    bool _isAnyEventStartingOrEnding = false;

    BOOST_DESCRIBE_CLASS(EventService, (InitializableService), (), (), ())
};

}  // namespace game
