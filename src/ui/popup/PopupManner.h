#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/CanvasName.h"

namespace game {

/// How a popup comes and goes. A popup that differs from most others says in what:
///
///     PopupManner Manner() const override {
///         return {.OpenSeconds = 0.5, .HidesAllBut = {{CanvasName::Popup}}};
///     }
struct PopupManner {
    std::string OpenClip = "Popup_Open", CloseClip = "Popup_Close";
    double OpenSeconds = 0.15;  // until its buttons answer
    double CloseSeconds = 0.2;
    bool ClosedBeforeClip = false;  // it counts as closed as soon as it begins to go
    /// When given, only these canvases are seen while it is open.
    std::optional<std::vector<CanvasName>> HidesAllBut;
};

}  // namespace game
