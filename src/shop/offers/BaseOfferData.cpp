#include "shop/offers/BaseOfferData.h"

#include <stdexcept>

#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"

namespace game {

bool BaseOfferData::IsUnlocked() const {
    return GetService<StatisticService>().GetStatisticAmount(OfferUnlockStatisticName) >=
           OfferUnlockStatisticAmount;
}

bool BaseOfferData::BeginsAgainAtOnce() const {
    return OfferDuration.OfferDurationType == OfferDurationType::Duration &&
           OfferDuration.CooldownInHours == 0 && !HasMaxActivationAmount();
}

void BaseOfferData::CheckContent() const {
    if (OfferUnlockStatisticName.empty() && OfferUnlockStatisticAmount > 0)
        throw std::runtime_error("it would never come: \"OfferUnlockStatisticName\" says what is counted");
    if (Prices().empty()) throw std::runtime_error("it sells nothing");
    if (OfferPrefab) CheckText("Shop", OfferId());
    if (!PopupPrefab && (ShowPopupOnActivation || IconSprite))
        throw std::runtime_error("it has no popup that could open");
}

}  // namespace game
