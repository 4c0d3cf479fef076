#pragma once

#include "core/items/IAdMediationReward.h"
#include "core/items/ItemType.h"

namespace game {

/// An item that stands for so many of one kind, as the currencies do. An advert can give it, too.
class IBasicItem : public virtual IAdMediationReward {
 public:
    virtual ItemType Type() const = 0;
};

}  // namespace game
