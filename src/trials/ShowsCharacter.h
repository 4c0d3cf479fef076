#pragma once

#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "story/StoryCharacter.h"
#include "story/StoryCharacterAnimation.h"

namespace game {

class CharacterEntry;

/// A button of a test scene that shows a character in one of their moods, and sends them away when it is
/// without a character.
class ShowsCharacter : public Component {
 public:
    void Created() override;
    void Started() override {
        if (_atOnce) Show();
    }

 private:
    void Show();

    Ref<CharacterEntry> _entry;
    OrNone<Shared<const StoryCharacter>> _character;
    StoryCharacterAnimation _animation = StoryCharacterAnimation::Normal;
    bool _showName = true, _atOnce = false;
    BOOST_DESCRIBE_CLASS(ShowsCharacter, (Component), (), (),
                         (_entry, _character, _animation, _showName, _atOnce))
};

}  // namespace game
