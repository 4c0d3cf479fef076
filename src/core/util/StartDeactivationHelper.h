#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// For objects that only show their authors how something will look: the game empties and hides them.
class StartDeactivationHelper : public Component {
 public:
    void Created() override;

 private:
    BOOST_DESCRIBE_CLASS(StartDeactivationHelper, (Component), (), (), ())
};

}  // namespace game
