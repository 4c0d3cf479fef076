#pragma once

#include <string>

#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace game {

struct PopupDataAlpacaRun {
    PopupType Type = PopupType::NonStackable;
    std::string EventIdentifier;
};

/// The window of the race: where a run is set up, what is on offer, the album and the ranking, each a tab
/// with a file of its own here. `EventAlpacaRun::OpenEventPopup` opens it; who comes for the first time is
/// shown how to run. What lies over it closes before it does. It leaves when the race's time is up: nothing
/// may be sold for it any more.
class PopupAlpacaRun : public Popup<PopupDataAlpacaRun> {
 public:
    PopupManner Manner() const override { return PageManner(); }
    void Close() override;

 private:
    void Fill() override;
    Routine Opening() override;

    void Tick();
    void ShowMarks();

    Ref<SceneObject> _itemRewardIndicator, _freeRewardIndicator;  // on their tabs
    BOOST_DESCRIBE_CLASS(PopupAlpacaRun, (BasePopup), (), (), (_itemRewardIndicator, _freeRewardIndicator))

    bool _leaves = false;
};

}  // namespace game
