#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "events/core/EventEntry.h"
#include "events/core/IEvent.h"

namespace game {

/// What all events have in common; they derive from `Event`. The EventService finds those below its object,
/// and has them run.
class BaseEvent : public Component, public virtual IEvent {
 public:
    /// Its line in the calendar.
    Shared<const game::EventSettings> Settings;
    /// What merges or quests bring while it runs: `{ "$type": "MergeRewardEventAdditionalSettings", ... }`.
    OrNone<Shared<const IEventAdditionalSettings>> AdditionalSettings;
    /// What leads to it while it runs, in the row above the board and beside the park. Empty: nothing does.
    OrNone<Template<BaseEventEntry>> HeaderEntry, ParkButton;

    /// From its start until it has ended.
    virtual bool ShowsParkButton() const;

    const game::EventSettings& EventSettings() const final { return *Settings; }
    const IEventAdditionalSettings* EventAdditionalSettings() const override {
        return AdditionalSettings.Get();
    }
    const Shared<BaseEventData>& GetEventData() const final { return _data; }
    void EndEvent() final;

    // For the EventService only.
    void StartEvent(const EventPeriod& period);
    /// The saved record of its last run, which goes on when `isActive`. False when it is none of this
    /// event's.
    bool SetupEvent(const Shared<BaseEventData>& data, bool isActive);

 protected:
    /// A new run begins. Its record is new; what else counts for it is set to its start here.
    virtual void EventStarted() {}
    /// Subscribes to all that the event hears while it runs, for a new run and when a saved one goes on. With
    /// `DuringEvent` as their owner, the subscriptions end with the run:
    ///
    ///     GetService<StatisticService>().OnUpdated("merge").Add(&DuringEvent(), [this] { CheckSteps(); });
    virtual void Listen() {}
    Owner& DuringEvent() const { return *_duringEvent; }
    /// The run is over: what it still owes is paid, what nobody needs any more goes. The record stays: when a
    /// wrong clock has ended a run in a window, it goes on, and ends again.
    virtual void EventEnded() {}

    /// The run goes on, and its time is not up: an event may say goodbye some time after that.
    bool IsRunning() const;
    /// Something has changed of what its entries show.
    void TellUpdated();
    /// Counts something that has happened in the event, and tells all analytics of it.
    static void Report(const std::string& name);

 private:
    virtual Shared<BaseEventData> NewEventData() const = 0;
    virtual bool IsOwnData(const BaseEventData& data) const = 0;
    void FollowWindow();
    void StartListening();

    BOOST_DESCRIBE_CLASS(BaseEvent, (Component), (Settings, AdditionalSettings, HeaderEntry, ParkButton), (),
                         ())

    Shared<BaseEventData> _data;
    std::unique_ptr<Owner> _duringEvent;  // none while it doesn't run
};

/// The base of events, with the record of their runs:
///
///     class EventMergeMadness : public Event<EventDataMergeMadness>, public virtual IEventPopups {
///         void EventStarted() override { Report("Event_MergeMadness_Started"); }
///         void Listen() override;
///         ...
///         BOOST_DESCRIBE_CLASS(EventMergeMadness, (BaseEvent), (), (), (_steps))
///     };
///
/// `BaseEventData` tells how the record is saved. As `IEventPopups` it shows itself to the player; an
/// `EventEntry` leads to it while it runs. It may count any statistic; what that was at the start of the run
/// is part of the record, since others go by it, too.
/// content/events/merge_rush.json is such an event as its authors write it. Events of a kind may have a base
/// of their own, which is then named, too.
template <class Data = BaseEventData, class Base = BaseEvent>
class Event : public Base {
 public:
    /// The record of its run, or of the last one; throws before the first.
    Data& EventData() const { return static_cast<Data&>(*this->GetEventData()); }

 private:
    Shared<BaseEventData> NewEventData() const override { return MakeShared<Data>(); }
    bool IsOwnData(const BaseEventData& data) const override { return typeid(data) == typeid(Data); }

    BOOST_DESCRIBE_CLASS(Event, (Base), (), (), ())
};

}  // namespace game
