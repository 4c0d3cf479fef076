#include "ui/widgets/GameObjectHelper.h"

#include "core/util/BrisvaneExtensions.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(GameObjectHelper);

void GameObjectHelper::Created() {
    std::size_t staying = _minAmount + RandomIndex(_maxAmount - _minAmount + 1);
    Shuffle(_gameObjects);
    for (std::size_t i = 0; i < _gameObjects.size(); ++i) {
        i < staying ? _gameObjects[i]->SetActive(true) : _gameObjects[i]->Destroy();
    }
}

}  // namespace game
