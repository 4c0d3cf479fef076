#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
class Burst;
class Image;
}  // namespace engine

namespace game {

/// What has won flies out of the slot machine, among fireworks.
class SlotMachineRewardEffect : public Component {
 public:
    /// Tells how many seconds it takes. Each symbol gets its share of the icons.
    double Play(const std::vector<Sprite>& symbols);

 private:
    Ref<Animation> _effectAnimation;
    Ref<Burst> _fireworkParticles;
    std::vector<Ref<Image>> _rewardIcons;
    BOOST_DESCRIBE_CLASS(SlotMachineRewardEffect, (Component), (), (),
                         (_effectAnimation, _fireworkParticles, _rewardIcons))
};

}  // namespace game
