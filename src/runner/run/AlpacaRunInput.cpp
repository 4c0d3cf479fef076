#include "runner/run/AlpacaRunInput.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(AlpacaRunInput);

void AlpacaRunInput::Setup() {
    GetService<InputService>().RegisterInputMode(Need<InputMode>());
    _isRegistered = true;
}

void AlpacaRunInput::Destroyed() {
    if (_isRegistered) GetService<InputService>().DeRegisterInputMode(Need<InputMode>().Identifier());
}

}  // namespace game
