#include "app/hud/TopHUD.h"

#include "app/hud/LevelRing.h"
#include "app/hud/ResourceViewModel.h"
#include "app/settings/PopupSettings.h"
#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "park/popups/PopupLevelPreview.h"
#include "park/service/BeautifyService.h"
#include "players/avatars/UserAvatarComponent.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(TopHUD);

ResourceViewModel* TopHUD::FindCounter(std::string_view itemIdentifier) const {
    for (auto& counter : _resourceViewModels) {
        if (counter->Identifier() == itemIdentifier) return counter.Get();
    }
    return nullptr;
}

void TopHUD::Created() { ServiceCore::Instance->WhenStarted(this, &TopHUD::AllInitialized); }

/// The root has given a new player the first coins by now.
void TopHUD::AllInitialized() {
    GetService<BeautifyService>().OnBeautifyLevelUp.Add(this, &TopHUD::RefreshLevel);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &TopHUD::ItemChanged);
    GetService<RewardFlights>().OnAwaited.Add(this, &TopHUD::Await);
    _settingsButton->OnClicked.Add(this, [] { GetService<PopupService>().OpenPopup<PopupSettings>(); });
    _levelButton->OnClicked.Add(this, [] { GetService<PopupService>().OpenPopup<PopupLevelPreview>(); });
    _shopButton->OnClicked.Add(this, [] { GameManager::Instance->OpenShopPopup(""); });

    auto& statistics = GetService<StatisticService>();
    _shopButton->SetActive(_unlockShopUIStatistic.empty() ||
                           statistics.Statistics().Contains(_unlockShopUIStatistic));
    statistics.OnUpdated(_unlockShopUIStatistic).Add(this, &TopHUD::ShowShop);

    AddCounters();
    _avatar->ShowOwn();
    RefreshLevel();
}

void TopHUD::AddCounters() {
    auto& stacks = GetService<InventoryService>().InventoryItemsStackable();
    for (ItemType item : {ItemType::Coin, ItemType::Energy, ItemType::Diamond}) {
        if (!stacks.Contains(NameOf(item))) continue;
        auto& counter = Instantiate(_counter, *_counters);
        counter.Object().SetName(NameOf(item));
        counter.Show(item);
        _resourceViewModels.emplace_back(counter);
    }
    if (auto* energy = FindCounter(NameOf(ItemType::Energy))) energy->Object().SetSiblingIndex(0);
}

void TopHUD::RefreshLevel() {
    auto& park = GetService<BeautifyService>();
    auto level = park.ActualBeautifyLevelData();
    auto owned = GetService<InventoryService>().GetInventoryItemStackableAmount(level->NeededItemIdentifier);
    float share = static_cast<float>(owned) / static_cast<float>(std::max(1, level->NeededItemAmount));
    if (park.IsHighestLevel()) share = 1;
    _level->SetText(std::to_string(park.BeautifyLevel()));
    StopTweens(_levelRing);
    Tween(_levelRing)
        .Wait(_landing.SecondsLeft())
        .Count(_levelRing->Share(), std::min(share, 1.0f), 0.5, {_levelRing.Get(), &LevelRing::SetShare});
}

void TopHUD::ItemChanged(const InventoryItem& item, std::int32_t) {
    if (item.Identifier == GetService<BeautifyService>().ActualBeautifyLevelData()->NeededItemIdentifier)
        RefreshLevel();
}

/// The ring fills when the stars land.
void TopHUD::Await(const ItemId& item, double seconds) {
    if (item != GetService<BeautifyService>().ActualBeautifyLevelData()->NeededItemIdentifier) return;
    if (_landing.Await(seconds)) RefreshLevel();
}

void TopHUD::ShowShop() {
    if (_shopButton->Object().Active()) return;
    _shopButton->SetActive(true);
    _shopButton->Object().SetLocalScale(0);
    Tween(_shopButton).Scale(1, 0.4, Ease::OutBack);
}

}  // namespace game
