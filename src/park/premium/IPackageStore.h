#pragma once

#include <string>

#include "core/services/IService.h"

namespace game {

/// Sells the packages of premium objects for real money, and has `PremiumObjects` give them, whenever a
/// purchase arrives.
class IPackageStore : public virtual IService {
 public:
    /// A purchase has come to its end, or waits for somebody's permission, and the player may choose anew.
    Signal<const std::string& /*productId*/> OnPurchaseEnded;

    /// As the player reads it, "$4.99"; empty where it can't be bought.
    virtual std::string PriceOf(const std::string& productId) const = 0;
    virtual void Buy(const std::string& productId) = 0;
    /// A payment for it is under way, and somebody still has to allow it.
    virtual bool IsWaiting(const std::string& productId) const = 0;
};

}  // namespace game
