#include "shop/store/IAPService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(IAPService);

void IAPService::PurchaseProduct(const std::string& productId) {
    if (Product product = GetProductTemplate(productId)) PurchaseProduct(product);
}

void IAPService::PurchaseProduct(const Product&) {}

const StoreProduct* IAPService::GetProductForId(const std::string&) const { return nullptr; }

IAPService::Product IAPService::GetProductTemplate(const std::string&) const { return {}; }

}  // namespace game
