#include "story/scenes/CutsceneObjectData.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animator.h"
#include "park/map/BiomeService.h"
#include "park/objects/Figure.h"

namespace game {

REGISTER(CutsceneObjectData);

bool CutsceneObjectData::IsThere() const {
    auto& counts = GetService<StatisticService>();
    std::int64_t visits = 0;
    for (auto& name : _comesWith) visits += counts.GetStatisticAmount(name);
    for (auto& name : _leavesWith) visits -= counts.GetStatisticAmount(name);
    return visits > 0;
}

void CutsceneObjectData::StandAt(const CutsceneSpot& spot, const AnimatorParameter& state) {
    SetActive(true);
    Object().SetLocalPosition(spot.Position());
    Need<Figure>().SetHeading(spot.Heading);
    SetParameter(state);
}

void CutsceneObjectData::SetParameter(const AnimatorParameter& state) {
    auto* animator = Object().GetInChildren<Animator>(true);
    if (!animator) return;  // a thing with which somebody plays
    animator->ClearBools();
    animator->Set(_state, false);
    animator->Set(_state = state);
}

CutsceneObjectSaveData CutsceneObjectData::GetSaveData() const {
    return {.Position = Object().LocalPosition(),
            .Rotation = Need<Figure>().Heading(),
            .BiomeType = GetService<BiomeService>().BiomeType(),
            .State = _state};
}

void CutsceneObjectData::Setup(const CutsceneObjectSaveData& saved) {
    StandAt({saved.Position.x, saved.Position.z, saved.Rotation}, saved.State);
    if (saved.BiomeType != GetService<BiomeService>().BiomeType()) Hide();
}

}  // namespace game
