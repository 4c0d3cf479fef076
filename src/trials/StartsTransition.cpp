#include "trials/StartsTransition.h"

#include "app/screens/TransitionHUD.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "story/CutsceneService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(StartsTransition);

void StartsTransition::Created() {
    Need<Button>().OnClicked.Add(this, &StartsTransition::Start);
    if (_biome.BiomeType == BiomeType::None) return;
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, [this] { StartRoutine(LoadBiome()); });
}

void StartsTransition::Start() {
    if (_locks) {
        GetService<UIService>().Hud<TransitionHUD>().ShowLoadingScreenLocked();
    } else if (_biome.BiomeType != BiomeType::None) {
        GetService<BiomeService>().OnBiomeStart.Raise(_biome, _biome.BiomeType);
    } else {
        StartRoutine(PlayCutscene());
    }
}

/// First its scene, then the objects that stand in it.
Routine StartsTransition::LoadBiome() {
    for (int step = 1; step <= 20; ++step) {
        co_await Seconds(0.05);
        GetService<BiomeService>().OnBiomeLoading.Raise(static_cast<float>(step) / 20);
    }
    for (int step = 1; step <= 20; ++step) {
        co_await Seconds(0.05);
        GetService<BeautifyService>().OnBiomeObjectsLoading.Raise(static_cast<float>(step) / 20);
    }
    GetService<BeautifyService>().OnBiomeObjectsLoaded.Raise();
}

Routine StartsTransition::PlayCutscene() {
    auto& cutscenes = GetService<CutsceneService>();
    cutscenes.SetCutscenePlaying(true);
    cutscenes.OnWaitForCutscene.Raise(_cutscene);
    co_await Seconds(5);
    cutscenes.SetCutscenePlaying(false);
}

}  // namespace game
