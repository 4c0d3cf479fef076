#pragma once

#include <string>

#include "ui/popup/Popup.h"

namespace game {

class EventAlpacaRun;

struct PopupDataAlpacaRun {
    PopupType Type = PopupType::NonStackable;
    std::string EventIdentifier;
};

/// The window of the race: where a run is set up, what is on offer, the album and the ranking, each a tab
/// with a file of its own here. `EventAlpacaRun::OpenEventPopup` opens it. What lies over it closes with it.
class PopupAlpacaRun : public Popup<PopupDataAlpacaRun> {
 public:
    PopupManner Manner() const override;

 private:
    void Fill() override;

    BOOST_DESCRIBE_CLASS(PopupAlpacaRun, (BasePopup), (), (), ())
};

}  // namespace game
