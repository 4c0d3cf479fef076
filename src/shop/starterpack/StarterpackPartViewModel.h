#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace game {

class ChainOffer;
class ChainStepView;
class OfferBuyButton;

/// A box of the starter pack. It lies behind a lock until it is its turn.
class StarterpackPartViewModel : public Component {
 public:
    void Show(const Shared<ChainOffer>& chain, std::int32_t index);
    /// To where the player finds them: they have them already.
    void LetItemsFly();
    /// It is its turn now. Tells how long the lid takes, in seconds.
    float AnimateLockBreak();

 private:
    Ref<ChainStepView> _step;
    Ref<OfferBuyButton> _buyButton;
    Ref<Animation> _lid;  // its clip opens the box, and ends with an open one
    Ref<SceneObject> _lock;
    BOOST_DESCRIBE_CLASS(StarterpackPartViewModel, (Component), (), (), (_step, _buyButton, _lid, _lock))
};

}  // namespace game
