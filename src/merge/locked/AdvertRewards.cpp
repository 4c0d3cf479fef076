#include "merge/locked/AdvertRewards.h"

#include "core/services/GetService.h"
#include "merge/board/MergeGridService.h"
#include "merge/locked/Bubbles.h"
#include "merge/locked/Locks.h"

namespace game {

void ReduceSourceCooldownAdReward::Credit() const {
    GetService<MergeGridService>().ReduceCooldown(MergeObject.As<SourceMergeObject>());
}

void BurstBubbleObjectAdReward::Credit() const {
    GetService<Bubbles>().BurstBubbleObject(MergeObject, false);
}

void UnlockPayBlockedObjectAdReward::Credit() const { GetService<Locks>().CountAdvert(MergeObject); }

void UnlockSpecialPayBlockedObjectAdReward::Credit() const {
    GetService<Locks>().UnlockPayBlockedObject(MergeObject);
}

void LevelUpSpecialPayBlockedObjectAdReward::Credit() const {
    GetService<Locks>().LevelUpPayBlockedObject(MergeObject);
}

}  // namespace game
