#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows its sign while all that a stage of the park needs has been delivered, and the stage waits to be
/// built there.
class ParkQuestMark : public Component {
 public:
    void Created() override;

 private:
    void Refresh();

    Ref<SceneObject> _exclamation;
    BOOST_DESCRIBE_CLASS(ParkQuestMark, (Component), (), (), (_exclamation))
};

}  // namespace game
