#pragma once

#include <string>
#include <vector>

#include "core/services/InitializableService.h"

namespace game {

class IEvent;

/// Starts and ends the events that run for a limited time.
class EventService : public InitializableService {
 public:
    Signal<IEvent&> OnEventCanStart, OnEventStarted, OnEventCanEnd, OnEventEnded;

    /// The identifiers of those that run now.
    const std::vector<std::string>& ActiveEvents() const { return _activeEvents; }

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    std::vector<std::string> _activeEvents;

    BOOST_DESCRIBE_CLASS(EventService, (InitializableService), (), (), ())
};

}  // namespace game
