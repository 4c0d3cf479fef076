#pragma once

#include "engine/base/Callback.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class VideoButton;

struct PopupDataChristmasCalendarMissedDay {
    PopupType Type = PopupType::NonStackable;
    std::int32_t Day = 0;
    Callback<> OnOfferBuySuccess;
};

/// Offers the present of a day that the player has missed.
class PopupChristmasCalendarMissedDay : public Popup<PopupDataChristmasCalendarMissedDay> {
 public:
    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;

    Ref<Text> _text, _day;
    Ref<VideoButton> _buyButton;
    BOOST_DESCRIBE_CLASS(PopupChristmasCalendarMissedDay, (BasePopup), (), (), (_text, _day, _buyButton))
};

}  // namespace game
