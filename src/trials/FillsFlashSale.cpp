#include "trials/FillsFlashSale.h"

#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "shop/main/ShopService.h"

namespace game {

REGISTER(FillsFlashSale);

void FillsFlashSale::Created() { ServiceCore::Instance->WhenStarted(this, &FillsFlashSale::Fill); }

void FillsFlashSale::Fill() {
    auto& shop = Need<ShopService>();
    shop.PossibleFlashSaleItems() = shop.FlashSaleItems();
    GetService<StatisticService>().SetStatistic(shop.UnlockedBy(), shop.UnlockAmount());
}

}  // namespace game
