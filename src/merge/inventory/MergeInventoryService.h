#pragma once

#include <vector>

#include "core/services/InitializableService.h"
#include "merge/inventory/MergeInventorySlot.h"

namespace game {

/// The storage: numbered slots in which players put things of the board aside. What lies there rests, too:
/// its waits go on when it is back on the board. The first slots are open; each unit of `SlotUnit` that the
/// player gets, whether for diamonds or with a purchase, opens the next one at once. Some kinds of things
/// take none of them: there is always room for those.
class MergeInventoryService : public InitializableService {
 public:
    static constexpr const char* SlotUnit = "merge_inventory_slot";
    /// Counts that a player who has the storage has filled the board for the first time, but for a few cells.
    static constexpr const char* TightBoard = "MergeGrid_Tight";
    /// Counts that the player has looked at what they have put aside: nobody needs to show them how.
    static constexpr const char* KnownStorage = "MergeGrid_StorageKnown";

    Signal<const std::string& /*template*/> OnPlacedObjectInInventory;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// In the order of their numbers.
    std::vector<Shared<MergeInventorySlot>> GetMergeInventorySlots() const;
    /// With them what takes none: gifts come first, and sources after what the player may want back soon.
    std::vector<Shared<MergeInventorySlot>> AllSlots() const;
    /// No slot is free.
    bool IsFull() const { return !FindFreeSlot(); }

    /// Whether the finger is over the button that leads to the storage.
    bool DraggedOnMergeInventory() const;
    /// Takes a thing off the board into the first free slot. False when it is not free, or there is none,
    /// which the player is told.
    bool TryInsertObjectInInventory(Shared<BaseMergeObject> object);
    /// Puts it back, flying from a place of the canvas. False when the slot is empty or the board full.
    bool TryPlaceObjectFromInventory(Shared<MergeInventorySlot> slot, Vector3 from);
    /// A line is out of play: its things become what `MergeGridService` makes of those on the board. Tells
    /// what each was.
    std::vector<Shared<const MergeObjectTemplate>> RemoveItemType(ItemType type);

    void AllInitialized() override;

 private:
    Shared<MergeInventorySlot> FindFreeSlot() const;
    void AddMissingSlots();
    void RecogniseObjects();
    void OpenSlots();
    void CountTightBoard();

    std::int32_t _totalInventorySlots = 32, _defaultUnlockedInventorySlotAmount = 5;
    BOOST_DESCRIBE_CLASS(MergeInventoryService, (InitializableService), (), (),
                         (_totalInventorySlots, _defaultUnlockedInventorySlotAmount))
};

}  // namespace game
