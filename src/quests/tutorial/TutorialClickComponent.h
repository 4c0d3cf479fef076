#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// Tells of taps on a thing of the world, which has no button to do so. A step that points at the thing puts
/// it there.
class TutorialClickComponent : public Component, public virtual IClickable {
 public:
    Signal<> OnClicked;

    void Click() override { OnClicked.Raise(); }

 private:
    BOOST_DESCRIBE_CLASS(TutorialClickComponent, (Component), (), (), ())
};

}  // namespace game
