#include "runner/window/AlpacaRunAlbumPage.h"

#include <algorithm>

#include "core/items/AmountText.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunAlbumItems.h"
#include "runner/window/AlpacaRunAlbumItem.h"
#include "runner/window/AlpacaRunAlbumItemGroup.h"
#include "ui/popup/PopupService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(AlpacaRunAlbumPage);

void AlpacaRunAlbumPage::Setup(EventAlpacaRun& event, const CollectibleItemCategory& category) {
    _event = event;
    _categoryData = category;
}

void AlpacaRunAlbumPage::Started() {
    for (auto& item : _event->CollectibleItems())
        if (item->Category == _categoryData.Category) _categoryItems.push_back(item);
    std::ranges::stable_sort(_categoryItems, {}, [](auto& item) { return item->Rarity; });
    AddGroups();
    RefreshItemRewardIndicators();
    GetService<EventService>().OnEventUpdated.Add(this, &AlpacaRunAlbumPage::RefreshItemRewardIndicators);
    ShowReward();
}

// Stickers

void AlpacaRunAlbumPage::AddGroups() {
    const std::string& animal = _event->EventData().LastSelectedAnimal;
    const auto active = _event->GetActiveCollectibleItems();
    const auto* now = active.Find(_categoryData.Category);
    const bool isOfAnimals = _categoryData.Category == ItemCategory::Animals;
    Items first = _categoryItems;
    const auto others = std::ranges::stable_partition(first, [&](auto& item) {
        return isOfAnimals ? item->FavouriteOf && item->FavouriteOf->Identifier() == animal
                           : now && Contains(*now, item);
    });
    const Items second(others.begin(), others.end());
    first.erase(others.begin(), others.end());
    AddGroup(Loca::Get(LocaTable::AlpacaRun, isOfAnimals ? "animal_" + animal : "album_season"), first);
    AddGroup(Loca::Get(LocaTable::AlpacaRun, isOfAnimals ? "animal_other" : "album_other"), second);
}

void AlpacaRunAlbumPage::AddGroup(const std::string& name, const Items& items) {
    if (items.empty()) return;
    auto& group = Instantiate(_albumItemGroupPrefab, *_albumItemGroupContainer);
    group.Setup(*_event, name, items);
    for (auto& sticker : group.UnlockedAlbumItems()) {
        sticker->ItemButton().OnClicked.Add(this, [this, sticker] { OnAlbumItemClicked(*sticker); });
        _unlockedItems.push_back(sticker);
    }
}

void AlpacaRunAlbumPage::RefreshItemRewardIndicators() {
    for (auto& sticker : _unlockedItems)
        sticker->SetRewardClaimed(_event->IsItemRewardClaimed(*sticker->Item()));
}

void AlpacaRunAlbumPage::OnAlbumItemClicked(const AlpacaRunAlbumItem& clicked) {
    PopupDataAlpacaRunAlbumItems data;
    for (auto& sticker : _unlockedItems) {
        if (sticker.Get() == &clicked) data.SelectedItemIndex = data.Items.size();
        data.Items.push_back(sticker->Item());
    }
    GetService<PopupService>().OpenPopup<PopupAlpacaRunAlbumItems>(std::move(data));
}

// What the complete page gives

void AlpacaRunAlbumPage::ShowReward() {
    auto* isPaid = _event->EventData().ItemCategoryRewardClaims.Find(_categoryData.Category);
    if (isPaid && *isPaid) return HideReward();
    const EventItem& reward = _categoryData.Reward;
    _rewardImage->SetSprite(Icons::GetSpriteForItem(reward));
    _rewardName->SetText(AmountInWords(reward.ItemIdentifier, reward.ItemAmount));
    const std::size_t found = _unlockedItems.size(), all = _categoryItems.size();
    _rewardProgress->SetValue(static_cast<float>(found) / static_cast<float>(all));
    _rewardProgressLabel->SetText(Loca::OutOf(found, all));
    _rewardClaimButton->SetInteractable(found == all);
    _rewardClaimButton->OnClicked.Add(this, &AlpacaRunAlbumPage::ClaimReward);
}

/// The stickers take its place.
void AlpacaRunAlbumPage::HideReward() {
    _rewardContainer->SetActive(false);
    _albumScrollViewport->SetSize(Need<Area>().Size());
}

void AlpacaRunAlbumPage::ClaimReward() {
    if (!_event->TryClaimItemCategoryReward(_categoryData.Category)) return;
    HideReward();
    GetService<SoundService>().PlaySound("Effects", "Race_Page_Full");
}

}  // namespace game
