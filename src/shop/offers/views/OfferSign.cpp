#include "shop/offers/views/OfferSign.h"

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "shop/offers/BaseOfferData.h"
#include "shop/offers/BaseOfferSaveData.h"
#include "shop/offers/IOffer.h"

namespace game {

REGISTER(OfferSign);

void OfferSign::Created() { GetService<ProcessService>().OnTick.Add(this, &OfferSign::ShowTime); }

void OfferSign::Show(Shared<IOffer> offer) {
    _offer = std::move(offer);
    auto& data = _offer->OfferData();
    if (_title) _title->SetText(Loca::Get(LocaTable::Shop, data.OfferId()));
    _time->SetActive(!data.OfferDuration.IsEndless());
    ShowTime();
}

void OfferSign::ShowTime() {
    if (!_offer || !_time->Active()) return;
    _timeText->SetText(CountdownTo(_offer->GetSaveData()->OfferDurationSaveData.OfferEndDate));
}

}  // namespace game
