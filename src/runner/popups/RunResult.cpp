#include "runner/popups/RunResult.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "runner/popups/PopupAlpacaRunFinished.h"
#include "runner/popups/PopupAlpacaRunNewItems.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(RunResult);

void RunResult::Show(RunHaul haul) {
    _haul = std::move(haul);
    if (_haul.NewItems.empty()) return OpenFinishedPopup();
    auto& popup = GetService<PopupService>().OpenPopup<PopupAlpacaRunNewItems>({_haul.NewItems});
    popup.OnClose.Add(this, &RunResult::OpenFinishedPopup);
}

void RunResult::OpenFinishedPopup() {
    auto& runner = Need<AlpacaRunHelper>().Player();
    auto& popup = GetService<PopupService>().OpenPopup<PopupAlpacaRunFinished>(
        {_haul, runner.PlayerDistance(), runner.PlayerDistanceMax()});
    popup.OnClose.Add(this, [this] { OnSeen.Raise(); });
}

}  // namespace game
