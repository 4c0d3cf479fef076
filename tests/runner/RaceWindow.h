#pragma once

#include "core/services/GetService.h"
#include "runner/window/PopupAlpacaRun.h"
#include "support/Game.h"
#include "ui/popup/PopupService.h"

/// The window of the race opens when that begins, and after each run. Closes it, and whatever else is in the
/// way; returns when nothing more comes.
inline void CloseRaceWindow(Game& game) {
    auto& popups = game::GetService<game::PopupService>();
    bool hasCome = false;
    game.Until(
        [&] {
            hasCome |= popups.CheckPopupOpen<game::PopupAlpacaRun>();
            popups.CloseAllPopup();
            return hasCome && !popups.IsAnyPopupOpen();
        },
        3);
}
