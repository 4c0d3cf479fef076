#include "merge/hud/MergeGridHUD.h"

#include "core/GameManager.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridInfoWidget.h"

namespace game {

REGISTER(MergeGridHUD);

void MergeGridHUD::Created() {
    _buttonBeautify->OnClicked.Add(this, [] { GameManager::Instance->StartGameState(GameState::Beautify); });
}

}  // namespace game
