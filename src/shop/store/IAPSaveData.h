#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"

namespace game {

/// A purchase that has begun and is not paid yet.
struct PendingPurchasedProduct {
    std::string ProductId;
    std::string ServerTransactionId;  // empty where the game server does not know of it
    bool IsDeferred = false;          // somebody has to allow the payment
    std::string Seller;               // the offer that has asked for it, if any
    BOOST_DESCRIBE_CLASS(PendingPurchasedProduct, (), (ProductId, ServerTransactionId, IsDeferred, Seller),
                         (), ())
};

/// A purchase that the player has got.
struct CreditedPurchase {
    std::string ServerTransactionId;
    bool IsReported = false;   // the game server has heard of it, and it is counted where that agreed
    bool IsAnnounced = false;  // the player has read of it
    std::string Seller;        // the offer that still has to hear of it
    BOOST_DESCRIBE_CLASS(CreditedPurchase, (), (ServerTransactionId, IsReported, IsAnnounced, Seller), (), ())
};

/// How far each purchase has come. It is saved along with what was bought, so wherever the game ends, nothing
/// is credited or counted twice.
struct IAPSaveData {
    std::vector<std::string> BoughtPackages;  // the products, one for each time
    DateTime LastPayment;
    std::vector<PendingPurchasedProduct> PendingPurchasedProducts;
    /// All whose goods are in this save, by the hashes of their receipts. What the account has paid for
    /// besides was bought on another device, and is still to come.
    Map<std::string, CreditedPurchase> CreditedPurchases;
    bool HasAllReceipts = false;  // earlier versions forgot them in the end
    BOOST_DESCRIBE_CLASS(IAPSaveData, (),
                         (BoughtPackages, LastPayment, PendingPurchasedProducts, CreditedPurchases,
                          HasAllReceipts),
                         (), ())
};

}  // namespace game
