#include "shop/offers/views/FlashSaleViewModel.h"

#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "shop/offers/views/BuyAbleItemViewModel.h"
#include "shop/offers/views/OfferPriceDisplay.h"

namespace game {

REGISTER(FlashSaleViewModel);

void FlashSaleViewModel::Fill(const Shared<IOffer>& offer) {
    ItemCollectionViewModel::Fill(offer);
    _sale = offer.As<FlashSaleOffer>();
    auto& data = _sale->OfferData();
    _buttonBuy->SetActive(data.RefreshPossible());
    if (data.RefreshPossible()) _refreshPrice->SetPrice(*data.RefreshOfferPrice);
    _buttonBuy->OnClicked.Add(this, [this] { _sale->BuyFlashSaleOfferRefresh(); });
    _sale->OnOfferRefreshSuccess.Add(this, [this] {
        ShowItems();
        Refresh();
        App::Interface().TakeForNew(*_buttonBuy);  // two quick taps would pay twice
    });
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &FlashSaleViewModel::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &FlashSaleViewModel::Refresh);
    Refresh();
}

void FlashSaleViewModel::Refresh() {
    auto& price = _sale->OfferData().RefreshOfferPrice;
    _buttonBuy->SetInteractable(price && price->CanAfford());
    // Until there are others: the next sale has them, too.
    const auto& saved = _sale->Saved();
    DateTime end = saved.FlashSaleOfferEndTime;
    if (!_sale->OfferData().OfferDuration.IsEndless())
        end = std::min(end, saved.OfferDurationSaveData.OfferEndDate);
    _description->SetText(
        Loca::Filled(Loca::Get(LocaTable::Shop, "flashsale_desc"), "$time$", CountdownTo(end)));
}

}  // namespace game
