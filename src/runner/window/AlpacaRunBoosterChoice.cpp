#include "runner/window/AlpacaRunBoosterChoice.h"

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunBoosterItems.h"
#include "runner/popups/PopupAlpacaRunTrackerItems.h"
#include "runner/window/AlpacaRunStartBoosterItem.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(AlpacaRunBoosterChoice);

namespace {

bool Has(BoosterItem booster) {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(GetItemId(booster)) > 0;
}

}  // namespace

void AlpacaRunBoosterChoice::Created() {
    for (auto booster : BoosterItems) {
        auto& button = Instantiate(_boosterItemPrefab, *_boosterItemsContainer);
        button.Object().SetName(NameOf(booster));
        button.Need<Button>().OnClicked.Add(this, [this, booster] { Click(booster); });
        _boosterItemsButtons[booster] = button;
    }
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &AlpacaRunBoosterChoice::Refresh);
    Refresh();
}

void AlpacaRunBoosterChoice::Refresh() {
    for (auto& [booster, button] : _boosterItemsButtons) {
        button->Show(booster);
        button->Toggle(Contains(_boosterItems, booster));
    }
}

void AlpacaRunBoosterChoice::Click(BoosterItem booster) {
    if (std::erase(_boosterItems, booster)) {
        if (booster == BoosterItem::Tracker) _trackerItem = nullptr;
    } else if (!Has(booster)) {
        GetService<PopupService>().OpenPopup<PopupAlpacaRunBoosterItems>();
    } else if (booster == BoosterItem::Tracker) {
        OpenTrackerItems();
    } else {
        _boosterItems.push_back(booster);
    }
    Refresh();
}

void AlpacaRunBoosterChoice::OpenTrackerItems() {
    PopupDataAlpacaRunTrackerItems data;
    for (auto& item : TheRace().CollectibleItems())
        if (CanBring(*item)) data.Items.push_back(item);
    auto& popup = GetService<PopupService>().OpenPopup<PopupAlpacaRunTrackerItems>(std::move(data));
    popup.OnItemSubmit.Add(this, [this](const Shared<const CollectibleItem>& item) {
        _trackerItem = item;
        if (!Contains(_boosterItems, BoosterItem::Tracker)) _boosterItems.push_back(BoosterItem::Tracker);
        Refresh();
    });
}

/// The last metres are laid with nothing but the finish.
bool AlpacaRunBoosterChoice::CanBring(const CollectibleItem& item) const {
    constexpr std::int32_t LastMetres = 20;
    const std::int32_t metres =
        _animal->GetAbilityValue(AbilityType::Shoe, TheRace().GetAbilityLevel(*_animal, AbilityType::Shoe));
    return !TheRace().IsItemUnlocked(item) && item.MinDistance + LastMetres <= metres;
}

void AlpacaRunBoosterChoice::SetAnimal(const SelectableAnimal& animal) {
    _animal = &animal;
    if (_trackerItem && !CanBring(*_trackerItem)) {
        _trackerItem = nullptr;
        std::erase(_boosterItems, BoosterItem::Tracker);
    }
    Refresh();
}

void AlpacaRunBoosterChoice::AddTo(RunChoice& choice) const {
    choice.Boosters = _boosterItems;
    choice.TrackerItem = _trackerItem;
}

}  // namespace game
