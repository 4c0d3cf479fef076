#include "park/skins/BeautifyObjectSkinData.h"

#include "core/services/GetService.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

bool BeautifyObjectSkinData::UnlockCostFulfilled() const {
    return IsCounted() ? UnlockedBy.IsMet() : GetService<TarrowinMergeShopService>().CanPay(Cost);
}

}  // namespace game
