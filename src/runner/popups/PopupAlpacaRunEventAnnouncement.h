#pragma once

#include "events/core/IAnnounceAble.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

struct PopupDataAlpacaRunAnnouncement {
    PopupType Type = PopupType::NonStackable;
    AnnounceAbleData AnnouncementData;
};

/// Tells when the next race begins.
class PopupAlpacaRunEventAnnouncement : public Popup<PopupDataAlpacaRunAnnouncement> {
 private:
    void Fill() override;
    void RefreshTimer();

    Ref<Text> _words, _timer;
    Ref<Button> _continueButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunEventAnnouncement, (BasePopup), (), (),
                         (_words, _timer, _continueButton))
};

}  // namespace game
