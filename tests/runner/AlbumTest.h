#pragma once

#include "engine/ui/Text.h"
#include "runner/RaceTest.h"

/// Somebody who knows the race, and looks through its album with a finger.
struct AlbumTest : RaceTest {
    AlbumTest() {
        using game::StatisticService;
        game::GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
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
