#include "core/GameManager.h"

namespace game {

Ref<GameManager> GameManager::Instance;

}  // namespace game
