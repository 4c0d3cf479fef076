#include "events/StartAfterScene.h"

#include "core/services/GetService.h"
#include "engine/motion/Tween.h"
#include "events/core/EventService.h"
#include "story/scenes/CutsceneService.h"

namespace game {

void StartAfterScene(BaseEvent& event, const Shared<const CutsceneData>& scene) {
    auto start = [&event] { GetService<EventService>().StartEvent(event.EventSettings().Identifier()); };
    if (!scene || !GetService<CutsceneService>().StartCutscene(scene->Name())) return start();
    // Its popup waits for the scene, which has the screen by then.
    Tween(event).Wait(0.25).OnComplete({&event, start});
}

}  // namespace game
