#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/motion/AnimatorParameter.h"
#include "engine/scene/Component.h"
#include "park/data/BiomeType.h"
#include "story/scenes/CutsceneSpot.h"

namespace game {

/// How somebody of the cast has come to where they stand.
enum class PlacementStatus : std::int32_t {
    AutoPlaced,  // it was free: the next time they may stand elsewhere
    SavePlaced,  // a scene has left them there, and there they stay
};
BOOST_DESCRIBE_ENUM(PlacementStatus, AutoPlaced, SavePlaced)

struct CutsceneObjectSaveData {
    Vector3 Position;    // from the middle of the place
    float Rotation = 0;  // about the upright axis
    game::BiomeType BiomeType = game::BiomeType::None;
    game::PlacementStatus PlacementStatus = game::PlacementStatus::AutoPlaced;
    AnimatorParameter State;
    BOOST_DESCRIBE_CLASS(CutsceneObjectSaveData, (), (Position, Rotation, BiomeType, PlacementStatus, State),
                         (), ())
};

/// Somebody of the cast: those who play in the park's scenes and stand about there between them. Its object's
/// name is theirs in the story. `CastService` says where they are; until then nobody sees them.
class CutsceneObjectData : public Component {
 public:
    /// People may stand where only people do.
    bool IsHuman() const { return _isHuman; }
    /// They have come to the park, and not left it since.
    bool IsThere() const;

    void StandAt(const CutsceneSpot& spot, const AnimatorParameter& state = {});
    void Hide() { SetActive(false); }
    /// Shows that state of their figure and no other; none lets them just stand there.
    void SetParameter(const AnimatorParameter& state);

    CutsceneObjectSaveData GetSaveData() const;
    /// In another place than that of the record they are hidden.
    void Setup(const CutsceneObjectSaveData& saved);

 private:
    /// Counts of what brings them, and of what leads them away. Who has come more often than left is there.
    std::vector<std::string> _comesWith, _leavesWith;
    bool _isHuman = false;
    BOOST_DESCRIBE_CLASS(CutsceneObjectData, (Component), (), (), (_comesWith, _leavesWith, _isHuman))

    AnimatorParameter _state;
};

}  // namespace game
