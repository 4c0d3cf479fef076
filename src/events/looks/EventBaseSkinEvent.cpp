#include "events/looks/EventBaseSkinEvent.h"

#include <algorithm>
#include <stdexcept>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "events/looks/PopupSkinEvent.h"
#include "events/looks/PopupSkinEventWord.h"
#include "events/looks/SeasonProgress.h"
#include "events/StartAfterScene.h"
#include "story/scenes/CutsceneService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventBaseSkinEvent);
REGISTER_SAVED(EventSkinData, "Events.Skin, Game");

// The season

/// The latest that has begun.
const Shared<const EventSkinTemplate>& EventBaseSkinEvent::SeasonAt(DateTime moment) const {
    const Shared<const EventSkinTemplate>* latest = nullptr;
    DateTime begin;
    for (auto& season : Seasons) {
        DateTime start = season->Begins.In(moment.Year());
        if (start > moment) start = season->Begins.In(moment.Year() - 1);
        if (start > moment) start = {};  // it comes once, and not yet
        if (latest && start < begin) continue;
        latest = &season;
        begin = start;
    }
    return *latest;
}

const Shared<const EventSkinTemplate>& EventBaseSkinEvent::CurrentTemplate() const {
    if (_window || GetService<EventService>().IsActive(*this)) {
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
    return SeasonProgress(CurrentTemplate()).IsBought(element);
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

bool EventBaseSkinEvent::Offers(const BeautifyObjectSkinData& skin) const {
    return IsRunning() && skin.SkinName == CurrentTemplate()->Name();
}

// Buying

/// Also when the season has just ended: who still has its window open can have a last one.
bool EventBaseSkinEvent::BuySkin(const SkinElementTemplate& element) {
    if (AlreadyBought(element) || !Affordable(element)) return false;
    const EventSkinTemplate& season = *CurrentTemplate();
    GetService<InventoryService>().DecreaseInventoryItemStackable(season.PartItem.ItemIdentifier,
                                                                  element.Price);
    SeasonProgress progress(CurrentTemplate());
    progress.SetBought(element);
    auto& bought = EventData().UnlockedSkinElements;
    bought.push_back(season.ElementIdentifier(element));
    for (auto& reward : season.Rewards) {
        if (!progress.HasAll() && reward.StepIndex == static_cast<std::int32_t>(bought.size()))
            CreditEventItem(reward.RewardItem.ItemIdentifier, reward.RewardItem.ItemAmount);
    }
    TellUpdated();
    return true;
}

// A run

/// Who has all of its looks needs no more of the season.
bool EventBaseSkinEvent::CanBeOffered() const { return !SeasonProgress(CurrentTemplate()).IsFinished(); }

void EventBaseSkinEvent::EventStarted() {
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
        &DuringEvent(), [this](const InventoryItem& item, std::int32_t) {
            if (item.Identifier == CurrentTemplate()->PartItem.ItemIdentifier) TellUpdated();
        });
    const std::string lastSeen =
        season.SkinOf(*season.FinalReward).ShownStatistic(season.FinalReward->Name());
    GetService<StatisticService>().OnUpdated(lastSeen).Add(&DuringEvent(), [this] { EndEarly(); });
    if (GetService<StatisticService>().HasReached(lastSeen, 1)) EndEarly();
    Unveil();  // the last game may have ended before
}

/// Shows the player each landmark that has dressed up without them seeing it.
void EventBaseSkinEvent::Unveil() {
    const bool isNeeded = std::ranges::any_of(
        Seasons, [](auto& season) { return SeasonProgress(season).NextToUnveil() != nullptr; });
    if (isNeeded) GetService<CutsceneService>().StartInTurn(_unveiling);
}

/// There is nothing more to be had.
void EventBaseSkinEvent::EndEarly() { EventData().EventEndDate = App::Clock().UtcNow(); }

/// Who has all, but has seen only some of them in time, gets the last one nevertheless.
void EventBaseSkinEvent::EventEnded() {
    SeasonProgress progress(CurrentTemplate());
    if (progress.HasAll()) progress.Finish();
    Unveil();
}

// Its popups

Ref<BasePopup> EventBaseSkinEvent::OpenStartPopup() {
    auto& popup = GetService<PopupService>().OpenPopup<PopupSkinEventStart>(
        {.Season = CurrentTemplate()}, CurrentTemplate()->PopupStartVariant);
    popup.OnClose.Add(this, [this] { StartAfterScene(*this, CurrentTemplate()->Cutscene); });
    return popup;
}

void EventBaseSkinEvent::OpenEventPopup() {
    auto& popup = GetService<PopupService>().OpenPopup<PopupSkinEvent>({.SkinEvent = *this},
                                                                       CurrentTemplate()->PopupVariant);
    popup.OnClose.Add(this, &EventBaseSkinEvent::Unveil);  // what has been bought in it
    _window = popup;
}

Ref<BasePopup> EventBaseSkinEvent::OpenEndPopup() {
    for (auto& season : Seasons) {
        if (season->Name() == EventData().Identifier)
            return GetService<PopupService>().OpenPopup<PopupSkinEventEnd>({.Season = season},
                                                                           season->PopupEndVariant);
    }
    return {};
}

// Content

/// A window without a season of its own would bring an earlier one.
void EventBaseSkinEvent::CheckContent() const {
    if (!Settings->HasWindows()) return;  // each run brings the latest that has begun
    auto& windows = Settings->EventCalendarDurationEntries;
    for (auto& window : windows)
        if (std::ranges::none_of(Seasons, [&](auto& season) { return season->BeginsWith(window); }))
            throw std::runtime_error("the calendar has a window from \"" + window.EventStartDate +
                                     "\", and no season that \"Begins\" then");
    for (auto& season : Seasons)
        if (std::ranges::none_of(windows, [&](auto& window) { return season->BeginsWith(window); }))
            throw std::runtime_error(season->Name() + " begins with none of its windows in the calendar");
}

}  // namespace game
