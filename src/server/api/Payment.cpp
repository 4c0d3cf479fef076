#include <algorithm>
#include <ctime>

#include "server/Api.h"
#include "server/Secret.h"

namespace server {
namespace {

/// Whether the player has paid for the product, and the store still waits for the game to confirm. All that
/// this API asks of the store: another one would be asked here.
bool HasPaid(std::int32_t player, const std::string& product, Desk& desk) {
    const auto open = desk.Store.Open(player);
    return std::any_of(open.begin(), open.end(),
                       [&](auto& purchase) { return purchase.IsPaid && purchase.ProductId == product; });
}

/// A purchase that one of the player's devices has got.
struct SettledPurchase {
    std::string ProductId, ReceiptHash;
};
BOOST_DESCRIBE_STRUCT(SettledPurchase, (), (ProductId, ReceiptHash))

struct Payment {
    std::int32_t Player;
    std::string Id, Product;
};

Payment PaymentOf(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    const std::string& id = request.Path[1];
    Query query(desk.Database, "SELECT product FROM transactions WHERE id = ? AND account = ?", id, player);
    if (!query.Next()) throw Refusal{404, "This player has begun no such transaction"};
    return {player, id, query.Text(0)};
}

Answer Become(const Payment& payment, std::string_view state, Desk& desk) {
    desk.Database.Run("UPDATE transactions SET state = ? WHERE id = ?", state, payment.Id);
    return {};
}

Answer Start(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    const std::string &product = request.Path[2], id = NewSecret();
    if (!desk.Store.Sells(product)) throw Refusal{404, "There is no such product"};
    desk.Database.Run(
        "INSERT INTO transactions (id, account, product, moment, state) VALUES (?, ?, ?, ?, 'started')", id,
        player, product, std::time(nullptr));
    return {200, id};
}

Answer Complete(const Request& request, Desk& desk) {
    const Payment payment = PaymentOf(request, desk);
    if (!HasPaid(payment.Player, payment.Product, desk))
        throw Refusal{403, "The store knows of no such payment"};
    return Become(payment, "completed", desk);
}

Answer Cancel(const Request& request, Desk& desk) {
    return Become(PaymentOf(request, desk), "cancelled: " + request.Path[2].substr(0, 50), desk);
}

/// The receipt comes along, for stores that must be asked by it. It is not kept.
Answer Wait(const Request& request, Desk& desk) { return Become(PaymentOf(request, desk), "pending", desk); }

Answer Settled(const Request& request, Desk& desk) {
    std::vector<SettledPurchase> settled;
    for (auto& [product, receipt, isPaid] : desk.Store.Settled(desk.Accounts.Of(request)))
        settled.push_back({product, HashOf(receipt)});
    return Json(settled);
}

const Route Routes[] = {
    {"POST", "start/*/*", Start},       // the store, and the product
    {"POST", "completed/*", Complete},  // the transaction, here and below
    {"POST", "cancelled/*/*", Cancel},  // and the reason
    {"POST", "pending/*/*", Wait},      // and the receipt
    {"GET", "settled", Settled},
};

}  // namespace

const std::span<const Route> PaymentApi = Routes;

}  // namespace server
