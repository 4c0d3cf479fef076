#include <algorithm>
#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/draw/Stage.h"
#include "park/map/BiomeService.h"
#include "players/leaderboards/LeaderboardService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunFinished.h"
#include "runner/popups/PopupAlpacaRunNewItems.h"
#include "runner/window/PopupAlpacaRun.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/UIService.h"

namespace game {

// Before a run

std::int32_t EventAlpacaRun::GetAbilityLevel(const SelectableAnimal& animal, AbilityType ability) const {
    return EventData().AnimalSave.At(animal.Identifier()).At(ability);
}

std::optional<Price> EventAlpacaRun::GetUpgradePrice(const SelectableAnimal& animal,
                                                     AbilityType ability) const {
    const std::int32_t level = GetAbilityLevel(animal, ability);
    if (level >= animal.GetAbilityMaxLevel(ability)) return std::nullopt;
    return Price{UpgradeCurrencyItemId, animal.GetAbilityCost(ability, level + 1)};
}

bool EventAlpacaRun::TryUpgradeAbility(const SelectableAnimal& animal, AbilityType ability) {
    const auto price = GetUpgradePrice(animal, ability);
    if (!price || !GetService<TarrowinMergeShopService>().Pay(*price)) return false;
    ++EventData().AnimalSave[animal.Identifier()][ability];
    TrackEvent("AlpacaRun_" + animal.Identifier() + "_" + NameOf(ability) + "_Upgraded");
    TellUpdated();
    return true;
}

bool EventAlpacaRun::TryPurchaseBoosterItem(BoosterItem booster) {
    if (!GetService<TarrowinMergeShopService>().Pay({"Diamond", GetCost(booster)})) return false;
    CreditEventItem(GetItemId(booster), 1);
    return true;
}

// There

bool EventAlpacaRun::CanStartRun() const {
    auto& biomes = GetService<BiomeService>();
    const bool canTravel = biomes.BiomeData().Contains(BiomeType::AlpacaRun) && !biomes.IsLoading();
    return !IsInRun() && canTravel && IsRunning();
}

bool EventAlpacaRun::StartRun(RunChoice choice) {
    if (!CanStartRun() || HeldAttempts() <= 0) return false;
    if (!FindAnimal(choice.Animal)) throw std::invalid_argument("No animal \"" + choice.Animal + "\" runs");

    _choice = std::move(choice);
    _haul.reset();
    _isCredited = false;
    EnterTrack();  // first, so that the button isn't seen to ask for diamonds as the window melts away
    TakeForRun();
    TrackEvent("AlpacaRun_Run_Started");
    return true;
}

/// An attempt, and of the chosen boosters those that the player has.
void EventAlpacaRun::TakeForRun() {
    auto& inventory = GetService<InventoryService>();
    inventory.DecreaseInventoryItemStackable(AttemptsItemId, 1);
    Refill(RefillTime);
    std::erase_if(_choice.Boosters, [&](BoosterItem booster) {
        return inventory.GetInventoryItemStackableAmount(GetItemId(booster)) <= 0;
    });
    for (auto booster : BoosterItems) {  // in the same order, whichever the player has tapped first
        if (!Contains(_choice.Boosters, booster)) continue;
        inventory.DecreaseInventoryItemStackable(GetItemId(booster), 1);
        TrackEvent("AlpacaRun_" + NameOf(booster) + "_Used");
    }
}

void EventAlpacaRun::EnterTrack() {
    auto& biomes = GetService<BiomeService>();
    _home = biomes.BiomeType();
    _screen = {this, {.HoldsAll = true, .InputMode = InputModeId}};
    // The window opens over the board, too, but all ways lead through the park.
    GameManager::Instance->GoTo(GameState::Beautify);
    biomes.StartBiomeChange(BiomeType::AlpacaRun);
    GetService<PopupService>().CloseAllPopup();
}

void EventAlpacaRun::BiomeLoaded(BiomeType biome) {
    if (!IsInRun()) return;
    auto& screen = GetService<UIService>();
    if (biome == BiomeType::AlpacaRun) return screen.ShowHUDs(GameState::AlpacaRun);
    screen.ShowHUDs(GameState::Beautify);
    _screen = {};
    StartRoutine(OpenPopupLater());
}

// And back

const RunHaul& EventAlpacaRun::FinishRun(std::vector<CollectedItem> collected) {
    if (_haul) return *_haul;
    _haul = RunHaul::Of(std::move(collected));
    const bool isForRace = IsInRun() && !_choice.IsTestRun;
    _haul->Counts = isForRace && IsRunning();
    _haul->IsLate = isForRace && !IsRunning();
    for (auto& [item, count] : _haul->Collected)
        if (!IsItemUnlocked(*item)) _haul->NewItems.push_back(item);
    return *_haul;
}

void EventAlpacaRun::ShowHaul(std::int32_t distance, std::int32_t maxDistance) {
    App::Stage().Melt(0.2);  // the counters go, and what has just been said
    if (_haul->NewItems.empty()) return OpenFinishedPopup(distance, maxDistance);
    auto& newItems =
        GetService<PopupService>().OpenPopup<PopupAlpacaRunNewItems>({_haul->NewItems, _haul->Counts});
    newItems.OnClose.Add(this, [=, this] { OpenFinishedPopup(distance, maxDistance); });
}

void EventAlpacaRun::OpenFinishedPopup(std::int32_t distance, std::int32_t maxDistance) {
    if (!TakesPart()) return;  // the game ends, and has credited it
    GetService<PopupService>()
        .OpenPopup<PopupAlpacaRunFinished>({*_haul, distance, maxDistance})
        .OnClose.Add(this, &EventAlpacaRun::ReturnFromRun);
}

/// Whoever leaves in front of the result has not run for nothing.
void EventAlpacaRun::BeforeSave(SaveType type) {
    // A timer in its last second still counts as one.
    const auto seconds = static_cast<std::int32_t>(NextAttempt().TotalSeconds());
    EventData().RemainingAttemptProcessTime = _refill ? std::max(1, seconds) : 0;
    if (type != SaveType::Default) CreditHaul();
}

void EventAlpacaRun::CreditHaul() {
    if (!_haul || !_haul->Counts || std::exchange(_isCredited, true)) return;
    CreditEventItem(ScoreItemId, _haul->Score);
    CreditEventItem(UpgradeCurrencyItemId, _haul->UpgradeCurrency);
    GetService<LeaderboardService>().IncreasePoolUserScore(EventData().CurrentLeaderboardId, _haul->Score);
    for (auto& item : _haul->NewItems) {
        EventData().UnlockedItems[item->Category][item->Identifier()] = false;
        GetService<StatisticService>().IncreaseStatistic(CollectibleItem::CountOf(item->Identifier()), 1);
    }
    TellUpdated();
}

void EventAlpacaRun::ReturnFromRun() {
    auto& biomes = GetService<BiomeService>();
    if (!TakesPart() || !IsInRun() || biomes.IsLoading()) return;
    CreditHaul();
    biomes.StartBiomeChange(_home);
}

/// The player has seen the park again, and what goes on there. When the event's time is up, `EventPopups`
/// says goodbye.
Routine EventAlpacaRun::OpenPopupLater() {
    co_await Seconds(1);
    const auto open = [this] {
        // Who is in a hurry has opened it by now.
        if (IsRunning() && !GetService<PopupService>().CheckPopupOpen<PopupAlpacaRun>()) OpenEventPopup();
    };
    GetService<PopupGate>().Open({this, open});
}

}  // namespace game
