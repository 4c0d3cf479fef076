#include "animals/feeding/AnimalLevelBadge.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(AnimalLevelBadge);

void AnimalLevelBadge::Show(std::int32_t level, bool isReached) {
    auto& sprites = isReached ? _sprites : _lockedSprites;
    _badge->SetSprite(sprites.at(std::clamp<std::size_t>(level, 1, sprites.size()) - 1));
    _number->SetText(Loca::Number(level));
    _number->SetActive(true);
    _endless->SetActive(false);
}

void AnimalLevelBadge::ShowEndless() {
    _badge->SetSprite(_lockedSprites.back());
    _number->SetActive(false);
    _endless->SetActive(true);
}

}  // namespace game
