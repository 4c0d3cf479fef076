#pragma once

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "runner/event/EventAlpacaRun.h"
#include "RunningGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

/// The race runs, no popup is open, and the player has found everything.
struct FullRace : RunningGame {
    FullRace() : RunningGame("Events") {
        using namespace game;
        Settle();
        GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
        GetService<EventSwitches>().Offer("AlpacaRun");
        for (int i = 0; i < 2; ++i) {  // the call to the race, and its window
            Settle();
            GetService<PopupService>().CloseAllPopup();
        }
        Settle();
        for (auto& item : TheRace().CollectibleItems())
            TheRace().EventData().UnlockedItems[item->Category][item->Identifier()] = false;
    }
};
