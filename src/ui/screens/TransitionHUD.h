#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Covers the game while it can't be seen: while it starts, while another part of the world is loaded, and
/// before a scene of the story.
class TransitionHUD : public Component {
 public:
    /// The loading screen comes and stays until the game is closed: there is no going on without the server.
    void ShowLoadingScreenLocked();

    void Started() override;

 private:
    void AllInitialized();

    Ref<SceneObject> _loadingScreen;
    BOOST_DESCRIBE_CLASS(TransitionHUD, (Component), (), (), (_loadingScreen))
};

}  // namespace game
