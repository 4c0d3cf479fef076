#pragma once

#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class EventChristmasCalendar;
class OfferPriceDisplay;

struct PopupDataChristmasCalendarMissedDay {
    PopupType Type = PopupType::NonStackable;
    Ref<EventChristmasCalendar> Calendar;
    std::int32_t Day = 0;
};

/// Offers the present of a day that the player has missed. It closes once that is open.
class PopupChristmasCalendarMissedDay : public Popup<PopupDataChristmasCalendarMissedDay> {
 private:
    void Fill() override;
    void Refresh();

    Ref<Text> _text, _day;
    Ref<Button> _buyButton;
    Ref<OfferPriceDisplay> _price;
    BOOST_DESCRIBE_CLASS(PopupChristmasCalendarMissedDay, (BasePopup), (), (),
                         (_text, _day, _buyButton, _price))
};

}  // namespace game
