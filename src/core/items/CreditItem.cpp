#include "core/items/CreditItem.h"

#include "core/items/BeautifyItemStackable.h"
#include "core/items/Coin.h"
#include "core/items/Diamond.h"
#include "core/items/Energy.h"
#include "core/items/EventInventoryItemStackable.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "merge/rewards/GridObjectReward.h"

namespace game {
namespace {

/// An empty stack of the class that saves know the item by; `Plain` is the one for all items without their
/// own.
template <class Plain>
Shared<InventoryItemStackable> NewStack(const std::string& identifier) {
    if (identifier == "Coin") return MakeShared<Coin>();
    if (identifier == "Diamond") return MakeShared<Diamond>();
    if (identifier == "Energy") return MakeShared<Energy>();
    if (identifier.starts_with(GridObjectReward::Prefix)) {
        return MakeShared<GridObjectReward>(identifier.substr(GridObjectReward::Prefix.size()));
    }
    return MakeShared<Plain>(identifier);
}

}  // namespace

void CreditItem(const std::string& identifier, std::int32_t amount) {
    GetService<InventoryService>().IncreaseInventoryItemStackable(NewStack<BeautifyItemStackable>(identifier),
                                                                  amount);
}

void CreditEventItem(const std::string& identifier, std::int32_t amount) {
    GetService<InventoryService>().IncreaseInventoryItemStackable(
        NewStack<EventInventoryItemStackable>(identifier), amount);
}

}  // namespace game
