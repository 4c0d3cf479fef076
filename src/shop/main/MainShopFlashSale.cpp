#include "shop/main/MainShopFlashSale.h"

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "shop/main/FlashSaleItemViewModel.h"
#include "shop/main/ShopService.h"
#include "ui/adverts/VideoButton.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(MainShopFlashSale);

void MainShopFlashSale::Created() {
    auto& shop = GetService<ShopService>();
    _buttonBuy->SetPrice(shop.RefreshSalePrice());
    _buttonBuy->Need<Button>().OnClicked.Add(this,
                                             [] { GetService<ShopService>().BuyFlashSaleRefresh(false); });
    _buttonVideo->SetData(shop.RefreshSaleVideoPlacement(), nullptr);
    _buttonVideo->OnAdRewarded.Add(this, [] { GetService<ShopService>().BuyFlashSaleRefresh(true); });
    shop.OnFlashSaleUpdated.Add(this, &MainShopFlashSale::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &MainShopFlashSale::ShowTime);
    Refresh();
}

void MainShopFlashSale::Refresh() {
    ShowTime();
    ClearAtOnce(*_container);
    for (auto& item : GetService<ShopService>().CurrentFlashSaleItems())
        Instantiate(_flashSaleItemVMPrefab, *_container).SetData(item);
}

void MainShopFlashSale::ShowTime() {
    const TimeSpan left = GetService<ShopService>().NextFlashSaleRefresh() - App::Clock().UtcNow();
    _description->SetText(Loca::Filled(Loca::Get(LocaTable::Shop, "flashsale_desc"), "$time$",
                                       ConvertTimeToXHighestExisting(left, 2)));
}

}  // namespace game
