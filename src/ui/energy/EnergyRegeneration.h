#pragma once

#include "core/process/Process.h"
#include "core/services/Service.h"

namespace game {

/// Gives the player energy as time passes: one every two minutes as long as there are less than 100, also for
/// the time that the game was closed or paused. It sees by itself when energy is spent.
class EnergyRegeneration : public Service {
 public:
    static constexpr std::int32_t EnergyRegenerationInSeconds = 120, MaxEnergy = 100;

    /// The root calls it once, when the player's things are there.
    void Begin();
    /// The running timer, or none. Whoever fills the energy up ends it in advance.
    Shared<Process> CurrentEnergyRefillProcess() const { return _currentEnergyRefillProcess; }
    /// How long the next energy takes; all of the two minutes while nothing is missing.
    TimeSpan NextEnergyRegeneration() const;
    /// Zero when nothing is missing.
    TimeSpan TimeUntilFull() const;

 private:
    void StartEnergyProcess(TimeSpan duration);
    void EnergyProcessEnded();
    void CreditTimeAway(double seconds, std::int32_t upTo);

    BOOST_DESCRIBE_CLASS(EnergyRegeneration, (Service), (), (), ())

    Shared<Process> _currentEnergyRefillProcess;
};

}  // namespace game
