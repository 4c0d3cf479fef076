#pragma once

#include <boost/describe/class.hpp>
#include <string>

#include "core/Engine.h"
#include "engine/base/Map.h"

namespace game {

/// How far the player is in one tutorial.
struct TutorialSaveData {
    std::string TemplateId;
    bool Finished = false;
    std::int32_t CurrentTutorialStepId = -1;  // of the first step that is left to do; -1: all are
    BOOST_DESCRIBE_CLASS(TutorialSaveData, (), (TemplateId, Finished, CurrentTutorialStepId), (), ())
};

/// By the identifiers of the tutorials. What a later version leaves out stays here.
struct TutorialSave {
    Map<std::string, TutorialSaveData> TutorialSaves;
    BOOST_DESCRIBE_CLASS(TutorialSave, (), (TutorialSaves), (), ())
};

}  // namespace game
