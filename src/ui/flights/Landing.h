#pragma once

#include <algorithm>

#include "engine/app/App.h"
#include "engine/base/Clock.h"

namespace game {

/// When what `RewardFlights::OnAwaited` tells of lands: a counter waits for that before it shows what the
/// player has. Of several that are on their way, the first one counts.
class Landing {
 public:
    /// False when something lands sooner.
    bool Await(double seconds) {
        if (SecondsLeft() > 0 && SecondsLeft() < seconds) return false;
        _at = Now() + seconds;
        return true;
    }
    void Forget() { _at = 0; }
    double SecondsLeft() const { return std::max(_at - Now(), 0.0); }

 private:
    static double Now() { return engine::App::Clock().GameSeconds(); }

    double _at = 0;  // in game time
};

}  // namespace game
