#pragma once

#include "engine/base/DateTime.h"
#include "events/EventSettings.h"
#include "events/IEventAdditionalSettings.h"

namespace game {

/// Something that runs for a limited time: a component, known to the EventService.
class IEvent {
 public:
    virtual ~IEvent() = default;

    virtual const game::EventSettings& EventSettings() const = 0;
    /// None when it adds nothing.
    virtual const IEventAdditionalSettings* EventAdditionalSettings() const { return nullptr; }

    /// When its run is over, though it may say goodbye later.
    virtual engine::DateTime EndDate() const = 0;
    /// Its run is over. The EventService then says so.
    virtual void EndEvent() = 0;
};

}  // namespace game
