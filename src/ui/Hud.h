#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/GameState.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace game {

/// What lies on the screen in some places of the game, or in all. Its prefab says in which:
/// `"MergeGridHUD": { "seenIn": ["MergeGrid"] }`. `GetService<UIService>().Hud<MergeGridHUD>()` finds it.
class Hud : public Component {
 public:
    void ShowIn(GameState place);

 protected:
    /// Its button turns round, and leads there. Until then no other answers, so it needs a `Group`.
    void Leave(const Component& button, GameState place);

 private:
    Routine Turn(Ref<Animation> button, GameState place);

    std::vector<GameState> _seenIn;  // none: nobody switches it
    BOOST_DESCRIBE_CLASS(Hud, (Component), (), (), (_seenIn))
};

}  // namespace game
