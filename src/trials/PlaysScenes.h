#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"

namespace game {

/// Has a button for each scene of the story, which plays it as often as one likes.
class PlaysScenes : public Component {
 public:
    void Created() override;

 private:
    Template<Button> _button;
    BOOST_DESCRIBE_CLASS(PlaysScenes, (Component), (), (), (_button))
};

}  // namespace game
