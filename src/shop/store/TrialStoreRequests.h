#pragma once

#include <string>
#include <vector>

#include "core/net/NetworkRequest.h"
#include "shop/store/StoreProduct.h"

/// What the trial store asks of its other half, on the game's server.
namespace game {

struct StoreProductsRequest : RequestFor<std::vector<StoreProduct>> {
    StoreProductsRequest();
};

/// A purchase that is not confirmed.
struct TrialPurchase {
    std::string ProductId;
    std::string Receipt;
    bool IsPaid = false;  // else somebody still has to allow it
    BOOST_DESCRIBE_CLASS(TrialPurchase, (), (ProductId, Receipt, IsPaid), (), ())
};

struct StorePurchasesRequest : RequestFor<std::vector<TrialPurchase>> {
    StorePurchasesRequest();
};

/// Pays at once, or asks somebody to allow it.
struct StoreBuyRequest : RequestFor<TrialPurchase> {
    bool IsOwned = false;  // the player has it, and it is sold once

    StoreBuyRequest(const std::string& productId, bool needsPermission);
    void RequestFailed(const NetworkResponse& response) override;
};

struct StoreConfirmRequest : NetworkRequest {
    explicit StoreConfirmRequest(const std::string& receipt);
};

}  // namespace game
