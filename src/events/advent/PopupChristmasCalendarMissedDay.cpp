#include "events/advent/PopupChristmasCalendarMissedDay.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "ui/adverts/VideoButton.h"

namespace game {

REGISTER(PopupChristmasCalendarMissedDay);

void PopupChristmasCalendarMissedDay::Fill() {
    const std::string day = Loca::Number(Data().Day);
    _day->SetText(day);
    _text->SetText(Loca::Filled(Loca::Get(LocaTable::Events, "missed_day_description"), "%%DAY%%", day));
    _buyButton->SetData("ExtraEnergy", MakeShared<IAdMediationReward>());
    _buyButton->OnAdRewarded.Add(this, [this] {
        Data().OnOfferBuySuccess();
        Close();
    });
}

}  // namespace game
