#include "runner/window/AlpacaRunStartBoosterItem.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AlpacaRunStartBoosterItem);

void AlpacaRunStartBoosterItem::Show(BoosterItem booster) {
    const std::int32_t held =
        GetService<InventoryService>().GetInventoryItemStackableAmount(GetItemId(booster));
    _icon->SetSprite(GetIcon(booster));
    _icon->SetAlpha(held > 0 ? 1 : 0.45f);
    _amount->SetText(Loca::Number(held));
    _amountBadge->SetActive(held > 0);
    _buyBadge->SetActive(held <= 0);
}

void AlpacaRunStartBoosterItem::Toggle(bool isActive) {
    _background->SetSprite(isActive ? _activeSprite : _inactiveSprite);
    _tick->SetActive(isActive);
}

}  // namespace game
