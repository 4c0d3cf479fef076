#pragma once

#include "ui/popup/PopupManner.h"

namespace game {

/// How popups come and go whose prefab builds on "ShopFront": a stall on the whole screen, with counters of
/// its own that lead nowhere.
inline PopupManner ShopFrontManner() {
    return {.OpenClip = "Shop_Popup_Open",
            .CloseClip = "Shop_Popup_Close",
            .ClosedBeforeClip = true,
            .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
}

}  // namespace game
