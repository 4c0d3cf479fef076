#include "ui/shop/HeldAmount.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(HeldAmount);

void HeldAmount::Created() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &HeldAmount::Refresh);
    Refresh();
}

void HeldAmount::Refresh() {
    Need<Text>().SetText(Loca::Number(GetService<InventoryService>().GetInventoryItemStackableAmount(_item)));
}

}  // namespace game
