#include "server/Api.h"

namespace server {

BOOST_DESCRIBE_STRUCT(StoreProduct, (), (Id, PriceText, Price, Currency))
BOOST_DESCRIBE_STRUCT(StorePurchase, (), (ProductId, Receipt, IsPaid))

namespace {

Answer Products(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);
    if (desk.Options.Prices.empty()) throw Refusal{404, "This server has no store"};
    return Json(desk.Store.Products());
}

Answer OpenPurchases(const Request& request, Desk& desk) {
    return Json(desk.Store.Open(desk.Accounts.Of(request)));
}

const std::string& ProductOf(const Request& request, Desk& desk) {
    const std::string& product = request.Path[1];
    if (!desk.Store.Sells(product)) throw Refusal{404, "The store has no such product"};
    if (desk.Store.IsOwned(desk.Accounts.Of(request), product))
        throw Refusal{409, "This player has it, and it is sold once"};
    return product;
}

Answer Buy(const Request& request, Desk& desk) {
    return Json(desk.Store.Buy(desk.Accounts.Of(request), ProductOf(request, desk)));
}

Answer Ask(const Request& request, Desk& desk) {
    return Json(desk.Store.Ask(desk.Accounts.Of(request), ProductOf(request, desk)));
}

Answer Confirm(const Request& request, Desk& desk) {
    if (!desk.Store.Confirm(desk.Accounts.Of(request), request.Body))
        throw Refusal{404, "This player has paid for no such purchase"};
    return {};
}

const Route Routes[] = {
    {"GET", "products", Products}, {"GET", "purchases", OpenPurchases}, {"POST", "buy/*", Buy},
    {"POST", "ask/*", Ask},        {"POST", "confirm", Confirm},
};

}  // namespace

const std::span<const Route> StoreApi = Routes;

}  // namespace server
