#pragma once

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "engine/scene/Template.h"
#include "shop/store/IStore.h"

namespace game {

struct TrialPurchase;
class TrialStoreSheet;

/// Stands in for a store where there is none, as on the desktop. It takes no money and asks for no card: on a
/// sheet over everything players choose what becomes of their payment. What they have bought is kept by the
/// game's server, so it outlasts the game, the save and the device; offline, or where the server has no price
/// list, this store never starts. `./play Store` has one; tests need a `Server` for it.
class TrialStore : public Service, public virtual IStore {
 public:
    void Start(const std::vector<Shared<const ProductTemplate>>& products) override;
    const StoreProduct* Find(const std::string& productId) const override {
        return _products.Find(productId);
    }
    PaymentState StateOf(const std::string& productId) const override;
    void Deliver() override { StartRoutine(HandOver()); }
    void Buy(const std::string& productId) override { StartRoutine(Sell(productId)); }
    void Confirm(const StoreProduct& purchase) override;

 private:
    Routine AskForPrices();
    void Open(const std::vector<StoreProduct>& products);
    Routine HandOver();
    void LookAgainLater();
    Routine Sell(std::string productId);
    Routine Pay(std::string productId, bool needsPermission);
    void Tell(const TrialPurchase& purchase);
    Routine LookAgain();

    Template<TrialStoreSheet> _sheet;
    BOOST_DESCRIBE_CLASS(TrialStore, (Service), (), (), (_sheet))

    Map<std::string, StoreProduct> _products;
    Map<std::string, Shared<const ProductTemplate>> _templates;
    Map<std::string, PaymentState> _states;
    bool _isUnanswered = false;  // the latest question, what has been bought
    RoutineHandle _lookingAgain;
};

}  // namespace game
