#pragma once

#include "merge/rewards/RewardEntry.h"
#include "shop/store/ProductTemplate.h"

namespace game {

/// Something that a product gives, in the rows of bundles and offers; the prefab of its name is one. What is
/// for the board has a button that explains it.
class ShopItemViewInfo : public RewardEntry {
 public:
    void SetData(const PayoutDefinitionTemplate& payout);
    /// Its picture beats softly from then on.
    void BeatAfter(double seconds);

 private:
    void Beat();

    BOOST_DESCRIBE_CLASS(ShopItemViewInfo, (RewardEntry), (), (), ())
};

}  // namespace game
