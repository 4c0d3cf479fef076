#include "trials/PlaysScenes.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "story/scenes/CutsceneService.h"

namespace game {

REGISTER(PlaysScenes);

void PlaysScenes::Created() {
    for (auto& cutscene : App::Content().All<CutsceneData>()) {
        const auto again = MakeShared<CutsceneData>(*cutscene);
        again->Replayable = true;
        Button& button = Instantiate(_button, Object());
        button.Object().SetName("play" + cutscene->Name());
        button.Object().GetInChildren<Text>()->SetText(cutscene->Name());
        button.OnClicked.Add(this, [again] { GetService<CutsceneService>().StartCutscene(again); });
    }
}

}  // namespace game
