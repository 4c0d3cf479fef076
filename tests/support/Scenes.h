#pragma once

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/World.h"
#include "story/scenes/Cutscene.h"
#include "story/scenes/CutsceneService.h"

/// A scene plays until `EndScene`, for three seconds at most; it waits for dialogues. It is over in the next
/// frame.
inline void PlayScene() {
    game::GetService<game::CutsceneService>().StartCutscene(
        engine::App::Content().Get<game::CutsceneData>("TrialScene"));
}
inline void EndScene() {
    for (auto* scene : engine::App::World().Root().AllInChildren<game::Cutscene>())
        scene->Need<engine::Timeline>().Stop();
}
