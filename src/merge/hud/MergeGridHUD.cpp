#include "merge/hud/MergeGridHUD.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridInfoWidget.h"
#include "merge/popups/PopupMergeInventory.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(MergeGridHUD);

void MergeGridHUD::Created() {
    _buttonBeautify->OnClicked.Add(this, [] { GameManager::Instance->StartGameState(GameState::Beautify); });
    _mergeInventoryButton->OnClicked.Add(this,
                                         [] { GetService<PopupService>().OpenPopup<PopupMergeInventory>(); });
}

}  // namespace game
