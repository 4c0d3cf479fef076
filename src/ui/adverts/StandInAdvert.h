#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

/// Takes the place of adverts where no network delivers any, as on the desktop: a card over the whole screen
/// that counts down and goes by itself, or earlier by its close button.
class StandInAdvert : public Component {
 public:
    /// It is gone. Only who has watched it to its end has earned something.
    Signal<bool /*watched*/> OnEnded;

    void Created() override;

 private:
    Routine CountDown();
    void End(bool watched);

    Ref<Text> _countdown;
    Ref<Button> _closeButton;
    BOOST_DESCRIBE_CLASS(StandInAdvert, (Component), (), (), (_countdown, _closeButton))
};

}  // namespace game
