#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/ui/Text.h"

namespace game {

class BaseEvent;

/// What all entries of events have in common; they derive from `EventEntry`.
class BaseEventEntry : public Component {
 public:
    /// Shows that event from now on.
    void Setup(BaseEvent& event);

    void Created() override;

 protected:
    BaseEvent& ShownEvent() const { return *_event; }
    /// The pictures of the event, at each `Setup`.
    virtual void ShowPictures() {}
    /// How far the player is, or what they have for it, such as "46/80". Asked again after `TellUpdated`, as
    /// is what follows.
    virtual std::string Progress() const { return {}; }
    /// How many things wait for the player in it. While there are any, the entry has a mark.
    virtual std::int32_t CountWaiting() const { return 0; }
    /// What the mark says then: how many.
    virtual std::string MarkText(std::int32_t waiting) const;
    virtual void ShowWaiting(std::int32_t waiting);
    /// How long it goes on, in so many parts at most.
    virtual std::string TimerText(int maximumParts) const;
    /// Shows all that has changed. One that shows more than the above does that here, too.
    virtual void Refresh();

 private:
    void ShowTimeLeft();
    void OpenEvent();

    Ref<Text> _timerText;
    Optional<Text> _progressText, _markText;
    Optional<SceneObject> _mark;
    BOOST_DESCRIBE_CLASS(BaseEventEntry, (Component), (), (), (_timerText, _progressText, _mark, _markText))

    Ref<BaseEvent> _event;
};

/// The base of what leads to a running event, in the row above the board or beside the park; each run has new
/// ones. It counts down, tells when something waits for the player, and opens the event at a tap; an event
/// adds its pictures. Its prefab builds on "EventCard" or "EventButton" (content/events/entries.json), and
/// the event names it:
///
///     class MergeMadnessViewModel : public EventEntry<EventMergeMadness> {
///         std::string Progress() const override { return Shown().Progress(); }
///         BOOST_DESCRIBE_CLASS(MergeMadnessViewModel, (BaseEventEntry), (), (), ())
///     };
template <class T>
class EventEntry : public BaseEventEntry {
 protected:
    T& Shown() const { return static_cast<T&>(ShownEvent()); }

 private:
    BOOST_DESCRIBE_CLASS(EventEntry, (BaseEventEntry), (), (), ())
};

}  // namespace game
