#include "story/scenes/PlayableDirectorHelper.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"

namespace game {

REGISTER(PlayableDirectorHelper);

void PlayableDirectorHelper::Created() {
    _playableDirector->Play(_randomizeInitialTime ? App::Random().Between(0.0f, _playableDirector->Length())
                                                  : 0);
}

}  // namespace game
