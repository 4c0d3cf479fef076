#include "events/advent/PopupChristmasCalendarMissedDay.h"

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "events/advent/EventChristmasCalendar.h"
#include "events/core/EventService.h"
#include "shop/offers/views/OfferPriceDisplay.h"

namespace game {

REGISTER(PopupChristmasCalendarMissedDay);

void PopupChristmasCalendarMissedDay::Fill() {
    const std::string day = Loca::Number(Data().Day);
    const OfferPrice& price = Data().Calendar->MissedDayPrice;
    const std::string description = price.OfferPriceType == OfferPriceType::VideoAd
                                        ? Loca::Get(LocaTable::Events, "missed_day_description")
                                        : Loca::Get(LocaTable::Events, "missed_day_description_paid");
    _day->SetText(day);
    _text->SetText(Loca::Filled(description, "%%DAY%%", day));
    _price->SetPrice(price);
    _buyButton->OnClicked.Add(this, [this] { Data().Calendar->BuyMissedDay(Data().Day); });
    GetService<EventService>().OnEventUpdated.Add(this, &PopupChristmasCalendarMissedDay::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &PopupChristmasCalendarMissedDay::Refresh);
    Refresh();
}

/// An advert may be ready a moment later than the popup.
void PopupChristmasCalendarMissedDay::Refresh() {
    _buyButton->SetInteractable(Data().Calendar->MissedDayPrice.CanAfford());
    if (Data().Calendar->IsClaimed(Data().Day)) Close();
}

}  // namespace game
