#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Has its button hop as soon as the player's coins are enough for something in the park, so that whoever
/// merges learns of it.
class BuildCall : public Component {
 public:
    void Created() override;

 private:
    void Check();

    BOOST_DESCRIBE_CLASS(BuildCall, (Component), (), (), ())

    bool _isEnough = false;
};

}  // namespace game
