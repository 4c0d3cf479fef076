#include "shop/offers/views/FlashSaleViewModel.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "shop/offers/views/BuyAbleItemViewModel.h"

namespace game {

REGISTER(FlashSaleViewModel);

void FlashSaleViewModel::Fill(const Shared<IOffer>& offer) {
    ItemCollectionViewModel::Fill(offer);
    _sale = offer.As<FlashSaleOffer>();
    _sale->OnOfferRefreshSuccess.Add(this, [this] {
        ShowItems();
        ShowTime();
        _buttonBuy->Rest();
    });
    auto& data = _sale->OfferData();
    _buttonBuy->SetActive(data.RefreshPossible());
    if (data.RefreshPossible()) _buttonBuy->SetPrice(data.RefreshOfferPrice->ItemPrice());
    _buttonBuy->Need<Button>().OnClicked.Add(this, [this] { _sale->BuyFlashSaleOfferRefresh(); });
    GetService<ProcessService>().OnTick.Add(this, &FlashSaleViewModel::ShowTime);
    ShowTime();
}

/// Until there are others: the next sale has them, too.
void FlashSaleViewModel::ShowTime() {
    const auto& saved = _sale->Saved();
    DateTime end = saved.FlashSaleOfferEndTime;
    if (!_sale->OfferData().OfferDuration.IsEndless())
        end = std::min(end, saved.OfferDurationSaveData.OfferEndDate);
    const TimeSpan left = end - App::Clock().UtcNow();
    _description->SetText(Loca::Filled(Loca::Get(LocaTable::Shop, "flashsale_desc"), "$time$",
                                       ConvertTimeToXHighestExisting(left, 2)));
}

}  // namespace game
