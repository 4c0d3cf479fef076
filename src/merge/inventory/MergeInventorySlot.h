#pragma once

#include "core/items/InventoryItem.h"
#include "core/items/Price.h"
#include "merge/objects/BaseMergeObject.h"

namespace game {

/// A place of the storage, with the board object that lies in it. Owned by the player's inventory, which
/// saves it; `MergeInventoryService` fills, empties and opens it.
struct MergeInventorySlot : InventoryItem {
    std::int32_t SlotId = 0;  // from 1 on
    bool Unlocked = false;
    /// It keeps the waits that it had. One that this version of the game does not know makes room for others,
    /// and stays in a place of its own, for a later version that does.
    Shared<BaseMergeObject> MergeObject;

    explicit MergeInventorySlot(std::int32_t slotId = 0, bool unlocked = false)
        : InventoryItem("merge_slot_" + std::to_string(slotId)), SlotId(slotId), Unlocked(unlocked) {}

    bool IsEmpty() const { return !MergeObject || !MergeObject->Template; }
    Price UnlockPrice() const;

    BOOST_DESCRIBE_CLASS(MergeInventorySlot, (InventoryItem), (SlotId, Unlocked, MergeObject), (), ())
};

/// Comes with a thing for which there is always room, and goes with it. It has no number.
struct InfiniteMergeInventorySlot : MergeInventorySlot {
    explicit InfiniteMergeInventorySlot(Shared<BaseMergeObject> object = nullptr)
        : MergeInventorySlot(0, true) {
        if (object) Identifier = "special_merge_slot_" + object->TemplateId;
        MergeObject = std::move(object);
    }

    BOOST_DESCRIBE_CLASS(InfiniteMergeInventorySlot, (MergeInventorySlot), (), (), ())
};

}  // namespace game
