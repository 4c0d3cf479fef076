#include "ui/Hud.h"

#include "core/GameManager.h"
#include "engine/base/Contains.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Group.h"
#include "ui/ScreenClaim.h"

namespace game {

void Hud::ShowIn(GameState place) {
    if (!_seenIn.empty()) SetActive(Contains(_seenIn, place));
}

void Hud::Leave(const Component& button, GameState place) {
    StartRoutine(Turn(button.Need<Animation>(), place));
}

/// Once, with its back to the player in between: the other half is the clip of the button that leads back.
Routine Hud::Turn(Ref<Animation> button, GameState place) {
    Need<Group>().SetInteractable(false);
    Finally answerAgain = [this] { Need<Group>().SetInteractable(true); };
    const ScreenClaim screen(this, {.HoldsPopups = true});  // a scene would begin here, and play on there
    co_await Seconds(button->Play("ButtonStartFlip"));
    GameManager::Instance->StartGameState(place);
}

}  // namespace game
