#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

/// One picture on a reel.
class SlotMachineSlotViewModel : public Component {
 public:
    void Show(const Sprite& symbol);
    /// It has won.
    void Highlight();
    /// The symbol that voids the spin takes its place, and runs off.
    void AnimateDeadLoss(const Sprite& symbol);

 private:
    Ref<Image> _rewardIcon;
    Ref<SceneObject> _glow;
    BOOST_DESCRIBE_CLASS(SlotMachineSlotViewModel, (Component), (), (), (_rewardIcon, _glow))
};

}  // namespace game
