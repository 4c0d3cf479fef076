#pragma once

#include <memory>
#include <optional>

#include "engine/motion/Tween.h"
#include "park/data/BiomeType.h"
#include "ui/Hud.h"
#include "ui/ScreenClaim.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class LoadingScreen;

/// Covers the game while it can't be seen: with the loading screen while it starts and while another part of
/// the park's world is loaded, and with a moment of black before a scene of the story. It hears of these by
/// itself; `UIService` finds it for those who have to lock the screen. `./play Transitions` shows each way.
class TransitionHUD : public Hud {
 public:
    /// The loading screen comes and stays until the game is closed: there is no going on without the server.
    void ShowLoadingScreenLocked();

    void Created() override;

 private:
    void AllInitialized();
    Routine FadeOutLoadingScreen();
    Routine StartBiomeLoading(BiomeType biome);

    /// The scene of the story begins two seconds later, under the black.
    void WaitForScene(std::optional<std::int32_t> newDay);
    Routine StartTransition(std::optional<std::int32_t> newDay);
    Tween WriteNewDay(std::optional<std::int32_t> day);

    /// Ends what ran in that place before.
    void Run(RoutineHandle& place, Routine routine);

    Ref<LoadingScreen> _loadingScreen;
    Ref<Image> _transitionImage;
    Ref<Text> _transitionText;
    BOOST_DESCRIBE_CLASS(TransitionHUD, (Hud), (), (), (_loadingScreen, _transitionImage, _transitionText))

    // Each ends only its own kind: a scene of the story may begin while the loading screen is still leaving.
    RoutineHandle _loading, _transition;
    ScreenClaim _locked;
    // Owns what listens to the services, and is gone once the screen is locked.
    std::unique_ptr<Owner> _listener = std::make_unique<Owner>();
};

}  // namespace game
