#include "park/map/WorldMapBiomeViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"

namespace game {

REGISTER(WorldMapBiomeViewModel);

void WorldMapBiomeViewModel::Created() {
    auto& biomes = GetService<BiomeService>();
    const bool isUnlocked = biomes.IsUnlocked(*biomes.BiomeData().At(_biome));
    _travelButton->SetActive(isUnlocked);
    _lockedSign->SetActive(!isUnlocked);
    _clouds->SetActive(!isUnlocked);
    Mark(false);
}

}  // namespace game
