#pragma once

#include "core/process/Process.h"
#include "core/services/Service.h"

namespace game {

/// Gives the player energy as time passes: one every two minutes as long as there are less than 100, also for
/// the time that the game was closed or paused.
class EnergyRegeneration : public Service {
 public:
    static constexpr std::int32_t EnergyRegenerationInSeconds = 120, MaxEnergy = 100;

    /// Once a second, with the time until the next energy.
    Signal<TimeSpan> OnEnergyRegenerationUpdated;

    /// The root calls it once, when the player's things are there. A new player has not been away.
    void Begin(bool firstGamestart);
    /// Brings the next energy after so many seconds, unless a timer runs already.
    void StartEnergyProcess(std::int32_t duration);
    /// The running timer, or none.
    Shared<Process> CurrentEnergyRefillProcess() const { return _currentEnergyRefillProcess; }
    TimeSpan NextEnergyRegeneration() const { return _nextEnergyRegeneration; }

 private:
    BOOST_DESCRIBE_CLASS(EnergyRegeneration, (Service), (), (), ())

    Shared<Process> _currentEnergyRefillProcess;
    TimeSpan _nextEnergyRegeneration;
};

}  // namespace game
