#include "core/items/CreditItem.h"

#include <stdexcept>

#include "core/items/BeautifyItemStackable.h"
#include "core/items/EventInventoryItemStackable.h"
#include "core/items/InventoryService.h"
#include "core/items/ItemCatalogue.h"
#include "core/services/GetService.h"

namespace game {
namespace {

/// `Plain` is the class of what the catalogue does not know, such as counters whose names are made in the
/// game.
template <class Plain>
void Credit(const ItemId& identifier, std::int32_t amount) {
    auto stack = ItemCatalogue::NewStack(identifier);
    if (!stack) stack = MakeShared<Plain>(identifier);
    GetService<InventoryService>().IncreaseInventoryItemStackable(stack, amount);
}

}  // namespace

void CreditItem(const ItemId& identifier, std::int32_t amount) {
    Credit<BeautifyItemStackable>(identifier, amount);
}

void CreditItem(const Shared<InventoryItem>& item) {
    if (auto stack = item.As<InventoryItemStackable>()) return CreditItem(stack->Identifier, stack->Amount);
    GetService<InventoryService>().AddInventoryItem(item);
}

void CreditEventItem(const ItemId& identifier, std::int32_t amount) {
    Credit<EventInventoryItemStackable>(identifier, amount);
}

void TakeAll(const ItemId& identifier) {
    auto& inventory = GetService<InventoryService>();
    if (const std::int32_t held = inventory.GetInventoryItemStackableAmount(identifier))
        inventory.DecreaseInventoryItemStackable(identifier, held);
}

void CheckMayTakeAll(const ItemId& identifier) {
    const auto stack = ItemCatalogue::NewStack(identifier);
    if (stack && !stack.As<EventInventoryItemStackable>())
        throw std::runtime_error("each run would begin by taking all \"" + identifier +
                                 "\" from players: it needs an item of its own, with the \"Stack\" "
                                 "\"EventInventoryItemStackable\"");
}

}  // namespace game
