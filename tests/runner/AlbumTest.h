#pragma once

#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

/// Somebody who knows the race, and looks through its album with a finger.
struct AlbumTest : StartedGame {
    AlbumTest() : StartedGame("Race") {
        using game::StatisticService;
        game::GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
        game::GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
    }

    static game::EventAlpacaRun& Race() {
        return *game::GetService<game::EventService>().GetEventOfType<game::EventAlpacaRun>();
    }
    static std::int32_t Owned(const std::string& item) {
        return game::GetService<game::InventoryService>().GetInventoryItemStackableAmount(item);
    }

    void BeginRace(engine::DateTime moment) {
        game.Now = moment;
        game.Seconds(1.1);
        game::GetService<game::EventService>().StartEvent(Race().EventSettings().Identifier());
        CloseAll();
        EXPECT_TRUE(Race().IsRunning());
    }
    /// One popup may follow another.
    void CloseAll() {
        auto& popups = game::GetService<game::PopupService>();
        for (int quiet = 0; quiet < 3; ++quiet) {
            if (popups.IsAnyPopupOpen()) quiet = 0;
            popups.CloseAllPopup();
            Wait();
        }
    }

    void OpenAlbum() {
        Race().OpenEventPopup();
        Wait();
        Tap("albumTab");
    }
    void Tap(const Aim& aim) {
        game.Tap(aim);
        Wait();
    }
    /// Until popups have come or gone.
    void Wait() {
        for (int i = 0; i < 6; ++i) game.Frame(0.1);
    }
    /// Taps twice in a row, and closes what the player is shown to have got.
    void Claim(const Aim& button) {
        game.TapOn(button, 2);
        Wait();
        Wait();
        Tap("PopupEventReward/closeButton");
        EXPECT_FALSE(game.TryFind("PopupEventReward")) << "it pays once";
    }
    std::string TextOf(const char* what) const { return game.Get<engine::Text>(what).Content(); }
};
