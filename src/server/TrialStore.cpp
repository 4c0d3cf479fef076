#include "server/TrialStore.h"

#include <algorithm>
#include <ctime>
#include <stdexcept>

#include "engine/app/Files.h"
#include "engine/describe/Json.h"
#include "server/Secret.h"

namespace server {

BOOST_DESCRIBE_STRUCT(StorePrice, (), (Price, Once))

TrialStore::TrialStore(Database& database, const std::filesystem::path& prices, int allowAfter)
    : _database(database), _allowAfter(allowAfter) {
    if (prices.empty()) return;
    auto text = engine::ReadFile(prices);
    if (!text || !engine::FromJson(*text, _prices).empty())
        throw std::runtime_error(prices.string() + " is no price list");
}

std::vector<StoreProduct> TrialStore::Products() const {
    std::vector<StoreProduct> products;
    for (auto& [id, entry] : _prices) products.push_back({id, "$" + entry.Price, entry.Price, "USD"});
    return products;
}

bool TrialStore::IsOwned(std::int32_t player, const std::string& product) {
    if (!_prices.At(product).Once) return false;
    const auto settled = Settled(player);
    return std::ranges::count(settled, product, &StorePurchase::ProductId) > 0;
}

StorePurchase TrialStore::Buy(std::int32_t player, const std::string& product) {
    return Add(player, product, 0);
}

StorePurchase TrialStore::Ask(std::int32_t player, const std::string& product) {
    return Add(player, product, _allowAfter);
}

StorePurchase TrialStore::Add(std::int32_t player, const std::string& product, int allowAfter) {
    for (auto& open : Open(player))
        if (open.ProductId == product) return open;
    const std::string receipt = NewSecret();
    _database.Run("INSERT INTO purchases (receipt, account, product, paidFrom) VALUES (?, ?, ?, ?)", receipt,
                  player, product, std::time(nullptr) + allowAfter);
    return {product, receipt, allowAfter == 0};
}

std::vector<StorePurchase> TrialStore::Open(std::int32_t player) { return Find(player, false); }

std::vector<StorePurchase> TrialStore::Settled(std::int32_t player) { return Find(player, true); }

std::vector<StorePurchase> TrialStore::Find(std::int32_t player, bool isConfirmed) {
    std::vector<StorePurchase> found;
    Query query(_database,
                "SELECT product, receipt, paidFrom <= ? FROM purchases"
                " WHERE account = ? AND confirmed = ? ORDER BY rowid",
                std::time(nullptr), player, isConfirmed);
    while (query.Next()) found.push_back({query.Text(0), query.Text(1), query.Number(2) != 0});
    return found;
}

bool TrialStore::Confirm(std::int32_t player, const std::string& receipt) {
    // A game that got no answer confirms once more.
    Query query(_database,
                "UPDATE purchases SET confirmed = 1 WHERE receipt = ? AND account = ? AND paidFrom <= ?"
                " RETURNING receipt",
                receipt, player, std::time(nullptr));
    return query.Next();
}

}  // namespace server
