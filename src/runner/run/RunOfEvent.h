#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class EventAlpacaRun;

/// Joins the place of a run with the event: what the player has chosen there begins as soon as the place is
/// there, and what the run has brought goes to the event, which leads home once the player has seen it.
/// Without an event's run it does nothing, as in test scenes.
class RunOfEvent : public Component {
 public:
    void Started() override;

 private:
    BOOST_DESCRIBE_CLASS(RunOfEvent, (Component), (), (), ())

    Ref<EventAlpacaRun> _event;
};

}  // namespace game
