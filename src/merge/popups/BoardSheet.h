#pragma once

#include "ui/popup/PopupManner.h"

namespace game {

/// The manner of popups that leave the board in sight, since what is chosen in them flies there. Their
/// prefabs build on "SheetFrame".
inline PopupManner BoardSheet() {
    return {.OpenClip = "Sheet_Open",
            .CloseClip = "Sheet_Close",
            .ClosedBeforeClip = true,
            .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Display, CanvasName::Effect}},
            .Melts = true};
}

}  // namespace game
