#pragma once

#include <string>

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class EventAlpacaRun;

struct PopupDataAlpacaRunStart {
    PopupType Type = PopupType::NonStackable;
    Ref<EventAlpacaRun> Event;
    std::string OwedRace;  // of the goodbye: the leaderboard of an earlier race, whose prize comes late
};

/// A friend calls to the race. However it is closed, the race begins.
class PopupAlpacaRunEventStart : public Popup<PopupDataAlpacaRunStart> {
 public:
    /// The race's window comes as it goes.
    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;

    Ref<Text> _words;
    Ref<Button> _startButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunEventStart, (BasePopup), (), (), (_words, _startButton))
};

}  // namespace game
