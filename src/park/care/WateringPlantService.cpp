#include "park/care/WateringPlantService.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "park/care/PlantComponent.h"
#include "park/map/BiomeService.h"

namespace game {

REGISTER(WateringPlantService);

namespace {

constexpr const char* Openings = "OpenTarrowin";

}  // namespace

void WateringPlantService::AllRegistered() {
    GetService<SaveService>().Keep(this, "WaterPlantService", &WateringPlantService::_save);
    GetService<StatisticService>().OnUpdated(Openings).Add(this, &WateringPlantService::StartPlants);
}

/// Wherever they stand, time has passed for them while the game was off.
Routine WateringPlantService::Load() {
    const auto away = static_cast<float>(GetService<ProcessService>().TimeAway().TotalSeconds());
    for (auto& [identifier, plant] : _save.SaveDatas)
        plant.RemainingWitheringCooldown = std::max(0.0f, plant.RemainingWitheringCooldown - away);
    return {};
}

bool WateringPlantService::DoPlantsWither() const {
    return GetService<StatisticService>().HasReached(Openings, 1);
}

void WateringPlantService::StartPlants() {
    for (auto* plant : GetService<BiomeService>().ParkWorld().AllInChildren<PlantComponent>())
        plant->StartGrowing();
}

PlantSaveData& WateringPlantService::RegisterPlant(const std::string& identifier,
                                                   const PlantSaveData& fresh) {
    if (auto* known = _save.SaveDatas.Find(identifier)) return *known;
    return _save.SaveDatas[identifier] = fresh;
}

}  // namespace game
