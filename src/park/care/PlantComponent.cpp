#include "park/care/PlantComponent.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "park/care/SweepMarker.h"
#include "park/care/WateringPlantService.h"
#include "ui/display/DisplayService.h"
#include "ui/effects/EffectService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PlantComponent);

PlantSaveData& PlantComponent::Data() const {
    return GetService<WateringPlantService>().RegisterPlant(Name(), FreshData());
}

PlantSaveData PlantComponent::FreshData() const {
    return {_plantType, WateringState::Fresh, static_cast<float>(_witheringIntervall)};
}

void PlantComponent::Activated() { StartRoutine(Wake()); }

/// A place is made with all that it will have. What isn't built yet has gone again by the next frame.
Routine PlantComponent::Wake() {
    co_await NextFrame();
    co_await Until{[] { return ServiceCore::Instance->HasFinishedInitializing(); }};
    StartGrowing();
}

void PlantComponent::Deactivated() {
    _isGrowing = false;
    if (_withering) std::exchange(_withering, nullptr)->Data = {};
    if (_marker) _marker->SetTarget({});  // it goes, too, unless it has gone with all else
}

void PlantComponent::StartGrowing() {
    if (!GetService<WateringPlantService>().DoPlantsWither() || std::exchange(_isGrowing, true)) return;
    auto& data = Data();
    if (data.CurrentState == WateringState::Withered) return ShowWithered();
    data.RemainingWitheringCooldown =
        std::min(data.RemainingWitheringCooldown, FreshData().RemainingWitheringCooldown);
    StartWithering();
}

void PlantComponent::StartWithering() {
    _withering = GetService<ProcessService>().CreateProcess(
        {.OnProcessUpdated = {this,
                              [this](TimeSpan left) {
                                  Data().RemainingWitheringCooldown = static_cast<float>(left.TotalSeconds());
                              }},
         .OnProcessEnded = {this, &PlantComponent::Wither}},
        static_cast<std::int32_t>(Data().RemainingWitheringCooldown));
}

void PlantComponent::Wither() {
    Data() = {_plantType, WateringState::Withered, 0};
    ShowWithered();
}

void PlantComponent::ShowWithered() {
    _fresh->SetActive(false);
    _withered->SetActive(true);
    _marker = GetService<DisplayService>().InitDisplay<SweepMarker>(
        "WitheredPlantDisplay", {.DisplayTarget = _displayPosition, .GoesWithTarget = true},
        {{this, &PlantComponent::Water}});
}

void PlantComponent::Water() {
    if (Data().CurrentState != WateringState::Withered) return;
    Data() = FreshData();
    StartWithering();
    StartRoutine(TurnFresh());
    GetService<WateringPlantService>().OnPlantWatered.Raise(Position());
}

/// It ducks under the water, and rises fresh.
Routine PlantComponent::TurnFresh() {
    GetService<EffectService>().StartWorldEffect("WaterPlantEffect",
                                                 {.StartPosition = Position(), .Duration = 1.5});
    GetService<SoundService>().PlaySound("Effects", "Potion Drink (2)");
    co_await Tween(*this).Scale({1.14f, 0.7f, 1}, 0.16);
    _withered->SetActive(false);
    _fresh->SetActive(true);
    co_await Tween(*this).Scale({0.9f, 1.22f, 1}, 0.14).Scale({1.05f, 0.93f, 1}, 0.13).Scale(1, 0.12);
}

}  // namespace game
