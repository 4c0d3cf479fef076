#pragma once

#include "engine/base/Shared.h"
#include "events/core/BaseEventData.h"
#include "events/core/EventSettings.h"
#include "events/core/IEventAdditionalSettings.h"

namespace game {

/// Something that runs for a limited time, as the rest of the game sees it. All events derive from `Event`.
class IEvent {
 public:
    virtual ~IEvent() = default;

    virtual const game::EventSettings& EventSettings() const = 0;
    /// None when it adds nothing.
    virtual const IEventAdditionalSettings* EventAdditionalSettings() const = 0;
    /// The record of its run, or of the last one when it doesn't run; none before the first.
    virtual const Shared<BaseEventData>& GetEventData() const = 0;
    /// When its run is over, though it may say goodbye later.
    DateTime EndDate() const { return GetEventData() ? GetEventData()->EventEndDate : DateTime(); }

    /// Ends its run; nothing when it doesn't run.
    virtual void EndEvent() = 0;
};

}  // namespace game
