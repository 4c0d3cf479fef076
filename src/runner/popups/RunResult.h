#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "runner/event/RunHaul.h"

namespace game {

/// What the player sees when a run is over: first what nobody had found before, one by one, and then all of
/// it. Part of the run's place.
class RunResult : public Component {
 public:
    /// The player has seen it all, and wants to go on.
    Signal<> OnSeen;

    void Show(RunHaul haul);

 private:
    void OpenFinishedPopup();

    BOOST_DESCRIBE_CLASS(RunResult, (Component), (), (), ())

    RunHaul _haul;
};

}  // namespace game
