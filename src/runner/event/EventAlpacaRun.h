#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/items/Price.h"
#include "core/process/Process.h"
#include "core/save/SaveType.h"
#include "events/core/Event.h"
#include "events/core/IAnnounceAble.h"
#include "events/core/IEventPopups.h"
#include "park/data/BiomeType.h"
#include "runner/event/AlbumReward.h"
#include "runner/event/EventAlpacaRunTemplate.h"
#include "runner/event/EventDataAlpacaRun.h"
#include "runner/event/RunChoice.h"
#include "runner/event/RunHaul.h"
#include "runner/event/SelectableAnimal.h"
#include "shop/store/ProductTemplate.h"
#include "ui/ScreenClaim.h"

namespace game {

struct RunTheme;

/// The race of the month: an animal gallops off, and whoever steers it brings home what lies on the way.
/// Finds fill an album that goes on from race to race; their worth trains the animals, and counts among all
/// players.
///
/// The road of a run: `StartRun` takes an attempt and leads to the track, where `RunOfEvent` has the chosen
/// animal run. When it stops, `FinishRun` notes what it has brought, and `ShowHaul` shows that.
/// `ReturnFromRun`, or leaving the game before that, credits it, once. From the start until the player is
/// back in the park, nothing else opens or travels.
///
/// Its parts are in files of their own: EventAlpacaRunAttempts.cpp, EventAlpacaRunTrips.cpp,
/// EventAlpacaRunAlbum.cpp and EventAlpacaRunRanking.cpp. content/runner/event.json is the event as authors
/// write it.
class EventAlpacaRun : public Event<EventDataAlpacaRun>,
                       public virtual IEventPopups,
                       public virtual IAnnounceAble {
 public:
    // The items that it counts in.
    static constexpr const char* ScoreItemId = "AlpacaRun_Score";
    static constexpr const char* UpgradeCurrencyItemId = "AlpacaRun_UpgradeCurrency";
    static constexpr const char* AttemptsItemId = "AlpacaRun_Attempts";
    /// The track's input mode, which is the current one as long as a run lasts.
    static constexpr const char* InputModeId = "AlpacaRun";
    static constexpr std::int32_t AttemptRegenerationInSeconds = 3 * 3600;

    // As authors write it
    std::int32_t StartAttempts = 0;
    std::int32_t MaxAttempts = 0;  // up to which they come back by themselves
    ItemId AttemptPriceInventoryItemIdentifier = "Diamond";
    std::vector<std::int32_t> AttemptPrices;  // of that item; the last one repeats
    std::vector<EventItem> FreeRewards;       // of each day
    std::vector<CollectibleItemCategory> ItemCategories;
    std::vector<AlbumReward> AlbumRewards;
    std::vector<game::LeaderboardRewards> LeaderboardRewards;
    std::vector<Shared<const ProductTemplate>> Offers;  // one after another, as they are bought
    /// By the first days of their windows, as the calendar has them. The others lead through the park.
    Map<std::string, EventAlpacaRunTemplate> Templates;
    Map<ItemRarity, Sprite> RarityIcons;

    using Event::IsRunning;

    // Where it leads, and what lies there
    /// Between two races, a day before the next one, that is the next one's.
    const EventAlpacaRunTemplate& CurrentEventTemplate() const;
    /// What runs lead through, and what is seen behind who tells of the race.
    Shared<const RunTheme> Landscape() const;
    const std::vector<Shared<const SelectableAnimal>>& SelectableAnimals() const { return _animals; }
    const std::vector<Shared<const CollectibleItem>>& CollectibleItems() const { return _items; }
    /// Those that may lie on the way now. A category without any has no entry.
    Map<ItemCategory, std::vector<Shared<const CollectibleItem>>> GetActiveCollectibleItems() const;

    // Attempts
    static std::int32_t HeldAttempts();
    /// The running timer, or none.
    Shared<Process> GetCurrentAttemptProcess() const { return _refill; }
    Price GetCurrentAttemptPrice() const;
    /// False, and nothing happens, when the player can't pay.
    bool TryPurchaseAttempt();

    // Before a run
    std::int32_t GetAbilityLevel(const SelectableAnimal& animal, AbilityType ability) const;
    /// Of the next level; none when it knows all.
    std::optional<Price> GetUpgradePrice(const SelectableAnimal& animal, AbilityType ability) const;
    /// Pays the next level; false when there is none, or too little.
    bool TryUpgradeAbility(const SelectableAnimal& animal, AbilityType ability);
    bool TryPurchaseBoosterItem(BoosterItem booster);

    // A run
    /// Nothing but an attempt may be missing: not once the event may end, nor during another journey.
    bool CanStartRun() const;
    /// False, and nothing is taken, when none can begin.
    bool StartRun(RunChoice choice);
    bool IsInRun() const { return static_cast<bool>(_screen); }
    const RunChoice& Choice() const { return _choice; }
    Shared<const SelectableAnimal> RunAnimalData() const { return FindAnimal(_choice.Animal); }
    const AbilityLevels& RunAnimalSaveData() const { return EventData().AnimalSave.At(_choice.Animal); }
    /// The animal has stopped. From now on this is what the run has brought, whatever comes.
    const RunHaul& FinishRun(std::vector<CollectedItem> collected);
    /// Shows that, the new finds first, and returns from the run when the player has seen it.
    void ShowHaul(std::int32_t distance, std::int32_t maxDistance);
    /// Credits the result and leads back to the park. Once; without a result the run brings nothing.
    void ReturnFromRun();

    // Album and rewards
    bool IsItemUnlocked(const CollectibleItem& item) const;
    std::int32_t CountUnlockedItems() const;
    bool IsItemRewardClaimed(const CollectibleItem& item) const;
    bool IsAnyItemRewardClaimable() const;
    bool IsAnyItemRewardClaimable(ItemCategory category) const;
    bool TryClaimItemReward(const CollectibleItem& item);
    /// Only when all of its items are found.
    bool TryClaimItemCategoryReward(ItemCategory category);
    /// Only when so many items are found.
    bool TryClaimAlbumProgressReward(std::int32_t scoreToUnlock);
    bool IsFreeRewardClaimable() const;
    bool TryClaimFreeReward();

    // Ranking
    /// Of this race, also those that the server doesn't know of yet.
    static std::int32_t HeldPoints();
    std::vector<EventItem> GetLeaderboardRankRewards(std::int32_t rank) const;
    bool IsPrizePaid(const std::string& leaderboard) const;
    /// Once for each leaderboard: the clock may have ended a race before.
    void ClaimLeaderboardRewards(const std::string& leaderboard, const std::vector<EventItem>& rewards);
    /// The race ends, but nobody knows yet what it gives: the game asks for that until the server answers,
    /// and then tells the player.
    void EndOwing();

    const Shared<const ProductTemplate>& GetOffer() const { return Offers.at(EventData().CurrentOffer); }

    /// A day before the next window, and only to players whom it is open to by now.
    std::optional<AnnounceAbleData> AnnouncementData() const override;
    bool ShowsParkButton() const override;
    /// What its host says of it: "start_Savanna".
    std::string LandscapeText(const std::string& occasion) const;
    /// The window of another race than the last one has opened.
    bool IsNextRaceOpen() const;
    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override;
    bool EndsWithPopup() const override { return true; }
    Ref<BasePopup> OpenEndPopup() override;

    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"StartAttempts", "MaxAttempts",  "AttemptPrices",
                                                  "FreeRewards",   "AlbumRewards", "Offers"};

 private:
    void Created() override;
    Shared<BaseEventData> NewEventData() const override;
    void EventStarted() override;
    void Listen() override;

    std::optional<EventPeriod> NextWindow() const;
    void CheckWindow(const std::string& firstDay, const EventAlpacaRunTemplate& where) const;
    void FitRecordToContent();
    Shared<const SelectableAnimal> FindAnimal(const std::string& identifier) const;
    void Remind() const;

    static constexpr TimeSpan RefillTime = TimeSpan::FromSeconds(AttemptRegenerationInSeconds);
    void CatchUpAttempts();
    /// As long as attempts are missing, one is on its way.
    void Refill(TimeSpan next);
    void StartAttemptProcess(TimeSpan duration);
    void AttemptProcessEnded();
    TimeSpan NextAttempt() const;

    void BeforeSave(SaveType type);
    void TakeForRun();
    void EnterTrack();
    void BiomeLoaded(BiomeType biome);
    Routine OpenPopupLater();
    void OpenFinishedPopup(std::int32_t distance, std::int32_t maxDistance);
    void CreditHaul();

    static std::string LeaderboardOf(DateTime start);
    void CatchUpRanking();
    void TellOwedPrize(const std::string& race);
    bool Claim(bool& isPaid, const std::vector<EventItem>& rewards);
    static void AddRewardsToInventory(const std::vector<EventItem>& rewards);
    void Purchased(const ProductTemplate& product);
    void KeepForNextRace(const ProductTemplate& product);

    BOOST_DESCRIBE_CLASS(EventAlpacaRun, (BaseEvent),
                         (StartAttempts, MaxAttempts, AttemptPriceInventoryItemIdentifier, AttemptPrices,
                          FreeRewards, ItemCategories, AlbumRewards, LeaderboardRewards, Offers, Templates,
                          RarityIcons),
                         (), ())

    std::vector<Shared<const SelectableAnimal>> _animals;
    std::vector<Shared<const CollectibleItem>> _items;

    Shared<Process> _refill;
    DateTime _creditedLogout;  // the time away that began then has brought its attempts

    ScreenClaim _screen;  // during a run, and on the ways there and back
    RunChoice _choice;
    BiomeType _home = BiomeType::Starter;  // where the run began
    std::optional<RunHaul> _haul;          // of a run that has ended
    bool _isCredited = false;

    Map<std::string, Ref<BasePopup>> _owedPrizePopups;  // by the leaderboards of the races
};

/// The only event of its kind, whether it runs or not.
EventAlpacaRun& TheRace();

}  // namespace game
