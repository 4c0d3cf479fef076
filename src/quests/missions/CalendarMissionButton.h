#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

/// Makes the button on its object lead to the active mission step, and shows whose it is.
class CalendarMissionButton : public Component {
 public:
    void Created() override;

 private:
    void ShowCharacter();

    Ref<Image> _character;
    BOOST_DESCRIBE_CLASS(CalendarMissionButton, (Component), (), (), (_character))
};

}  // namespace game
