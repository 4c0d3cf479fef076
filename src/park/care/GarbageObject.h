#pragma once

#include "core/Engine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace game {

/// A piece of garbage that somebody has dropped, with a marker above it. `GarbageService` decides when there
/// is one, and `GarbageSpots` where.
class GarbageObject : public Component {
 public:
    /// The player has swept it up. It is gone in a moment.
    Signal<GarbageObject&> OnGarbageCleaned;

    void Created() override;
    void Clean();

 private:
    Routine JumpAway();

    Ref<SceneObject> _picture;
    BOOST_DESCRIBE_CLASS(GarbageObject, (Component), (), (), (_picture))
};

}  // namespace game
