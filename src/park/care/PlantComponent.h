#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/care/PlantSaveData.h"

namespace game {

struct Process;
class SweepMarker;

/// A plant of the park that withers after some hours, and is fresh again once the player has watered it. Time
/// passes for it only while it is there or the game is off: some come and go with what is built.
/// `WateringPlantService` keeps its record, under the name of its object, which no other plant has.
class PlantComponent : public Component {
 public:
    /// Until the park has opened it stays fresh. Calling this again changes nothing.
    void StartGrowing();
    /// Nothing happens to one that is fresh.
    void Water();

    void Activated() override;
    void Deactivated() override;

 private:
    PlantSaveData& Data() const;
    PlantSaveData FreshData() const;
    Routine Wake();
    void StartWithering();
    void Wither();
    void ShowWithered();
    Routine TurnFresh();

    game::PlantType _plantType = game::PlantType::Flower;
    std::int32_t _witheringIntervall = 3600;  // seconds
    Ref<SceneObject> _fresh, _withered;       // its two looks
    Ref<SceneObject> _displayPosition;
    BOOST_DESCRIBE_CLASS(PlantComponent, (Component), (), (),
                         (_plantType, _witheringIntervall, _fresh, _withered, _displayPosition))

    bool _isGrowing = false;
    Shared<Process> _withering;
    Ref<SweepMarker> _marker;
};

}  // namespace game
