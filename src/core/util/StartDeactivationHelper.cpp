#include "core/util/StartDeactivationHelper.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(StartDeactivationHelper);

void StartDeactivationHelper::Created() {
    SetActive(false);
    Object().DestroyChildren();
}

}  // namespace game
