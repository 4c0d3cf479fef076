#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "server/Database.h"

namespace server {

/// A line of the price list: in dollars, and whether somebody can have it only once.
struct StorePrice {
    std::string Price;
    bool Once = false;
};

/// What the store knows of a product. Prices are in dollars.
struct StoreProduct {
    std::string Id, PriceText, Price, Currency;
};

/// What somebody has bought, or is about to.
struct StorePurchase {
    std::string ProductId;
    std::string Receipt;
    bool IsPaid = true;  // else somebody still has to allow it
};

/// Stands in for the store of a phone, with everything but the money. It keeps each purchase until the game
/// confirms that the player has what was bought. Receipts are worth something only to the account that got
/// them.
class TrialStore {
 public:
    /// The list says what each product costs: {"diamonds_1": {"Price": "0.99"}}. Without one nothing is sold.
    TrialStore(Database& database, const std::filesystem::path& prices, int allowAfter);

    std::vector<StoreProduct> Products() const;
    bool Sells(const std::string& product) const { return _prices.Contains(product); }
    /// The player has it, and nobody can have it twice.
    bool IsOwned(std::int32_t player, const std::string& product);

    /// A purchase that waits, for the game or for permission, goes before a new one of the same product.
    StorePurchase Buy(std::int32_t player, const std::string& product);
    /// The same, but somebody has to allow the payment.
    StorePurchase Ask(std::int32_t player, const std::string& product);
    /// All that is not confirmed, the oldest first.
    std::vector<StorePurchase> Open(std::int32_t player);
    /// All that is.
    std::vector<StorePurchase> Settled(std::int32_t player);
    /// False when the player has no such purchase that is paid.
    bool Confirm(std::int32_t player, const std::string& receipt);

 private:
    std::vector<StorePurchase> Find(std::int32_t player, bool isConfirmed);
    StorePurchase Add(std::int32_t player, const std::string& product, int allowAfter);

    Database& _database;
    engine::Map<std::string, StorePrice> _prices;
    int _allowAfter;
};

}  // namespace server
