#include "core/items/InventoryService.h"

#include <algorithm>
#include <stdexcept>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/base/Numbers.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

constexpr const char* SAVE_ID = "InventoryService_SaveData";

[[noreturn]] void Fail(const std::string& reason) {
    throw std::runtime_error("Inventory Service: " + reason);
}

}  // namespace

REGISTER(InventoryService);

void InventoryService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.Keep(this, SAVE_ID, &InventoryService::_items);
    saves.OnSaveDataReady.Add(this, &InventoryService::SaveDataReady);
}

/// What was no item at all has left an empty place.
void InventoryService::SaveDataReady() {
    std::erase(_items.InventoryItems, nullptr);
    for (auto& [identifier, item] : Map(_items.InventoryItemsStackable)) {
        if (!item) _items.InventoryItemsStackable.Remove(identifier);
    }
}

void InventoryService::AddInventoryItemStackable(const Shared<InventoryItemStackable>& item) {
    if (_items.InventoryItemsStackable.Contains(item->Identifier)) {
        Fail(
            "Item already added. Use IncreaseInventoryItemStackable or DecreaseInventoryItemStackable "
            "instead. ");
    }
    _items.InventoryItemsStackable[item->Identifier] = item;
}

Shared<InventoryItemStackable> InventoryService::HeldOrNew(const Shared<InventoryItemStackable>& item) {
    auto& held = _items.InventoryItemsStackable[item->Identifier];
    if (!held) held = item;
    return held;
}

Shared<InventoryItemStackable> InventoryService::Held(const std::string& identifier,
                                                      const char* advice) const {
    if (auto* held = _items.InventoryItemsStackable.Find(identifier)) return *held;
    Fail("Item not found | " + identifier + advice);
}

void InventoryService::IncreaseInventoryItemStackable(const Shared<InventoryItemStackable>& item,
                                                      std::int32_t amount) {
    Increase(HeldOrNew(item), amount);
}

void InventoryService::IncreaseInventoryItemStackable(const std::string& identifier, std::int32_t amount) {
    Increase(Held(identifier, " | Use AddInventoryItemStackable instead. "), amount);
}

bool InventoryService::DecreaseInventoryItemStackable(const Shared<InventoryItemStackable>& item,
                                                      std::int32_t amount) {
    return Decrease(HeldOrNew(item), amount);
}

bool InventoryService::DecreaseInventoryItemStackable(const std::string& identifier, std::int32_t amount) {
    return Decrease(Held(identifier, ""), amount);
}

void InventoryService::Increase(Shared<InventoryItemStackable> held, std::int32_t amount) {
    held->Amount = AddSaturated(held->Amount, amount);
    OnInventoryItemChanged.Raise(*held, amount);
}

bool InventoryService::Decrease(Shared<InventoryItemStackable> held, std::int32_t amount) {
    if (held->Amount < amount) return false;
    held->Amount = Saturated(std::int64_t{held->Amount} - amount);
    OnInventoryItemChanged.Raise(*held, Saturated(-std::int64_t{amount}));
    return true;
}

std::int32_t InventoryService::GetInventoryItemStackableAmount(const std::string& identifier) const {
    auto* held = _items.InventoryItemsStackable.Find(identifier);
    return held ? (*held)->Amount : 0;
}

void InventoryService::AddInventoryItem(const Shared<InventoryItem>& item) {
    auto& items = _items.InventoryItems;
    if (Contains(items, item)) Fail("Item already exists. ");
    items.push_back(item);
    OnInventoryItemAdded.Raise(*item);
}

void InventoryService::RemoveInventoryItem(const Shared<InventoryItem>& item) {
    auto& items = _items.InventoryItems;
    auto place = std::find(items.begin(), items.end(), item);
    if (place == items.end()) Fail("Item not exists. ");
    Shared<InventoryItem> removed = *place;
    items.erase(place);
    OnInventoryItemRemoved.Raise(*removed);
}

}  // namespace game
