#pragma once

#include <boost/describe/class.hpp>
#include <string>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

/// What is saved of an event's run: when it began and ends, and, in the records of the events, which derive
/// from this, how far the player has come. Each of those has a `REGISTER_SAVED` line with a name for good:
///
///     REGISTER_SAVED(EventDataMergeMadness, "Events.MergeMadness, Game");
struct BaseEventData {
    std::string EventIdentifier;
    DateTime EventStartDate, EventEndDate;
    BOOST_DESCRIBE_CLASS(BaseEventData, (), (EventIdentifier, EventStartDate, EventEndDate), (), ())

    virtual ~BaseEventData() = default;
};

}  // namespace game
