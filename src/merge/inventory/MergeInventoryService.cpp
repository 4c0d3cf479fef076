#include "merge/inventory/MergeInventoryService.h"

#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "merge/board/BoardRestorer.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/objects/SourceMergeObject.h"
#include "ui/effects/EffectService.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(MergeInventoryService);

namespace {

Button& StorageButton() { return GetService<UIService>().Hud<MergeGridHUD>().MergeInventoryButton(); }

}  // namespace

void MergeInventoryService::AllInitialized() {
    AddMissingSlots();
    RecogniseObjects();
    OpenSlots();
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &MergeInventoryService::OpenSlots);
    GetService<MergeGridService>().OnMergeGridUpdated.Add(this, &MergeInventoryService::CountTightBoard);
}

/// Once, when it helps to know the storage.
void MergeInventoryService::CountTightBoard() {
    constexpr std::size_t FewFreeCells = 4;
    auto& statistics = GetService<StatisticService>();
    if (statistics.Statistics().Contains(TightBoard) || !StorageButton().Object().Active()) return;
    if (GetService<MergeGridService>().Grid().FreeCells().size() <= FewFreeCells)
        statistics.SetStatistic(TightBoard, 1);
}

/// All of them for a new player; those that authors have added since for others.
void MergeInventoryService::AddMissingSlots() {
    const auto slots = GetMergeInventorySlots();
    for (std::int32_t id = 1; id <= _totalInventorySlots; ++id) {
        if (std::any_of(slots.begin(), slots.end(), [&](auto& slot) { return slot->SlotId == id; })) continue;
        GetService<InventoryService>().AddInventoryItem(
            MakeShared<MergeInventorySlot>(id, id <= _defaultUnlockedInventorySlotAmount));
    }
}

void MergeInventoryService::RecogniseObjects() {
    constexpr double SecondsAway = 0;  // time does not pass in the storage
    for (auto& slot : AllSlots()) {
        Shared<GridObject> object = slot->MergeObject;
        if (object && BoardRestorer::Recognise(object, GetService<MergeGridService>().Lines(), SecondsAway))
            slot->MergeObject = object.As<BaseMergeObject>();
    }
}

void MergeInventoryService::OpenSlots() {
    auto& inventory = GetService<InventoryService>();
    if (inventory.GetInventoryItemStackableAmount(SlotUnit) <= 0) return;
    for (auto& slot : GetMergeInventorySlots()) {
        if (slot->Unlocked || inventory.GetInventoryItemStackableAmount(SlotUnit) <= 0) continue;
        slot->Unlocked = true;  // first, since using up the unit leads back here
        inventory.DecreaseInventoryItemStackable(SlotUnit, 1);
    }
}

std::vector<Shared<MergeInventorySlot>> MergeInventoryService::GetMergeInventorySlots() const {
    return GetService<InventoryService>().GetInventoryItems<MergeInventorySlot>();
}

std::vector<Shared<MergeInventorySlot>> MergeInventoryService::AllSlots() const {
    std::vector<Shared<MergeInventorySlot>> slots;
    for (auto& slot : GetService<InventoryService>().GetInventoryItems<InfiniteMergeInventorySlot>())
        slots.emplace_back(slot);
    for (auto& slot : GetMergeInventorySlots()) slots.push_back(slot);
    std::ranges::stable_sort(slots, {}, [](const Shared<MergeInventorySlot>& slot) {
        const bool isSpareSource =
            slot.As<InfiniteMergeInventorySlot>() && slot->MergeObject.As<SourceMergeObject>();
        return !slot->Unlocked ? 2 : isSpareSource ? 1 : 0;
    });
    return slots;
}

Shared<MergeInventorySlot> MergeInventoryService::FindFreeSlot() const {
    for (auto& slot : GetMergeInventorySlots()) {
        if (slot->Unlocked && slot->IsEmpty()) return slot;
    }
    return nullptr;
}

bool MergeInventoryService::DraggedOnMergeInventory() const {
    const Vector3 finger = GetService<EffectService>().OnCanvas(GetService<InputService>().MousePosition());
    return StorageButton().TakesPart() && StorageButton().Need<Area>().Contains(finger);
}

bool MergeInventoryService::TryInsertObjectInInventory(Shared<BaseMergeObject> object) {
    auto& board = GetService<MergeGridService>();
    if (!board.FinishMerge(*object) || object->State != MergeObjectState::Free) return false;
    // First, so that whoever hears of its leaving finds it there.
    const auto keepAside = [](const Shared<BaseMergeObject>& kept) {
        GetService<InventoryService>().AddInventoryItem(MakeShared<InfiniteMergeInventorySlot>(kept));
    };
    if (object->Template->HasInfiniteInventorySlot) {
        keepAside(object);
    } else if (auto slot = FindFreeSlot()) {
        if (const auto unknown = std::exchange(slot->MergeObject, object)) keepAside(unknown);
    } else {
        return board.Refuse(*object->GridPosition(), Loca::Get(LocaTable::MergeGrid, "no_storage_space")),
               false;
    }
    board.DisposeGridObject(object);
    StorageButton().Need<Animation>().Play("Storage_Take");
    OnPlacedObjectInInventory.Raise(object->TemplateId);
    return true;
}

bool MergeInventoryService::TryPlaceObjectFromInventory(Shared<MergeInventorySlot> slot, Vector3 from) {
    if (slot->IsEmpty()) return false;
    auto& board = GetService<MergeGridService>();
    const Vector2Int size = board.Grid().Size();
    // In the upper part it is seen: the open storage lies over the lower one, which is the last to be filled.
    const auto cell = board.Grid().GetClosestFreeCell({(size.x + 1) / 2, size.y / 3});
    auto object = std::exchange(slot->MergeObject, nullptr);  // first, or a save could have it twice
    if (!board.PlaceObject(object, cell, from)) return slot->MergeObject = object, false;
    if (slot.As<InfiniteMergeInventorySlot>()) GetService<InventoryService>().RemoveInventoryItem(slot);
    return true;
}

std::vector<Shared<const MergeObjectTemplate>> MergeInventoryService::RemoveItemType(ItemType type) {
    std::vector<Shared<const MergeObjectTemplate>> removed;
    const auto& kind = GetService<MergeGridService>().BubbleDisposeObject();
    for (auto& slot : AllSlots()) {
        if (slot->IsEmpty() || slot->MergeObject->Template->Type != type) continue;
        removed.push_back(slot->MergeObject->Template);
        slot->MergeObject = kind ? NewMergeObject(kind) : nullptr;
    }
    return removed;
}

}  // namespace game
