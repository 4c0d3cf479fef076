#pragma once

#include <string>

#include "core/Engine.h"
#include "core/GameState.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace game {

/// The root of the game, as everybody may ask it: it says where the player is, and leads from one place to
/// another. What it does for that knows the whole game, and stands in `GameRoot`.
///
///     GameManager::Instance->StartGameState(GameState::MergeGrid);
class GameManager : public Component {
 public:
    static Ref<GameManager> Instance;

    Signal<game::GameState> OnChangeGameState;

    virtual game::GameState GameState() const = 0;
    /// Enters the place, also when the player is there already.
    virtual void StartGameState(game::GameState state) = 0;
    /// The same for who is elsewhere.
    void GoTo(game::GameState state) {
        if (GameState() != state) StartGameState(state);
    }
    /// The start is over, and the player has been let in.
    virtual bool AllInitialized() const = 0;
    /// Opens the shop at one of its offers, such as "DiamondBundles" where the player lacks diamonds.
    virtual void OpenShopPopup(const std::string& target) = 0;

    /// Blurs all that lies below the popups, and makes it sharp again, unless somebody's `ScreenClaim` blurs
    /// it, too. Popups do so by themselves; this is for what covers the screen without being one.
    virtual void StartBlur() = 0;
    virtual void EndBlur() = 0;

 private:
    BOOST_DESCRIBE_CLASS(GameManager, (Component), (), (), ())
};

}  // namespace game
