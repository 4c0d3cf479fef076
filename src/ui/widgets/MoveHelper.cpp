#include "ui/widgets/MoveHelper.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(MoveHelper);

void MoveHelper::Started() { GetService<InputService>().OnCameraUpdated.Add(this, &MoveHelper::Follow); }

void MoveHelper::Follow() {
    Object().SetPosition(GetService<InputService>().InputMode()->Camera().Position());
}

}  // namespace game
