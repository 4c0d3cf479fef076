#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets it sparkle wherever the player taps on the world.
class ClickSparkleHelper : public Component {
 public:
    void Started() override;

 private:
    void Sparkle(Vector2 place);

    BOOST_DESCRIBE_CLASS(ClickSparkleHelper, (Component), (), (), ())
};

}  // namespace game
