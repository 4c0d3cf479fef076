#include "merge/board/MergeGridService.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeGridService);

bool MergeGridService::IsEndlessEnergyActive() const { return App::Clock().UtcNow() < _endlessEnergy; }

}  // namespace game
