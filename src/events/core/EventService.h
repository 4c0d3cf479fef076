#pragma once

#include <string>
#include <vector>

#include "core/services/InitializableService.h"
#include "engine/base/Map.h"
#include "events/core/Event.h"

namespace game {

/// Runs the events, which are the components below its object: it offers each when the calendar says so, and
/// has it end when its time is up. `EventPopups` asks the player in between.
///
/// It goes by the device's clock, which may be wrong for a while: the end of a run counts again once the
/// clock is right, and a run whose window is open goes on then, rather than begin anew.
///
/// Of a category only one event runs at a time, and after it all of them rest. Whether another one may begin
/// is looked at when something has been counted, not by the clock, so that nothing begins while nobody plays.
class EventService : public InitializableService {
 public:
    /// An event may start or end now; whoever shows its popup then lets it.
    Signal<IEvent&> OnEventCanStart, OnEventCanEnd;
    Signal<IEvent&> OnEventStarted, OnEventEnded;
    /// Something has changed of what its entries show.
    Signal<IEvent&> OnEventUpdated;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All events by their identifiers, also those that do not run.
    const Map<std::string, Ref<BaseEvent>>& Events() const { return _events; }
    /// The identifiers of those that run now.
    const std::vector<std::string>& ActiveEvents() const { return _save.ActiveEvents; }
    bool IsActive(const IEvent& event) const;
    /// The first event of that class, or none.
    template <class T>
    T* GetEventOfType() const {
        for (auto& [identifier, event] : _events) {
            if (T* found = dynamic_cast<T*>(event.Get())) return found;
        }
        return nullptr;
    }

    /// Of the events of that class that may start now, the one that has started least often; or none.
    template <class T>
    T* GetPossibleEventOfType() const {
        T* best = nullptr;
        for (auto& identifier : _possibleEvents) {
            T* found = dynamic_cast<T*>(_events.At(identifier).Get());
            if (found && (!best || CountStarts(*found) < CountStarts(*best))) best = found;
        }
        return best;
    }

    /// The player asks for an event that may have just opened: it is offered now, without anything counted.
    void LookAnew() { _hasCounted = true; }
    /// Begins a run, as the player has agreed to. False, and nothing happens, when the event can't start now:
    /// its window may have closed while its popup was open.
    bool StartEvent(const std::string& identifier);
    /// Only for events, which say so in `EndEvent`.
    void EventEnded(IEvent& event);

    /// An event is being offered or says goodbye, and others wait for it.
    bool IsAnyEventStartingOrEnding() const { return _isAnyEventStartingOrEnding; }
    /// Only EventPopups says so, for all events. False lets the next one start that can.
    void SetIsAnyEventStartingOrEnding(bool is);

    void AllRegistered() override;
    void AllInitialized() override;
    void EveryFrame() override;

 private:
    struct EventServiceSave {
        std::vector<std::string> ActiveEvents;
        Map<std::string, DateTime> EventCategoryCooldowns;  // until when each category rests
        Map<std::string, Shared<BaseEventData>> EventData;  // also of events that the game has no more
        Map<std::string, DateTime> LimitedEnds;  // of runs, as they were before the clock was put back
        std::vector<std::string> UnknownActiveEvents;  // whose runs wait for a version that has them
        BOOST_DESCRIBE_CLASS(EventServiceSave, (),
                             (ActiveEvents, EventCategoryCooldowns, EventData, LimitedEnds,
                              UnknownActiveEvents),
                             (), ())
    };

    void FindActiveEvents();
    void Tick();
    void SetEndRight(const std::string& identifier, BaseEventData& run);
    void LimitRuns();
    void LimitRests();
    void EndEventsInTime();

    bool CanStart(const BaseEvent& event) const;
    bool HasEndedTooSoon(const BaseEvent& event);
    bool IsResting(const EventSettings& settings) const;
    void TakeBackOffers();
    void OfferEvents();
    std::int32_t CountStarts(const IEvent& event) const;
    void Remind();

    /// Each identifier is in exactly one of the lists.
    void Move(const std::string& identifier, std::vector<std::string>& list);

    BOOST_DESCRIBE_CLASS(EventService, (InitializableService), (), (), ())

    Map<std::string, Ref<BaseEvent>> _events;
    EventServiceSave _save;
    std::vector<std::string> _possibleEvents, _inactiveEvents;
    bool _isAnyEventStartingOrEnding = false;
    bool _hasCounted = false;  // since it was last looked at which events may start
};

}  // namespace game
