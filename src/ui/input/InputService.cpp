#include "ui/input/InputService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(InputService);

void InputService::RegisterInputMode(game::InputMode&) {}
void InputService::DeRegisterInputMode(const std::string&) {}
void InputService::ChangeInputMode(const std::string&) {}
void InputService::ForceSelect(ISelectable&) {}
void InputService::ForceDeselect() {}

}  // namespace game
