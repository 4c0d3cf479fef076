#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/services/Service.h"
#include "events/core/IEventPopups.h"

namespace game {

/// Opens the popups of events when the EventService says that one can start, has started or must end. One
/// event after another: as long as one is being offered or says goodbye, no other is offered. Whatever
/// becomes of a popup, the others get their turn: an event that can't be shown, or that doesn't start or end
/// when its popup is closed, is left alone until the player comes back. One whose goodbye the end of the game
/// cuts short says it again at the next start.
class EventPopups : public Service {
 public:
    void AllRegistered() override;

 private:
    struct EventPopupsSave {
        std::vector<std::string> UnsaidGoodbyes;  // of events that have ended
        BOOST_DESCRIBE_CLASS(EventPopupsSave, (), (UnsaidGoodbyes), (), ())
    };

    void OnEventCanStart(IEvent& event);
    Routine Offer(Ref<IEventPopups> event);
    void OnEventStarted(IEvent& event);

    void OnEventCanEnd(IEvent& event);
    void ResumeGoodbyes();
    void WaitForGoodbye(Ref<IEventPopups> event);
    Routine SayGoodbye(Ref<IEventPopups> event);
    void OnEventEnded(IEvent& event);

    /// Has an event do its part. When that fails, the event is given up.
    bool Try(IEventPopups& event, const std::function<void()>& part);
    void GiveUp(IEventPopups& event);
    void Finish(IEventPopups& event);
    void LetNextStart();

    BOOST_DESCRIBE_CLASS(EventPopups, (Service), (), (), ())

    Ref<IEventPopups> _startingEvent;
    std::vector<Ref<IEventPopups>> _endingEvents, _givenUp;
    EventPopupsSave _save;
};

}  // namespace game
