#pragma once

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "story/StoryCharacter.h"
#include "story/StoryCharacterAnimation.h"

namespace game {

class CharacterEntry;

/// The place on one side of a dialogue, and whoever stands there.
class StoryPopupCharacterData : public Component {
 public:
    /// Without a character nobody stands there. The mood is shown while they talk.
    void Setup(const Shared<const StoryCharacter>& character, bool isTalking, StoryCharacterAnimation mood);

 private:
    void Light(double seconds);

    Ref<CharacterEntry> _characterEntry;
    BOOST_DESCRIBE_CLASS(StoryPopupCharacterData, (Component), (), (), (_characterEntry))

    Shared<const StoryCharacter> _actualCharacter;
    bool _isTalking = false;
};

}  // namespace game
