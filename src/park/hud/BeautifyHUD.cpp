#include "park/hud/BeautifyHUD.h"

#include "core/GameManager.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"

namespace game {

REGISTER(BeautifyHUD);

void BeautifyHUD::Created() {
    _buttonMerge->OnClicked.Add(this, [] { GameManager::Instance->StartGameState(GameState::MergeGrid); });
}

}  // namespace game
