#include "runner/window/AlpacaRunItemViewModel.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/store/ProductTemplate.h"

namespace game {

REGISTER(AlpacaRunItemViewModel);

void AlpacaRunItemViewModel::Setup(const PayoutDefinitionTemplate& payout) {
    _icon->SetSprite(Icons::GetSpriteForItem(payout.InventoryItemStackableId, payout.Icon));
    _amount->SetText(payout.Amount > 1 ? Loca::Number(payout.Amount) : "");
}

}  // namespace game
