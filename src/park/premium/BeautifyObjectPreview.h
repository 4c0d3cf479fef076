#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {
class Timeline;
}

namespace game {

/// A premium object as it will be once it is bought, below the object itself. While the player looks at it,
/// it takes the place of the sleeping one, with a show around it.
class BeautifyObjectPreview : public Component {
 public:
    /// It wakes.
    void ShowPreview();
    /// It sleeps again, until it is bought. Nothing happens when it does already.
    void ResetPreview();

 private:
    void ShowAsleep(bool isAsleep) const;

    Ref<SceneObject> _model;
    Template<Timeline> _show;  // its track "model" is the object's
    BOOST_DESCRIBE_CLASS(BeautifyObjectPreview, (Component), (), (), (_model, _show))

    Ref<Timeline> _running;
};

}  // namespace game
