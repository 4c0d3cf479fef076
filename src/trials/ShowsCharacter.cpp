#include "trials/ShowsCharacter.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "story/CharacterEntry.h"

namespace game {

REGISTER(ShowsCharacter);

void ShowsCharacter::Created() { Need<Button>().OnClicked.Add(this, &ShowsCharacter::Show); }

void ShowsCharacter::Show() {
    if (_character) {
        _entry->Setup(*_character, _animation, _showName);
    } else {
        _entry->FadeOut();
    }
}

}  // namespace game
