#include "merge/hud/MergeGridHUD.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridInfoWidget.h"
#include "merge/popups/PopupMergeInventory.h"
#include "ui/effects/EffectService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(MergeGridHUD);

void MergeGridHUD::Created() {
    _buttonBeautify->OnClicked.Add(this, [] { GameManager::Instance->StartGameState(GameState::Beautify); });
    _mergeInventoryButton->OnClicked.Add(this,
                                         [] { GetService<PopupService>().OpenPopup<PopupMergeInventory>(); });
}

void MergeGridHUD::ShowCarried(const SpriteRenderer* thing) {
    _carriedThing->SetActive(thing);
    if (!thing) return;
    _carriedThing->SetSprite(thing->Sprite());
    _carriedThing->SetNativeSize();
    SceneObject& picture = _carriedThing->Object();
    picture.SetLocalScale(thing->Object().Scale());
    picture.SetPosition(GetService<EffectService>().OnCanvas(*App::Stage().PlaceOnScreen(thing->Object())));
}

}  // namespace game
