#pragma once

#include "core/items/IAdMediationReward.h"
#include "merge/objects/SourceMergeObject.h"

namespace game {

/// What an advert does for a thing on the board. It knows its thing, so it does not matter what the player
/// has selected by the time the advert is over; of a thing that has gone meanwhile nothing becomes.
struct BoardAdReward : IAdMediationReward {
    explicit BoardAdReward(Shared<BaseMergeObject> object) : MergeObject(std::move(object)) {}

    Shared<BaseMergeObject> MergeObject;

    /// The player has watched it.
    virtual void Credit() const = 0;
};

/// Takes a quarter of an hour off a source's wait.
struct ReduceSourceCooldownAdReward : BoardAdReward {
    using BoardAdReward::BoardAdReward;
    void Credit() const override;
};

/// Frees a thing from its bubble.
struct BurstBubbleObjectAdReward : BoardAdReward {
    using BoardAdReward::BoardAdReward;
    void Credit() const override;
};

/// One of the adverts that free a `PayBlocked` thing.
struct UnlockPayBlockedObjectAdReward : BoardAdReward {
    using BoardAdReward::BoardAdReward;
    void Credit() const override;
};

/// Frees an offer, or makes it better first.
struct UnlockSpecialPayBlockedObjectAdReward : BoardAdReward {
    using BoardAdReward::BoardAdReward;
    void Credit() const override;
};
struct LevelUpSpecialPayBlockedObjectAdReward : BoardAdReward {
    using BoardAdReward::BoardAdReward;
    void Credit() const override;
};

}  // namespace game
