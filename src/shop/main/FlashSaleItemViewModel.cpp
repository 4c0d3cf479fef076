#include "shop/main/FlashSaleItemViewModel.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "shop/main/ShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(FlashSaleItemViewModel);

void FlashSaleItemViewModel::SetData(const FlashSaleItem& item) {
    auto& shop = GetService<ShopService>();
    const ShopItem& sold = *shop.GetFlashSaleShopItem(item.Identifier);
    _iconItem->SetSprite(Icons::GetSpriteForItem(sold.Identifier, sold.Sprite));
    _buyButton->SetPrice(sold.BuyPrice);
    _buyButton->Need<Button>().OnClicked.Add(this, [identifier = item.Identifier] {
        if (GetService<ShopService>().BuyFlashSaleItem(identifier))
            GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    });
    // Not all in step.
    Tween(_iconItem)
        .Wait(App::Random().Between(0.0f, 1.0f))
        .OnComplete({this, &FlashSaleItemViewModel::Float});
}

void FlashSaleItemViewModel::Float() {
    const Vector3 up = _iconItem->Object().LocalPosition() + Vector3{0, 25};
    Tween(_iconItem).LocalMove(up, 2, Ease::InOutSine).BackAndForth().Calm();
}

void FlashSaleItemViewModel::ShowAmount(std::int32_t left) {
    const bool isSoldOut = left < 1;
    _itemAmount->SetText(isSoldOut ? Loca::Get(LocaTable::Shop, "sold_out")
                                   : Loca::Filled(Loca::Get(LocaTable::Shop, "flashsale_amountleft"),
                                                  "$amount$", Loca::Number(left)));
    _iconItem->SetGrey(isSoldOut);
    _background->SetGrey(isSoldOut);
    _buyButton->SetSoldOut(isSoldOut);
}

}  // namespace game
