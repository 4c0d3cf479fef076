#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>

namespace game {

/// What the store knows of a product.
struct StoreProduct {
    std::string Id;
    std::string PriceText;  // as the player reads it: "$4.99"
    std::string Price;      // its decimals: "4.99"
    std::string Currency;   // as in "USD"
    /// The store's receipt of a purchase, a secret: it goes into no log, save or event.
    std::string TransactionId;
    BOOST_DESCRIBE_CLASS(StoreProduct, (), (Id, PriceText, Price, Currency), (), ())
};

/// Why a purchase came to nothing. The names are known to the server.
enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown
};
BOOST_DESCRIBE_ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
                    SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

}  // namespace game
