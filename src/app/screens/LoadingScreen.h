#pragma once

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "ui/ScreenClaim.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

struct BiomeData;

/// The picture that covers the game while it starts and while another part of the park's world is loaded,
/// with the version, the id by which the support finds the player, and a bar, which also says how much is
/// still to be downloaded. It follows by itself how far the work is; `TransitionHUD` owns it and says when it
/// comes and goes.
class LoadingScreen : public Component {
 public:
    /// Lies over everything at once.
    void Cover();
    /// Tells how many seconds it takes: 0 when it lies over the game already.
    float FadeIn();
    /// Tells how many seconds it takes. The picture stays until then, and keeps touches from the game.
    float FadeOut();
    /// An empty bar, under the logo of the place that the player goes to.
    void ShowBiome(const BiomeData& biome);
    /// Nothing is being loaded any more: in place of the bar it says what the player can do.
    void ShowLocked();

    void Created() override;
    void Deactivated() override { _screen = {}; }

 private:
    void AllInitialized();
    void ShowProgress(float share);
    void ShowDownload(std::int64_t bytes, std::int64_t downloaded);
    void ShowVersion();

    Ref<SceneObject> _logo;  // the game's own, where a place has none
    Ref<Image> _biomeLogo;
    Ref<SceneObject> _progress, _lockedText;
    Ref<Text> _versionText, _userId, _downloadingText;
    Ref<Slider> _loadingSlider;
    BOOST_DESCRIBE_CLASS(LoadingScreen, (Component), (), (),
                         (_logo, _biomeLogo, _progress, _lockedText, _versionText, _userId, _downloadingText,
                          _loadingSlider))

    Map<std::int64_t, std::int64_t> _downloads;  // how much is here, by size, which tells them apart
    ScreenClaim _screen;
};

}  // namespace game
