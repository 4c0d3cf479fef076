#pragma once

#include "events/core/EventEntry.h"
#include "events/spin/EventBaseSpinEvent.h"

namespace engine {
class Image;
}

namespace game {

/// What leads to a machine, in the row above the board and beside the park: its mark tells how many turns
/// wait.
class EventSpinEventViewModel : public EventEntry<EventBaseSpinEvent> {
    std::int32_t CountWaiting() const override { return Shown().TurnsLeft(SpinKind::Normal); }
    void ShowPictures() override;

    Ref<Image> _eventIcon;
    BOOST_DESCRIBE_CLASS(EventSpinEventViewModel, (BaseEventEntry), (), (), (_eventIcon))
};

}  // namespace game
