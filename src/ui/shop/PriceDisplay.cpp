#include "ui/shop/PriceDisplay.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PriceDisplay);

void PriceDisplay::SetPrice(const Price& price) {
    bool isFree = !price.IsGain && price.ItemAmount <= 0;
    _icon->SetActive(!isFree);
    _icon->SetSprite(Icons::GetSpriteForItem(price.ItemIdentifier));
    _label->SetText(isFree ? Loca::Get(LocaTable::Popup, "free")
                           : (price.IsGain ? "+" : "") + Loca::Number(price.ItemAmount));
}

void PriceDisplay::SetStyle(const Shared<const TextStyle>& style) { _label->SetStyle(style); }

}  // namespace game
