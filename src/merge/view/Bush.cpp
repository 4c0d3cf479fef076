#include "merge/view/Bush.h"

#include <algorithm>
#include <random>

#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "merge/board/MergeGridService.h"

namespace game {

REGISTER(Bush);

void Bush::Started() {
    const Vector2Int cell = MergeGridService::CellAt(Position());
    std::shuffle(_sprites.begin(), _sprites.end(), std::mt19937(100 * cell.x + cell.y));
    Need<SpriteRenderer>().SetSprite(_sprites.at(0));
}

}  // namespace game
