#include "ui/sound/SoundService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SoundService);

void SoundService::PlaySound(const std::string&, const std::string&, const SoundSettings&) {}

}  // namespace game
