#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// What lies below it can't be touched while the player is paying for something, here or elsewhere. It sits
/// on a group.
class RestsWhilePaying : public Component {
 public:
    void EveryFrame() override;

 private:
    BOOST_DESCRIBE_CLASS(RestsWhilePaying, (Component), (), (), ())
};

}  // namespace game
