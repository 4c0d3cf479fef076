#pragma once

#include "core/services/Service.h"
#include "park/premium/IPackageStore.h"
#include "shop/store/IAPService.h"

namespace game {

/// Sells the park's premium objects in the store.
class ParkPackages : public Service, public virtual IPackageStore {
 public:
    void AllRegistered() override;

    std::string PriceOf(const std::string& productId) const override;
    void Buy(const std::string& productId) override;
    bool IsWaiting(const std::string& productId) const override;

 private:
    void Credit(const IAPService::Product& product, const StoreProduct& purchase, const Callback<>& credited);

    BOOST_DESCRIBE_CLASS(ParkPackages, (Service), (), (), ())
};

}  // namespace game
