#include "animals/dressing/DressableAnimal.h"

#include "animals/dressing/Customization.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(DressableAnimal);

CustomisationObjectUnlockStatus DressableAnimal::Status() const {
    if (!KnownWith.IsMet()) return CustomisationObjectUnlockStatus::Unknown;
    const bool isThere = GetService<StatisticService>().Statistics().Contains(UnlockStatistic);
    return isThere ? CustomisationObjectUnlockStatus::Unlocked : CustomisationObjectUnlockStatus::Locked;
}

bool DressableAnimal::CanWear(const CustomizationData& accessory) const {
    auto& wearers = accessory.CustomizableObjectIdentifiers;
    return Model->Has(accessory.CustomizationSlot) && (wearers.empty() || Contains(wearers, Name()));
}

}  // namespace game
