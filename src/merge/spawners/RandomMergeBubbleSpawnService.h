#pragma once

#include <vector>

#include "core/items/ItemType.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"

namespace game {

/// After so many merges a bubble with a currency rises somewhere on the board. Only an advert keeps it.
class RandomMergeBubbleSpawnService : public InitializableService, public UnlockAble {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// Things of such a line come in these bubbles, and merges never put one into another.
    bool IsRandomBubbleType(ItemType type) const;

    void AllRegistered() override;
    void CheckContent() const;

 private:
    void CountMerge();
    bool SpawnBubble();

    std::int32_t _minimumSpawnBubbleMergeAmount = 0;  // from so many merges on nearly each may bring one,
    std::int32_t _maximumSpawnBubbleMergeAmount = 0;  // and this one does
    std::int32_t _firstSpawnBubbleLevel = 1, _maximumObjectLevel = 1;
    std::vector<ItemType> _bubbleObjectType;
    BOOST_DESCRIBE_CLASS(RandomMergeBubbleSpawnService, (InitializableService, UnlockAble), (), (),
                         (_minimumSpawnBubbleMergeAmount, _maximumSpawnBubbleMergeAmount,
                          _firstSpawnBubbleLevel, _maximumObjectLevel, _bubbleObjectType))
};

}  // namespace game
