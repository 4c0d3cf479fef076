#include "shop/main/MainShopFlashSale.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "shop/main/FlashSaleItemViewModel.h"
#include "ui/adverts/VideoButton.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(MainShopFlashSale);

void MainShopFlashSale::Created() {
    auto& shop = GetService<ShopService>();
    // Authors may have everybody wait.
    _buttonBuy->SetActive(!shop.RefreshSalePrice().ItemIdentifier.empty());
    _buttonVideo->SetActive(!shop.RefreshSaleVideoPlacement().empty());
    _buttonBuy->SetPrice(shop.RefreshSalePrice());
    auto& button = _buttonBuy->Need<Button>();
    button.OnClicked.Add(this, [&button] {
        if (GetService<ShopService>().BuyFlashSaleRefresh(false))
            App::Interface().TakeForNew(button);  // two quick taps would pay twice
    });
    _buttonVideo->SetData(shop.RefreshSaleVideoPlacement(), nullptr);
    _buttonVideo->OnAdRewarded.Add(this, [] { GetService<ShopService>().BuyFlashSaleRefresh(true); });
    shop.OnFlashSaleUpdated.Add(this, &MainShopFlashSale::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &MainShopFlashSale::ShowTime);
    Refresh();
}

/// The cards stay while the sale has the same things: who buys several taps on.
void MainShopFlashSale::Refresh() {
    ShowTime();
    const auto items = GetService<ShopService>().CurrentFlashSaleItems();
    if (!std::ranges::equal(items, _shown, {}, &FlashSaleItem::Identifier, &FlashSaleItem::Identifier)) {
        ClearAtOnce(*_container);
        _cards.clear();
        for (auto& item : items) {
            _cards.emplace_back(Instantiate(_flashSaleItemVMPrefab, *_container));
            _cards.back()->SetData(item);
        }
    }
    _shown = items;
    for (std::size_t i = 0; i < items.size(); ++i) _cards[i]->ShowAmount(items[i].BuyableAmount);
}

void MainShopFlashSale::ShowTime() {
    _description->SetText(Loca::Filled(Loca::Get(LocaTable::Shop, "flashsale_desc"), "$time$",
                                       CountdownTo(GetService<ShopService>().NextFlashSaleRefresh())));
}

}  // namespace game
