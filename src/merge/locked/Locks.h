#pragma once

#include "core/items/Price.h"
#include "core/services/Service.h"
#include "merge/objects/BaseMergeObject.h"

namespace game {

/// Things behind a lock: those that lie on the board from the start (`PayBlocked`), which cost diamonds or
/// some adverts, and offers (`SpecialPayBlocked`), which cost one advert and can be made better with another
/// one first. A thing that is free is selected, and may be a new object. `Bubbles` hold things, too; what
/// adverts do for either is in AdvertRewards.h, and what the bar below the board offers in BarContent.h.
class Locks : public Service {
 public:
    /// Counts how often offers were made better since the last one was freed.
    static constexpr const char* UpgradedStat = "random_payblocked_upgraded";

    static Price UnlockPrice(const MergeObjectTemplate& kind);
    /// False when it is free already, or the player can't pay, who is led to the shop then.
    bool UnlockPayBlockedObjectDiamonds(Shared<BaseMergeObject> object);
    /// Without payment, of either kind.
    void UnlockPayBlockedObject(Shared<BaseMergeObject> object);
    /// Makes an offer the next of its line.
    void LevelUpPayBlockedObject(Shared<BaseMergeObject> object);

    /// The adverts watched for a `PayBlocked` thing, of the `AddsToWatch` that free it.
    static std::int32_t WatchedAdverts(const BaseMergeObject& object);
    void CountAdvert(Shared<BaseMergeObject> object);

 private:
    BOOST_DESCRIBE_CLASS(Locks, (Service), (), (), ())
};

}  // namespace game
