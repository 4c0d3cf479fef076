#include "ui/shop/PriceDisplay.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/shop/Icons.h"

namespace game {

REGISTER(PriceDisplay);

void PriceDisplay::SetPrice(const Price& price) {
    bool isFree = !price.IsGain && price.ItemAmount <= 0;
    _icon->SetActive(!isFree);
    _icon->SetSprite(Icons::GetSpriteForItem(price.ItemIdentifier));
    _label->SetText(isFree ? Loca::Get(LocaTable::Popup, "free")
                           : (price.IsGain ? "+" : "") + std::to_string(price.ItemAmount));
}

void PriceDisplay::SetColor(const Color& color) { _label->SetColor(color); }

}  // namespace game
