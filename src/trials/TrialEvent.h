#pragma once

#include "events/core/Event.h"
#include "events/core/IEventPopups.h"

namespace game {

/// An event of a test scene that consists of its popups.
class TrialEvent : public Event<>, public virtual IEventPopups {
 public:
    /// Which of its popups can't be shown: "start", "event" or "end".
    std::string Fails;
    bool SaysGoodbye = true;
    float LoadSeconds = 0;  // between its start popup and its start

    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override { Open("event", "It goes on. Look in again!"); }
    bool EndsWithPopup() const override { return _endsWithPopup; }
    Ref<BasePopup> OpenEndPopup() override;

 private:
    void Listen() override;
    BasePopup& Open(const std::string& what, const std::string& text);
    Routine LoadAndStart();

    bool _endsWithPopup = false;
    BOOST_DESCRIBE_CLASS(TrialEvent, (BaseEvent), (Fails, SaysGoodbye), (), (_endsWithPopup))
};

/// Shows how many tickets the player has, which wait to be spent.
class TrialEventEntry : public EventEntry<TrialEvent> {
 private:
    std::string Progress() const override;
    std::int32_t CountWaiting() const override;

    BOOST_DESCRIBE_CLASS(TrialEventEntry, (BaseEventEntry), (), (), ())
};

}  // namespace game
