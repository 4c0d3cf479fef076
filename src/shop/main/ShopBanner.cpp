#include "shop/main/ShopBanner.h"

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(ShopBanner);

void ShopBanner::CheckContent() const {
    for (auto& [praise, name] : NamedValues<ShopItemType>)
        if (praise != ShopItemType::Normal) CheckText("Shop", std::string("shop_type_") + name);
}

void ShopBanner::Show(ShopItemType praise) {
    const bool isPraised = praise != ShopItemType::Normal;
    SetActive(isPraised);
    if (isPraised) _label->SetText(Loca::Get(LocaTable::Shop, "shop_type_" + std::string(NameOf(praise))));
}

}  // namespace game
