#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

/// Hides what the player can't reach yet. Each bush is one of several: always the same in a cell, so that the
/// board looks as the player has left it.
class Bush : public Component {
 public:
    void Started() override;

 private:
    std::vector<Sprite> _sprites;
    BOOST_DESCRIBE_CLASS(Bush, (Component), (), (), (_sprites))
};

}  // namespace game
