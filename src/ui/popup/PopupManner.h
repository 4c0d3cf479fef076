#pragma once

#include <string>

#include "ui/ScreenClaim.h"

namespace game {

/// How a popup comes and goes. A popup that differs from most others says in what:
///
///     PopupManner Manner() const override {
///         return {.OpenSeconds = 0.5, .Screen = {.Shows = Canvases{CanvasName::Popup}}};
///     }
struct PopupManner {
    std::string OpenClip = "Popup_Open", CloseClip = "Popup_Close";
    double OpenSeconds = 0.15;  // until its buttons answer
    double CloseSeconds = 0.2;
    bool ClosedBeforeClip = false;  // it counts as closed as soon as it begins to go
    ScreenNeeds Screen;             // while it is open
    bool Melts = false;             // what it hides of the screen goes softly
};

}  // namespace game
