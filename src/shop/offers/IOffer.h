#pragma once

#include "shop/offers/IOfferData.h"

namespace game {

/// One offer as it stands for this player. Made and kept by the OfferService.
class IOffer {
 public:
    virtual ~IOffer() = default;

    virtual const IOfferData& OfferData() const = 0;
    /// It can be bought now.
    virtual bool IsActive() const = 0;
};

}  // namespace game
