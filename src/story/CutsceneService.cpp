#include "story/CutsceneService.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(CutsceneService);

void CutsceneService::SetCutscenePlaying(bool is) {
    if (is) {
        _screen = {this, {.Shows = Canvases{}, .LocksWorld = true, .HoldsPopups = true}};
    } else {
        GetService<PopupService>().TakeOver(std::move(_screen));
    }
}

}  // namespace game
