#pragma once

#include "events/core/EventEntry.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

/// What leads to the race, beside the park. It counts the attempts that the player has, and says "!" when
/// there are none, but a reward waits. A day before the race it is a poster that says "soon".
class EventAlpacaRunBeautifyViewModel : public EventEntry<EventAlpacaRun> {
 public:
    void Created() override;

 private:
    std::int32_t CountWaiting() const override;
    std::string MarkText(std::int32_t waiting) const override;
    std::string TimerText(int maximumParts) const override;

    BOOST_DESCRIBE_CLASS(EventAlpacaRunBeautifyViewModel, (BaseEventEntry), (), (), ())
};

}  // namespace game
