#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A button of a test scene that lets the game believe that a story is told for some seconds.
class TellsStory : public Component {
 public:
    void Created() override;

 private:
    Routine Tell();

    float _seconds = 3;
    BOOST_DESCRIBE_CLASS(TellsStory, (Component), (), (), (_seconds))

    RoutineHandle _telling;
};

}  // namespace game
