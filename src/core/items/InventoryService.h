#pragma once

#include <typeinfo>
#include <vector>

#include "core/items/InventoryItem.h"
#include "core/services/InitializableService.h"
#include "engine/base/Map.h"

namespace game {

/// Keeps what the player owns, apart from the things on the board and in the park. Most of it lies in stacks,
/// found by their identifier: `GetInventoryItemStackableAmount("Coin")`. The rest are single objects.
///
/// To give the player something, call `CreditItem`, which also begins new stacks. The functions here throw
/// when they are to change a stack that does not exist.
class InventoryService : public InitializableService {
 public:
    Signal<const InventoryItem&> OnInventoryItemAdded;
    Signal<const InventoryItem&> OnInventoryItemRemoved;
    /// A stack has grown by that much; below 0 when it shrank.
    Signal<const InventoryItem&, std::int32_t> OnInventoryItemChanged;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    void AddInventoryItemStackable(const Shared<InventoryItemStackable>& item);
    /// Raises the player's stack of that identifier. Without one, the item becomes it, with what it holds.
    void IncreaseInventoryItemStackable(const Shared<InventoryItemStackable>& item, std::int32_t amount);
    void IncreaseInventoryItemStackable(const std::string& identifier, std::int32_t amount);
    /// False, and nothing happens, when there are fewer.
    bool DecreaseInventoryItemStackable(const Shared<InventoryItemStackable>& item, std::int32_t amount);
    bool DecreaseInventoryItemStackable(const std::string& identifier, std::int32_t amount);
    std::int32_t GetInventoryItemStackableAmount(const std::string& identifier) const;

    void AddInventoryItem(const Shared<InventoryItem>& item);
    void RemoveInventoryItem(const Shared<InventoryItem>& item);

    /// All items of exactly that class, single ones first.
    template <class T>
    std::vector<Shared<T>> GetInventoryItems() const;

    /// The items themselves. Nobody is told of what is changed here.
    Map<std::string, Shared<InventoryItemStackable>>& InventoryItemsStackable() {
        return _items.InventoryItemsStackable;
    }
    std::vector<Shared<InventoryItem>>& InventoryItems() { return _items.InventoryItems; }

    void AllRegistered() override;

 private:
    struct InventoryServiceSaveData {
        Map<std::string, Shared<InventoryItemStackable>> InventoryItemsStackable;
        std::vector<Shared<InventoryItem>> InventoryItems;
        BOOST_DESCRIBE_CLASS(InventoryServiceSaveData, (), (InventoryItemsStackable, InventoryItems), (), ())
    };

    void SaveDataReady();
    Shared<InventoryItemStackable> HeldOrNew(const Shared<InventoryItemStackable>& item);
    Shared<InventoryItemStackable> Held(const std::string& identifier, const char* advice) const;
    void Increase(Shared<InventoryItemStackable> held, std::int32_t amount);
    bool Decrease(Shared<InventoryItemStackable> held, std::int32_t amount);

    InventoryServiceSaveData _items;

    BOOST_DESCRIBE_CLASS(InventoryService, (InitializableService), (), (), ())
};

template <class T>
std::vector<Shared<T>> InventoryService::GetInventoryItems() const {
    std::vector<Shared<T>> found;
    auto add = [&](const auto& item) {
        const InventoryItem& object = *item;
        if (typeid(object) == typeid(T)) found.push_back(item.template As<T>());
    };
    for (auto& item : _items.InventoryItems) add(item);
    for (auto& [identifier, item] : _items.InventoryItemsStackable) add(item);
    return found;
}

}  // namespace game
