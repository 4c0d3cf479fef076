#include "ui/energy/EnergyRegeneration.h"

#include <cmath>

#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(EnergyRegeneration);

namespace {

constexpr TimeSpan Interval = TimeSpan::FromSeconds(EnergyRegeneration::EnergyRegenerationInSeconds);

std::int32_t Amount() { return GetService<InventoryService>().GetInventoryItemStackableAmount("Energy"); }

}  // namespace

void EnergyRegeneration::Begin() {
    TimeSpan away = GetService<ProcessService>().TimeAway();
    CreditTimeAway(away.TotalSeconds(), MaxEnergy);
    StartEnergyProcess(away < Interval ? Interval - away : Interval);

    GetService<InventoryService>().OnInventoryItemChanged.Add(this, [this] { StartEnergyProcess(Interval); });
    // A timer that ran when the pause began is over by now, and adds the last one.
    GetService<ProcessService>().OnTimePassed.Add(
        this, [this](double seconds) { CreditTimeAway(seconds, MaxEnergy - 1); });
}

void EnergyRegeneration::CreditTimeAway(double seconds, std::int32_t upTo) {
    double earned = std::floor(seconds / EnergyRegenerationInSeconds), missing = upTo - Amount();
    if (earned > 0 && missing > 0) CreditItem("Energy", static_cast<std::int32_t>(std::min(earned, missing)));
}

void EnergyRegeneration::StartEnergyProcess(TimeSpan duration) {
    if (_currentEnergyRefillProcess || Amount() >= MaxEnergy) return;
    _currentEnergyRefillProcess = GetService<ProcessService>().CreateProcess(
        {.OnProcessEnded = {this, &EnergyRegeneration::EnergyProcessEnded}},
        static_cast<std::int32_t>(duration.TotalSeconds()));
}

/// The next timer starts with the change of the energy.
void EnergyRegeneration::EnergyProcessEnded() {
    _currentEnergyRefillProcess = nullptr;
    if (Amount() < MaxEnergy) CreditItem("Energy", 1);
}

TimeSpan EnergyRegeneration::NextEnergyRegeneration() const {
    if (!_currentEnergyRefillProcess) return Interval;
    return std::max(TimeSpan(), _currentEnergyRefillProcess->EndTime - App::Clock().UtcNow());
}

TimeSpan EnergyRegeneration::TimeUntilFull() const {
    std::int32_t missing = MaxEnergy - Amount();
    if (missing <= 0) return {};
    return NextEnergyRegeneration() + TimeSpan::FromSeconds((missing - 1.0) * EnergyRegenerationInSeconds);
}

}  // namespace game
