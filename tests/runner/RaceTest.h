#pragma once

#include <string>

#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "engine/content/Content.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunEventEnd.h"
#include "runner/window/PopupAlpacaRun.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

/// A friend calls to the race, which begins when that popup is closed.
inline bool AnswerCall(Game& game) {
    return game.Until([] {
        if (game::TheRace().IsRunning()) return true;
        game::GetService<game::PopupService>().CloseAllPopup();  // something else may have come first
        return false;
    });
}
/// And ends when its goodbye is.
inline bool TakeLeave(Game& game) {
    return game.Until([] {
        auto& popups = game::GetService<game::PopupService>();
        if (popups.CheckPopupOpen<game::PopupAlpacaRunEventEnd>()) popups.CloseAllPopup();
        return !game::GetService<game::EventService>().IsActive(game::TheRace());
    });
}

/// The whole game with the race of the month, which begins when the test says so.
struct RaceTest : StartedGame {
    static constexpr const char* Attempts = game::EventAlpacaRun::AttemptsItemId;

    explicit RaceTest(std::string scene = "Race") : StartedGame(std::move(scene)) {}

    static game::EventAlpacaRun& Race() { return game::TheRace(); }
    static bool IsOn() { return game::GetService<game::EventService>().IsActive(Race()); }
    static void SetOwned(const std::string& item, std::int32_t amount) {
        game::TakeAll(item);
        game::CreditEventItem(item, amount);
    }
    static engine::Shared<const game::CollectibleItem> Item(const char* identifier) {
        return engine::App::Content().Get<game::CollectibleItem>(identifier);
    }
    template <class T>
    static bool IsOpen() {
        return game::GetService<game::PopupService>().CheckPopupOpen<T>();
    }

    void Begin(engine::DateTime moment) {
        game.Now = moment;
        game.Seconds(1.1);
        game::GetService<game::StatisticService>().SetStatistic("OpenTarrowin", 100);
        EXPECT_TRUE(AnswerCall(game));
    }
    /// It opens when the race begins, and after each run. Returns when nothing else is in the way, either.
    void CloseWindow() {
        auto& popups = game::GetService<game::PopupService>();
        bool hasCome = false;
        game.Until(
            [&] {
                hasCome |= IsOpen<game::PopupAlpacaRun>();
                popups.CloseAllPopup();
                return hasCome && !popups.IsAnyPopupOpen() && !game.TryFind("PopupAlpacaRun");
            },
            3);
    }
};
