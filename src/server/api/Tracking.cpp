#include <ctime>

#include "server/Api.h"
#include "server/Secret.h"

namespace server {
namespace {

struct AppStart {
    std::string Version;
    static constexpr std::string_view JsonNames[] = {"version"};
};
BOOST_DESCRIBE_STRUCT(AppStart, (), (Version))

struct Payment {
    std::string PurchaseToken, ProductId, StoreId, PriceValue, PriceCurrencyCode;
    static constexpr std::string_view JsonNames[] = {"purchaseToken", "productId", "storeId", "priceValue",
                                                     "currencyCode"};
};
BOOST_DESCRIBE_STRUCT(Payment, (), (PurchaseToken, ProductId, StoreId, PriceValue, PriceCurrencyCode))

Answer TakeAppStart(const Request& request, Desk& desk) {
    std::int32_t player = desk.Accounts.Of(request);
    auto start = ReadBody<AppStart>(request);
    desk.Database.Run("INSERT INTO appStarts (account, moment, version) VALUES (?, ?, ?)", player,
                      std::time(nullptr), start.Version);
    return {};
}

Answer TakePayment(const Request& request, Desk& desk) {
    std::int32_t player = desk.Accounts.Of(request);
    auto payment = ReadBody<Payment>(request);
    // A game that got no answer tells of the same purchase again.
    desk.Database.Run(
        "INSERT INTO payments (account, moment, tokenHash, product, store, price, currency)"
        " SELECT ?1, ?2, ?3, ?4, ?5, ?6, ?7 WHERE NOT EXISTS (SELECT 1 FROM payments WHERE tokenHash = ?3)",
        player, std::time(nullptr), HashOf(payment.PurchaseToken), payment.ProductId, payment.StoreId,
        payment.PriceValue, payment.PriceCurrencyCode);
    return {};
}

const Route Routes[] = {
    {"POST", "app_start", TakeAppStart},
    {"POST", "payment", TakePayment},
};

}  // namespace

const std::span<const Route> TrackingApi = Routes;

}  // namespace server
