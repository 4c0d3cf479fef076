#include "shop/store/ProductTemplate.h"

#include <stdexcept>

#include "engine/describe/Register.h"

namespace game {

REGISTER(ProductTemplate);

void ProductTemplate::CheckPaysOut() const {
    if (Payouts.empty()) throw std::runtime_error("who buys \"" + ProductId + "\" gets nothing");
    if (!AutoCreditPayout)
        throw std::runtime_error("nobody gives players what they buy with \"" + ProductId +
                                 "\": it needs AutoCreditPayout");
}

void ProductTemplate::CheckWaitsForSeller() const {
    if (AutoCreditPayout)
        throw std::runtime_error("who buys \"" + ProductId +
                                 "\" gets what it gives itself, and nothing of its seller");
}

}  // namespace game
