#include "animals/AnimalService.h"

#include "core/services/GetService.h"
#include "core/unlock/UnlockService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AnimalService);

void AnimalService::AllRegistered() { GetService<UnlockService>().Register(*this); }

}  // namespace game
