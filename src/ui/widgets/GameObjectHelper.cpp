#include "ui/widgets/GameObjectHelper.h"

#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(GameObjectHelper);

void GameObjectHelper::Created() {
    int staying = App::Random().Between(_minAmount, _maxAmount + 1);
    Shuffle(_gameObjects);
    for (auto& object : _gameObjects) {
        staying-- > 0 ? object->SetActive(true) : object->Destroy();
    }
}

}  // namespace game
