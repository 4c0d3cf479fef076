#include "core/app/EnergyRegeneration.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(EnergyRegeneration);

void EnergyRegeneration::Begin(bool) {}
void EnergyRegeneration::StartEnergyProcess(std::int32_t) {}

}  // namespace game
