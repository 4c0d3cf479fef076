#include "core/services/InitializableService.h"

namespace game {

Routine InitializableService::Initialize() {
    co_await Load();
    co_await NextFrame();  // by now the others of its stage have begun, too
    _isInitialized = true;
    OnInitializeSuccess.Raise(*this);
}

Routine InitializableService::DeInitialize() {
    _isInitialized = false;
    co_await NextFrame();
}

}  // namespace game
