#include "trials/StartsTransition.h"

#include "app/screens/TransitionHUD.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/map/BiomeService.h"
#include "story/scenes/CutsceneService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(StartsTransition);

void StartsTransition::Created() { Need<Button>().OnClicked.Add(this, &StartsTransition::Start); }

void StartsTransition::Start() {
    if (_locks) {
        GetService<UIService>().Hud<TransitionHUD>().ShowLoadingScreenLocked();
    } else if (_biome != BiomeType::None) {
        GetService<BiomeService>().StartBiomeChange(_biome);
    } else {
        GetService<CutsceneService>().StartCutscene(_cutscene);
    }
}

}  // namespace game
