#include "runner/event/EventAlpacaRun.h"

#include <algorithm>
#include <stdexcept>

#include "core/items/CreditItem.h"
#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "core/net/push/WebSocketService.h"
#include "core/notifications/NotificationService.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "events/core/AnnounceService.h"
#include "events/core/EventService.h"
#include "park/map/BiomeService.h"
#include "runner/popups/PopupAlpacaRunEventAnnouncement.h"
#include "runner/popups/PopupAlpacaRunEventEnd.h"
#include "runner/run/RunTheme.h"
#include "runner/window/PopupAlpacaRun.h"
#include "shop/store/IAPService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventAlpacaRun);
REGISTER_SAVED(EventDataAlpacaRun, "Events.AlpacaRun, Game");

namespace {

constexpr TimeSpan Ahead = TimeSpan::FromDays(1);  // players hear of the next race

/// "WinterStarter", for a race through both
std::string NamesOf(const std::vector<TrackType>& tracks) {
    std::string names;
    for (auto track : tracks) names += NameOf(track);
    return names;
}

}  // namespace

EventAlpacaRun& TheRace() { return *GetService<EventService>().GetEventOfType<EventAlpacaRun>(); }

void EventAlpacaRun::Created() {
    _animals = App::Content().All<SelectableAnimal>();
    _items = App::Content().All<CollectibleItem>();
    GetService<BiomeService>().OnBiomeLoaded.Add(
        this, [this](const BiomeData& biome, BiomeType) { BiomeLoaded(biome.BiomeType); });
    GetService<IAPService>().OnPurchaseInProgress.Add(
        this, [this](const IAPService::Product& product, const StoreProduct&) { KeepForNextRace(*product); });
    // Whenever the server may be there again
    ServiceCore::Instance->OnAllInitialized.Add(this, &EventAlpacaRun::CatchUpRanking);
    GetService<ProcessService>().OnTimePassed.Add(this, [this] { CatchUpRanking(); });
    GetService<WebSocketService>().OnWebSocketReConnected.Add(this, &EventAlpacaRun::CatchUpRanking);
}

// Where it leads, and what lies there

const EventAlpacaRunTemplate& EventAlpacaRun::CurrentEventTemplate() const {
    static const EventAlpacaRunTemplate throughThePark;
    const bool isOn = GetService<EventService>().IsActive(*this);
    const auto next = isOn ? std::nullopt : NextWindow();
    if (!isOn && !next) return throughThePark;
    const DateTime start = isOn ? EventData().EventStartDate : next->Start;
    const auto found = std::ranges::find_if(
        Templates, [&](auto& each) { return DayOfYear(each.first).In(start.Year()) == start; });
    return found == Templates.end() ? throughThePark : found->second;
}

/// The one that is open, or opens soon.
std::optional<EventPeriod> EventAlpacaRun::NextWindow() const {
    const DateTime now = App::Clock().UtcNow();
    const auto open = EventSettings().RunAt(now);
    return open ? open : EventSettings().NextWindow(now, Ahead);
}

Shared<const RunTheme> EventAlpacaRun::Landscape() const {
    const auto all = App::Content().All<RunTheme>();
    return *std::ranges::find(all, CurrentEventTemplate().RunTracks.front(),
                              [](auto& theme) { return theme->Track; });
}

Map<ItemCategory, std::vector<Shared<const CollectibleItem>>> EventAlpacaRun::GetActiveCollectibleItems()
    const {
    auto& now = CurrentEventTemplate();
    Map<ItemCategory, std::vector<Shared<const CollectibleItem>>> active;
    for (auto& item : _items) {
        if (item->LiesIn(now.RunTracks, now.RunEvents)) active[item->Category].push_back(item);
    }
    return active;
}

// A run of the event

/// The album goes on, and nobody forgets what is owed or paid for.
Shared<BaseEventData> EventAlpacaRun::NewEventData() const {
    auto next = MakeShared<EventDataAlpacaRun>();
    if (!GetEventData()) return next;
    next->UnlockedItems = EventData().UnlockedItems;
    next->ItemCategoryRewardClaims = EventData().ItemCategoryRewardClaims;
    next->AlbumProgressRewardClaims = EventData().AlbumProgressRewardClaims;
    next->OwedPrizes = EventData().OwedPrizes;
    next->BoughtForNext = EventData().BoughtForNext;
    next->PaidPrizes = EventData().PaidPrizes;
    return next;
}

void EventAlpacaRun::EventStarted() {
    FitRecordToContent();  // whoever hears of what changes here may read it
    auto& statistics = GetService<StatisticService>();
    for (auto& [category, items] : EventData().UnlockedItems) {
        for (auto& [item, isPaid] : items) {
            const std::string count = CollectibleItem::CountOf(item);
            if (!statistics.Statistics().Contains(count)) statistics.IncreaseStatistic(count, 1);
        }
    }
    EventData().CurrentLeaderboardId = LeaderboardOf(EventData().EventStartDate);

    for (const char* item : {ScoreItemId, UpgradeCurrencyItemId, AttemptsItemId}) TakeAll(item);
    for (auto booster : BoosterItems) TakeAll(GetItemId(booster));
    CreditEventItem(AttemptsItemId, StartAttempts);
    for (auto& [item, amount] : std::exchange(EventData().BoughtForNext, {})) CreditEventItem(item, amount);
    _creditedLogout = GetService<ProcessService>().LastLogout();
    Report("Event_AlpacaRun_Started");
}

/// "alpacarun_20260208"
std::string EventAlpacaRun::LeaderboardOf(DateTime start) {
    std::string day = start.ToText().substr(0, 10);
    std::erase(day, '-');
    return "alpacarun_" + day;
}

void EventAlpacaRun::Listen() {
    FitRecordToContent();
    EventData().OwedPrizes.Remove(EventData().CurrentLeaderboardId);  // it goes on, and pays at its end
    // Whose clock was ahead at the last present waits until tomorrow, and not until that day.
    DateTime& lastPresent = EventData().FreeRewardLastClaimed;
    lastPresent = std::min(lastPresent, App::Clock().UtcNow().Date());
    GetService<SaveService>().OnBeforeSave.Add(&DuringEvent(), [this](SaveType type) { BeforeSave(type); });
    GetService<NotificationService>().OnNotification.Add(&DuringEvent(), [this] { Remind(); });
    GetService<IAPService>().OnPurchaseSuccess.Add(
        &DuringEvent(),
        [this](const IAPService::Product& product, const StoreProduct&) { Purchased(*product); });
    GetService<ProcessService>().OnTimePassed.Add(&DuringEvent(), [this] { CatchUpAttempts(); });
    _refill = nullptr;
    // In a new race the first three hours count from its start, though nothing is missing yet.
    const bool isNew = _creditedLogout == GetService<ProcessService>().LastLogout();
    isNew ? StartAttemptProcess(RefillTime) : CatchUpAttempts();
}

/// An update may bring other animals, levels and offers than those with which the record was made, and put
/// finds into other chapters of the album.
void EventAlpacaRun::FitRecordToContent() {
    auto& run = EventData();
    for (auto& [category, found] : Map(run.UnlockedItems)) {
        for (auto& item : _items) {
            const bool* isPaid = item->Category == category ? nullptr : found.Find(item->Identifier());
            if (!isPaid) continue;
            run.UnlockedItems[category].Remove(item->Identifier());
            run.UnlockedItems[item->Category][item->Identifier()] |= *isPaid;
        }
    }
    for (auto& animal : _animals) {
        auto& levels = run.AnimalSave[animal->Identifier()];
        for (auto ability : AbilityTypes)
            levels[ability] = std::clamp(levels[ability], 1, animal->GetAbilityMaxLevel(ability));
    }
    if (!FindAnimal(run.LastSelectedAnimal)) run.LastSelectedAnimal = _animals.front()->Identifier();
    run.CurrentOffer = std::clamp(run.CurrentOffer, 0, static_cast<std::int32_t>(Offers.size()) - 1);
}

/// None when it doesn't run.
Shared<const SelectableAnimal> EventAlpacaRun::FindAnimal(const std::string& identifier) const {
    auto found = std::ranges::find(_animals, identifier, [](auto& animal) { return animal->Identifier(); });
    return found == _animals.end() ? nullptr : *found;
}

// What players are told

void EventAlpacaRun::Remind() const {
    const DateTime now = App::Clock().UtcNow(), end = EndDate();
    auto send = [&](const std::string& what, DateTime moment) {
        if (moment >= end) return;
        GetService<NotificationService>().SendNotification(
            {.TitleLocalizationKey = "alpacarun_" + what + "_notification_title",
             .TextLocalizationKey = "alpacarun_" + what + "_notification_text",
             .TriggerTime = moment});
    };
    if (const std::int32_t missing = MaxAttempts - HeldAttempts(); missing > 0)
        send("attempts", now + NextAttempt() + TimeSpan((missing - 1) * RefillTime.Ticks()));
    const DateTime lastCall = end - TimeSpan::FromHours(12);
    send("event_end", lastCall > now ? lastCall : now + TimeSpan::FromHours(1));
}

std::optional<AnnounceAbleData> EventAlpacaRun::AnnouncementData() const {
    const auto next = NextWindow();
    if (!next || next->Start <= App::Clock().UtcNow() || !EventSettings().IsUnlocked()) return std::nullopt;
    return AnnounceAbleData{next->Start - Ahead, next->Start};
}

bool EventAlpacaRun::ShowsParkButton() const {
    auto& announced = GetService<AnnounceService>().AnnouncedAnnounceAbles();
    return IsRunning() || (Contains(announced, this) && AnnouncementData());
}

std::string EventAlpacaRun::LandscapeText(const std::string& occasion) const {
    return Loca::Get(LocaTable::AlpacaRun, occasion + "_" + NamesOf(CurrentEventTemplate().RunTracks));
}

bool EventAlpacaRun::IsNextRaceOpen() const {
    const auto open = EventSettings().RunAt(App::Clock().UtcNow());
    return open && open->Start > EventData().EventStartDate;
}

// Its popups

Ref<BasePopup> EventAlpacaRun::OpenStartPopup() {
    return GetService<PopupService>().OpenPopup<PopupAlpacaRunEventStart>({.Event = *this});
}

/// The poster leads here as well, a day before there is anything to see, and until the race has begun.
void EventAlpacaRun::OpenEventPopup() {
    auto& popups = GetService<PopupService>();
    if (IsRunning()) {
        popups.OpenPopup<PopupAlpacaRun>({.EventIdentifier = EventSettings().Identifier()});
    } else if (const auto soon = AnnouncementData()) {
        popups.OpenPopup<PopupAlpacaRunEventAnnouncement>({.AnnouncementData = *soon});
    } else {
        GetService<EventService>().LookAnew();
    }
}

Ref<BasePopup> EventAlpacaRun::OpenEndPopup() {
    if (IsInRun()) return nullptr;
    return GetService<PopupService>().OpenPopup<PopupAlpacaRunEventEnd>({.Event = *this});
}

// Content

void EventAlpacaRun::CheckContent() const {
    const auto finds = App::Content().All<CollectibleItem>();
    for (auto category : {ItemCategory::LostProperty, ItemCategory::Food, ItemCategory::Animals}) {
        if (std::ranges::count(ItemCategories, category, &CollectibleItemCategory::Category) != 1)
            throw std::runtime_error("\"ItemCategories\" needs \"" + NameOf(category) + "\" once");
    }
    for (auto& reward : AlbumRewards) {
        if (std::ranges::count(AlbumRewards, reward.ScoreToUnlock, &AlbumReward::ScoreToUnlock) > 1)
            throw std::runtime_error("two of the \"AlbumRewards\" are for " +
                                     std::to_string(reward.ScoreToUnlock) + " finds");
        if (reward.ScoreToUnlock > std::ssize(finds))
            throw std::runtime_error("one of the \"AlbumRewards\" is for " +
                                     std::to_string(reward.ScoreToUnlock) + " finds, and there are " +
                                     std::to_string(finds.size()));
    }
    const auto overlap = [](auto& better, auto& worse) { return better.LastRank() >= worse.MinRank; };
    if (std::ranges::adjacent_find(LeaderboardRewards, overlap) != LeaderboardRewards.end())
        throw std::runtime_error("\"LeaderboardRewards\" go from the first rank to the last, each rank once");
    for (auto& offer : Offers) {
        CheckText("Products", offer->ProductId);
        offer->CheckPaysOut();
    }
    for (const char* notice : {"attempts", "event_end"})
        for (const char* part : {"title", "text"})
            CheckText("Notifications", std::string("alpacarun_") + notice + "_notification_" + part);
    for (auto& [firstDay, where] : Templates) CheckWindow(firstDay, where);
    for (auto& find : finds) {
        const auto lies = [&](auto& window) {
            auto* where = Templates.Find(window.EventStartDate);
            const EventAlpacaRunTemplate race = where ? *where : EventAlpacaRunTemplate();
            return find->LiesIn(race.RunTracks, race.RunEvents);
        };
        if (std::ranges::none_of(Settings->EventCalendarDurationEntries, lies))
            throw std::runtime_error("no race leads to where \"" + find->Identifier() +
                                     "\" lies, so nobody would ever complete the album");
    }
}

void EventAlpacaRun::CheckWindow(const std::string& firstDay, const EventAlpacaRunTemplate& where) const {
    for (auto track : where.RunTracks) CheckText("AlpacaRun", "track_" + NameOf(track));
    for (auto occasion : where.RunEvents) CheckText("AlpacaRun", "event_" + NameOf(occasion));
    for (const char* occasion : {"soon_", "start_", "end_"})
        CheckText("AlpacaRun", occasion + NamesOf(where.RunTracks));
    const bool isKnown = std::ranges::any_of(Settings->EventCalendarDurationEntries,
                                             [&](auto& window) { return window.EventStartDate == firstDay; });
    if (!isKnown) throw std::runtime_error("no window of the calendar begins on \"" + firstDay + "\"");
}

}  // namespace game
