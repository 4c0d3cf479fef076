#pragma once

#include "events/EventService.h"

namespace game {

class TrialEvent;

/// Takes the place of the EventService in a test scene, and runs the trial events below it: each may start
/// once it has rested, and must end when its time is up.
class TrialEventService : public EventService {
 public:
    void Register() override;
    void AllRegistered() override;
    void SetIsAnyEventStartingOrEnding(bool is) override;

 private:
    std::vector<TrialEvent*> TrialEvents() const;
    void Tick();

    BOOST_DESCRIBE_CLASS(TrialEventService, (EventService), (), (), ())
};

}  // namespace game
