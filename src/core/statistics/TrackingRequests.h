#pragma once

#include <boost/describe/class.hpp>

#include "core/net/NetworkRequest.h"

namespace game {

struct AppStartPostData {
    std::string Version;

    static constexpr std::string_view JsonNames[] = {"version"};
    BOOST_DESCRIBE_CLASS(AppStartPostData, (), (Version), (), ())
};

/// A purchase in the store, as the server's books have it.
struct TrackingPaymentPostData {
    std::string PurchaseToken;  // proves the purchase: never to be logged
    std::string ProductId;
    std::string StoreId;
    std::string PriceValue;  // "4.90", with all its decimals
    std::string PriceCurrencyCode;

    static constexpr std::string_view JsonNames[] = {"purchaseToken", "productId", "storeId", "priceValue",
                                                     "currencyCode"};
    BOOST_DESCRIBE_CLASS(TrackingPaymentPostData, (),
                         (PurchaseToken, ProductId, StoreId, PriceValue, PriceCurrencyCode), (), ())
};

class TrackingAppStartRequest : public NetworkRequest {
 public:
    explicit TrackingAppStartRequest(const AppStartPostData& start);
};

class TrackingPaymentRequest : public NetworkRequest {
 public:
    explicit TrackingPaymentRequest(const TrackingPaymentPostData& payment);
};

}  // namespace game
