#pragma once

#include "core/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

namespace game {

class BaseDisplay;
class Till;

/// An animal of a test scene that wanders about with something to give: a tap on its marker sends that to the
/// till. After a while it has found more.
class Wanderer : public Component {
 public:
    void Created() override;

 private:
    void Begin();
    Routine Wander();
    void ShowMarker();
    void Give(BaseDisplay& marker);
    Routine FindMore();

    Ref<Till> _till;
    Sprite _gift;
    BOOST_DESCRIBE_CLASS(Wanderer, (Component), (), (), (_till, _gift))
};

}  // namespace game
