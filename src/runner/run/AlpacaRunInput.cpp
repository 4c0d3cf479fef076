#include "runner/run/AlpacaRunInput.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(AlpacaRunInput);

void AlpacaRunInput::Setup() {
    auto& input = GetService<InputService>();
    auto& mode = Need<InputMode>();
    input.RegisterInputMode(mode);
    _isRegistered = true;
    input.ChangeInputMode(mode.Identifier());
}

void AlpacaRunInput::Destroyed() {
    if (_isRegistered) GetService<InputService>().DeRegisterInputMode(Need<InputMode>().Identifier());
}

}  // namespace game
