#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"

namespace game {

/// Has a button for each comic of the content, which plays it as often as one likes.
class PlaysComics : public Component {
 public:
    void Created() override;

 private:
    Template<Button> _button;
    BOOST_DESCRIBE_CLASS(PlaysComics, (Component), (), (), (_button))
};

}  // namespace game
