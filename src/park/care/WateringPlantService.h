#pragma once

#include <string>

#include "core/services/InitializableService.h"
#include "engine/base/Map.h"
#include "park/care/PlantSaveData.h"

namespace game {

/// Plants that wither when nobody waters them, as soon as the park has opened to visitors for the first time.
/// It keeps the records of all places; `PlantComponent` does the rest.
class WateringPlantService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// One has been watered there: that brings visitors sooner.
    Signal<Vector3> OnPlantWatered;

    bool DoPlantsWither() const;
    /// The plant's record; that of a new plant is `fresh`. Valid until another one is registered.
    PlantSaveData& RegisterPlant(const std::string& identifier, const PlantSaveData& fresh);

    void AllRegistered() override;

 private:
    struct WaterPlantSave {
        Map<std::string, PlantSaveData> SaveDatas;  // by their names
        BOOST_DESCRIBE_CLASS(WaterPlantSave, (), (SaveDatas), (), ())
    };

    Routine Load() override;
    void StartPlants();

    BOOST_DESCRIBE_CLASS(WateringPlantService, (InitializableService), (), (), ())

    WaterPlantSave _save;
};

}  // namespace game
