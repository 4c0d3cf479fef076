#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/content/Asset.h"
#include "engine/scene/Template.h"
#include "park/data/BiomeType.h"

namespace game {

/// Begins when somebody asks for it, or by itself with a count.
enum class CutsceneTriggerType : std::int32_t { External, Statistic };
BOOST_DESCRIBE_ENUM(CutsceneTriggerType, External, Statistic)

/// A scene of the story, as authors describe it: who plays in it, where, and when it begins. Its key is its
/// identifier; the statistic "Cutscene_" with that identifier counts that it was played.
struct CutsceneData : Asset {
    Template<SceneObject> CameraRigPrefab;              // has an `ICutscene`
    std::vector<std::string> CutsceneObjectBindings;    // of the cast, for its parts in their order
    game::BiomeType BiomeType = game::BiomeType::None;  // none: wherever the player is
    /// Under a moment of black, in which everybody finds their place.
    bool WaitBeforePlaying = false;
    bool NewDay = false;  // a new day of the story begins with it, which is written on the black
    std::int32_t NewDayNumber = 0;

    CutsceneTriggerType TriggerType = CutsceneTriggerType::Statistic;
    std::string StatisticName;
    std::int32_t StatisticAmount = 0;
    // From then on nobody needs it any more.
    std::string StopTriggerStatisticName;
    std::int32_t StopTriggerStatisticAmount = 0;
    bool Replayable = false;  // by who asks for it with this record
    BOOST_DESCRIBE_CLASS(CutsceneData, (Asset),
                         (CameraRigPrefab, CutsceneObjectBindings, BiomeType, WaitBeforePlaying, NewDay,
                          NewDayNumber, TriggerType, StatisticName, StatisticAmount, StopTriggerStatisticName,
                          StopTriggerStatisticAmount, Replayable),
                         (), ())

    bool ConditionsFulfilled() const;
    bool StopTriggerConditionFulfilled() const;

    void CheckContent() const;
};

}  // namespace game
