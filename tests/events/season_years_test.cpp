#include <random>
#include <set>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/World.h"
#include "events/core/EventService.h"
#include "events/looks/EventBaseSkinEvent.h"
#include "events/looks/SeasonProgress.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "story/scenes/CutsceneService.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// Somebody who comes for the seasons of three years. They collect now and then, buy what they can have, and
/// leave in the middle of anything.
struct SeasonYears : StartedGame {
    using Season = Shared<const EventSkinTemplate>;

    SeasonYears() : StartedGame("SeasonYears") {
        GetService<StatisticService>().SetStatistic("JeepStation", 1);
        Watch();
    }

    static EventBaseSkinEvent& Event() {
        return *GetService<EventService>().GetEventOfType<EventBaseSkinEvent>();
    }
    static bool IsRunning() { return GetService<EventService>().IsActive(Event()); }
    void Watch() {
        GetService<StatisticService>().OnStatisticUpdated.Add(
            &engine::App::World().Root(), [this](const std::string& name, std::int32_t) {
                if (name.starts_with("eventSkin_"))
                    EXPECT_TRUE(Paid.insert(name).second) << name << " is sold twice";
            });
    }

    double Between(double low, double high) { return std::uniform_real_distribution(low, high)(_chance); }
    void Play(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1) game.Frame(0.1);
    }
    void Collect() {
        const auto amount = static_cast<std::int32_t>(Between(10, 40));
        CreditItem(Event().CurrentTemplate()->PartItem.ItemIdentifier, amount);
        Collected[Event().CurrentTemplate()->Name()] += amount;
    }
    void Buy() {
        if (!GetService<PopupService>().IsAnyPopupOpen()) Event().OpenEventPopup();
        Play(1);
        if (game.TryFind("SkinEventElement/button"))
            game.Tap(game.PlaceOf("SkinEventElement/button"));  // also while it can't be touched
    }
    void Interrupt() {
        Play(Between(0, 7));
        switch (_chance() % 4) {
            case 0:
                Restart(TimeSpan::FromMinutes(Between(0, 30)));
                return Watch();
            case 1:
                return GetService<BiomeService>().StartBiomeChange(BiomeType::Savannah);
            case 2:
                return GetService<PopupService>().CloseAllPopup();
        }
    }
    /// Until nothing more happens, at home.
    void Settle() {
        for (int i = 0, quiet = 0; i < 600 && quiet < 15; ++i) {
            Play(0.1);
            GetService<PopupService>().CloseAllPopup();
            auto& biomes = GetService<BiomeService>();
            const bool isAway = biomes.BiomeType() != BiomeType::Starter;
            const bool isBusy = biomes.IsLoading() || GetService<CutsceneService>().CutscenePlaying() ||
                                GetService<PopupService>().IsAnyPopupOpen();
            if (isAway && !isBusy) biomes.StartBiomeChange(BiomeType::Starter);
            quiet = isAway || isBusy ? 0 : quiet + 1;
        }
    }

    static bool Owns(const Season& season, const BeautifyObjectData& landmark) {
        const auto skin = &season->SkinOf(landmark) - landmark.BeautifyObjectSkinData.data();
        return std::ranges::count(GetService<BeautifyService>().RecordOf(landmark.Name())->UnlockedSkins,
                                  skin) == 1;
    }
    void ExpectWhatWasPaidFor(const Season& season) {
        SCOPED_TRACE(season->Name() + " at " + game.Now.ToText());
        std::int32_t left = Collected[season->Name()];
        std::size_t paid = 0;
        for (auto& element : season->ElementConfig) {
            const std::string name = season->ElementIdentifier(element);
            const bool isPaid = Paid.contains("eventSkin_" + name + "_" + name);
            EXPECT_EQ(Owns(season, *element.BeautifyObject), isPaid) << element.BeautifyObject->Name();
            if (isPaid) left -= element.Price, ++paid;
        }
        EXPECT_EQ(
            GetService<InventoryService>().GetInventoryItemStackableAmount(season->PartItem.ItemIdentifier),
            left);
        EXPECT_EQ(Owns(season, *season->FinalReward), paid == season->ElementConfig.size());
        EXPECT_FALSE(SeasonProgress(season).NextToUnveil()) << "the player has not seen it";
    }

    std::set<std::string> Paid;                     // the looks
    std::map<std::string, std::int32_t> Collected;  // in each season

 private:
    std::mt19937 _chance{26};
};

TEST_F(SeasonYears, WhatWasPaidForIsThereForEver) {
    for (DateTime day{2026, 1, 1}; day < DateTime(2029, 1, 1);
         day = day + TimeSpan::FromDays(IsRunning() ? Between(1, 5) : Between(8, 16))) {
        game.Now = day;
        Play(1);
        GetService<StatisticService>().IncreaseStatistic("merge", 1);
        Settle();
        for (int i = 0; i < 2 && IsRunning(); ++i) {
            Collect();
            Buy();
            Interrupt();
        }
        Settle();
        for (auto& season : Event().Seasons) ExpectWhatWasPaidFor(season);
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_EQ(Paid.size(), 20);
}

}  // namespace
