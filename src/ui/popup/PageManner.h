#pragma once

#include "ui/popup/PopupManner.h"

namespace game {

/// How popups on the prefab "PopupPage" come and go: they take the whole screen. As one leaves, what lay there
/// before is already back.
inline PopupManner PageManner() {
    return {.OpenClip = "PopupPage_Open",
            .CloseClip = "PopupPage_Close",
            .ClosedBeforeClip = true,
            .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

}  // namespace game
