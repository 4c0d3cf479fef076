#include "programs/CheckGifts.h"

#include <map>

#include "animals/feeding/AnimalData.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"

using namespace game;

Problems CheckGifts() {
    Problems problems;
    std::map<std::string, std::string> givenBy;
    for (auto& animal : App::Content().All<AnimalData>()) {
        for (auto& level : animal->LevelRewards) {
            if (!level.Cutscene || level.Cutscene->Replayable) continue;
            const std::string& scene = level.Cutscene->Name();
            const auto [first, isOnly] = givenBy.try_emplace(scene, animal->Name());
            if (!isOnly)
                problems.push_back(first->second + " and " + animal->Name() + " both give the scene \"" +
                                   scene + "\": the second time it brings nothing");
            if (level.Cutscene->TriggerType != CutsceneTriggerType::External)
                problems.push_back(animal->Name() + " gives the scene \"" + scene +
                                   "\", which begins by itself: who has seen it gets nothing");
        }
    }
    return problems;
}
