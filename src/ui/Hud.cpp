#include "ui/Hud.h"

#include "engine/base/Contains.h"

namespace game {

void Hud::ShowIn(GameState place) {
    if (!_seenIn.empty()) SetActive(Contains(_seenIn, place));
}

}  // namespace game
