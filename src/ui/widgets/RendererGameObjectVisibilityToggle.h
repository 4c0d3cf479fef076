#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Says when the player has moved the view to or away from something, so that it can rest while nobody sees
/// it. It begins as unseen, and looks again after each drag in its input mode; other moves of the camera
/// don't count.
class RendererGameObjectVisibilityToggle : public Component {
 public:
    Signal<> OnBecomeVisible;  // at least one of the points is on the screen
    Signal<> OnBecomeInvisible;

    void Started() override;

 private:
    void Begin();
    void CameraUpdated();
    void Check();
    bool IsWatched() const;

    std::string _visibilityInputMode;
    std::vector<Ref<SceneObject>> _transformsToCheckVisibility;
    BOOST_DESCRIBE_CLASS(RendererGameObjectVisibilityToggle, (Component), (), (),
                         (_visibilityInputMode, _transformsToCheckVisibility))

    bool _currentlyVisible = false, _cameraIsDragging = false;
};

}  // namespace game
