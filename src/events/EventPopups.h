#pragma once

#include <set>
#include <string>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "events/IEvent.h"

namespace game {

/// Opens the popups of events when the EventService says that one can start, has started or must end. One
/// event after another: as long as one is being offered or says goodbye, no other is offered.
class EventPopups : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(EventPopups, (Service), (), (), ())

    Map<std::string, Ref<IEvent>> _startingEvents, _endingEvents;  // by their category
};

}  // namespace game
