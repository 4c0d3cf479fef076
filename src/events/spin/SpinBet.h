#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

/// One of the bets below a machine.
class SpinBet : public Component {
 public:
    void Show(std::int32_t turns, bool isChosen, bool canBeChosen);

 private:
    Ref<Text> _text, _chosenText;  // each on its own ground
    Ref<SceneObject> _normal, _chosen;
    BOOST_DESCRIBE_CLASS(SpinBet, (Component), (), (), (_text, _chosenText, _normal, _chosen))
};

}  // namespace game
