#include "events/looks/EventBaseSkinEvent.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "events/looks/PopupSkinEvent.h"
#include "events/looks/PopupSkinEventWord.h"
#include "park/map/BiomeService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventBaseSkinEvent);
REGISTER_SAVED(EventSkinData, "Events.Skin, Game");

namespace {

std::string BoughtStatistic(const std::string& element) { return "eventSkin_" + element + "_" + element; }

}  // namespace

// The season

/// The latest that has begun.
const Shared<const EventSkinTemplate>& EventBaseSkinEvent::SeasonAt(DateTime moment) const {
    const Shared<const EventSkinTemplate>* latest = nullptr;
    DateTime begin;
    for (auto& season : Seasons) {
        DateTime start = season->Begins.In(moment.Year());
        if (start > moment) start = season->Begins.In(moment.Year() - 1);
        if (latest && start < begin) continue;
        latest = &season;
        begin = start;
    }
    return *latest;
}

const Shared<const EventSkinTemplate>& EventBaseSkinEvent::CurrentTemplate() const {
    if (GetService<EventService>().IsActive(*this)) {
        for (auto& season : Seasons)
            if (season->Name() == EventData().Identifier) return season;
    }
    return SeasonAt(App::Clock().UtcNow());
}

std::int32_t EventBaseSkinEvent::CurrentResourceAmount() const {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(
        CurrentTemplate()->PartItem.ItemIdentifier);
}

bool EventBaseSkinEvent::AlreadyBought(const SkinElementTemplate& element) const {
    return GetService<StatisticService>().HasReached(
        BoughtStatistic(CurrentTemplate()->ElementIdentifier(element)), 1);
}

bool EventBaseSkinEvent::Affordable(const SkinElementTemplate& element) const {
    return CurrentResourceAmount() >= element.Price;
}

std::int32_t EventBaseSkinEvent::CountPurchasable() const {
    return static_cast<std::int32_t>(std::ranges::count_if(
        CurrentTemplate()->ElementConfig,
        [&](const SkinElementTemplate& each) { return !AlreadyBought(each) && Affordable(each); }));
}

float EventBaseSkinEvent::GetEventProgress() const {
    auto& all = CurrentTemplate()->ElementConfig;
    return static_cast<float>(EventData().UnlockedSkinElements.size()) / static_cast<float>(all.size());
}

bool EventBaseSkinEvent::HasAll() const {
    return std::ranges::all_of(CurrentTemplate()->ElementConfig,
                               [&](const SkinElementTemplate& each) { return AlreadyBought(each); });
}

// Buying

bool EventBaseSkinEvent::BuySkin(const SkinElementTemplate& element) {
    if (!IsRunning() || AlreadyBought(element) || !Affordable(element)) return false;
    const EventSkinTemplate& season = *CurrentTemplate();
    GetService<InventoryService>().DecreaseInventoryItemStackable(season.PartItem.ItemIdentifier,
                                                                  element.Price);
    auto& bought = EventData().UnlockedSkinElements;
    bought.push_back(season.ElementIdentifier(element));
    for (auto& reward : season.Rewards) {
        if (!HasAll() && reward.StepIndex == static_cast<std::int32_t>(bought.size()))
            CreditEventItem(reward.RewardItem.ItemIdentifier, reward.RewardItem.ItemAmount);
    }
    GetService<StatisticService>().SetStatistic(BoughtStatistic(bought.back()), 1);
    TellUpdated();
    return true;
}

void EventBaseSkinEvent::GoToLandmarks() const {
    auto& game = *GameManager::Instance;
    if (game.GameState() != GameState::Beautify) game.StartGameState(GameState::Beautify);
    auto& places = GetService<BiomeService>();
    if (places.BiomeType() != BiomeType::Starter) places.StartBiomeChange(BiomeType::Starter);
}

// A run

/// Who has all of its looks needs no more of the season.
bool EventBaseSkinEvent::CanBeOffered() const {
    return !GetService<StatisticService>().HasReached(FinishedStatistic(), 1);
}

void EventBaseSkinEvent::BeginRun() {
    EventData().Identifier = SeasonAt(EventData().EventStartDate)->Name();
    Report("Event_Skin_" + EventData().Identifier + "_Started");
}

void EventBaseSkinEvent::Listen() {
    const EventSkinTemplate& season = *CurrentTemplate();
    _questReward.RewardOnQuestFinish = season.PartItem;
    _questReward.CoinToRewardRate = season.PartItemRate;
    auto& bought = EventData().UnlockedSkinElements;
    bought.clear();
    for (auto& element : season.ElementConfig)
        if (AlreadyBought(element)) bought.push_back(season.ElementIdentifier(element));

    GetService<InventoryService>().OnInventoryItemChanged.Add(
        &DuringRun(), [this](const InventoryItem& item, std::int32_t) {
            if (item.Identifier == CurrentTemplate()->PartItem.ItemIdentifier) TellUpdated();
        });
    GetService<StatisticService>().OnStatisticUpdated.Add(
        &DuringRun(), [this](const std::string& name, std::int32_t) {
            if (name.starts_with("finishedUnlockSkinChange_")) FollowUnveilings();
        });
    FollowUnveilings();  // the last game may have ended between two of them
}

/// The landmark has shown itself to the player in the season's look.
bool EventBaseSkinEvent::IsUnveiled(const BeautifyObjectData& landmark) const {
    return GetService<StatisticService>().HasReached(
        "finishedUnlockSkinChange_" + landmark.Name() + "_" + CurrentTemplate()->Name(), 1);
}

/// After the last of them the final one follows, and after that the run is over.
void EventBaseSkinEvent::FollowUnveilings() {
    const EventSkinTemplate& season = *CurrentTemplate();
    for (auto& element : season.ElementConfig)
        if (!AlreadyBought(element) || !IsUnveiled(*element.BeautifyObject)) return;
    auto& statistics = GetService<StatisticService>();
    if (!statistics.HasReached(FinishedStatistic(), 1)) statistics.SetStatistic(FinishedStatistic(), 1);
    if (IsUnveiled(*season.FinalReward)) EventData().EventEndDate = App::Clock().UtcNow();
}

/// Who has all, but has seen only some of them in time, gets the last one nevertheless.
void EventBaseSkinEvent::EndRun() {
    if (HasAll()) GetService<StatisticService>().SetStatistic(FinishedStatistic(), 1);
}

// Its popups

Ref<BasePopup> EventBaseSkinEvent::OpenStartPopup() {
    auto& popup = GetService<PopupService>().OpenPopup<PopupSkinEventStart>({.Season = CurrentTemplate()});
    popup.OnClose.Add(this, [this] { GetService<EventService>().StartEvent(EventSettings().Identifier()); });
    return popup;
}

void EventBaseSkinEvent::OpenEventPopup() {
    GetService<PopupService>().OpenPopup<PopupSkinEvent>({.SkinEvent = *this}, 1);
}

Ref<BasePopup> EventBaseSkinEvent::OpenEndPopup() {
    for (auto& season : Seasons) {
        if (season->Name() == EventData().Identifier)
            return GetService<PopupService>().OpenPopup<PopupSkinEventEnd>({.Season = season});
    }
    return {};
}

}  // namespace game
