#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets it sparkle where the player taps on the world, while its object takes part: beside an `InputMode`, as
/// long as that is the current one.
class ClickSparkleHelper : public Component {
 public:
    void Started() override;

 private:
    void Sparkle(Vector2 place);

    BOOST_DESCRIBE_CLASS(ClickSparkleHelper, (Component), (), (), ())
};

}  // namespace game
