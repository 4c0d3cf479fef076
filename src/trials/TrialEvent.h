#pragma once

#include "core/items/CreditItem.h"
#include "events/core/Event.h"
#include "events/core/IAnnounceAble.h"
#include "events/core/IEventPopups.h"

namespace game {

/// An event of a test scene that consists of its popups. Each run pays a ticket.
class TrialEvent : public Event<>, public virtual IEventPopups, public IAnnounceAble {
 public:
    /// Which of its popups can't be shown: "start", "event" or "end".
    std::string Fails;
    bool SaysGoodbye = true;
    float LoadSeconds = 0;  // between its start popup and its start

    /// Until its `_announced` day.
    std::optional<AnnounceAbleData> AnnouncementData() const override;
    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override { Open("event", "It goes on. Look in again!"); }
    bool EndsWithPopup() const override { return _endsWithPopup; }
    Ref<BasePopup> OpenEndPopup() override;

 private:
    void Listen() override;
    void EventEnded() override { CreditItem("Ticket", 1); }
    BasePopup& Open(const std::string& what, const std::string& text);
    Routine LoadAndStart();

    bool _endsWithPopup = false;
    DateTime _announced;
    BOOST_DESCRIBE_CLASS(TrialEvent, (BaseEvent), (Fails, SaysGoodbye), (), (_endsWithPopup, _announced))
};

/// Shows how many tickets the player has, which wait to be spent.
class TrialEventEntry : public EventEntry<TrialEvent> {
 private:
    std::string Progress() const override;
    std::int32_t CountWaiting() const override;

    BOOST_DESCRIBE_CLASS(TrialEventEntry, (BaseEventEntry), (), (), ())
};

}  // namespace game
