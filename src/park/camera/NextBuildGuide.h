#pragma once

#include "core/services/Service.h"

namespace game {

/// Whoever comes to the park, or has just built something, sees where to go on: the camera glides to the next
/// stage when no finger would reach its marker. It waits for popups, scenes and the like, and
/// gives up as soon as the player looks around by themselves.
class NextBuildGuide : public Service {
 public:
    /// Something else has just shown the player where to go on.
    void Rest() { _waits = false; }

    void AllRegistered() override;
    void EveryFrame() override;

 private:
    void Begin();
    bool LooksAround() const;
    bool IsPlayerFree() const;

    BOOST_DESCRIBE_CLASS(NextBuildGuide, (Service), (), (), ())

    bool _waits = false;
    double _busyUntil = 0;
};

}  // namespace game
