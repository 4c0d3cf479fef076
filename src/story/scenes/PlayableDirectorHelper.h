#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Timeline;
}

namespace game {

/// Plays a timeline as soon as it is there. Where several do the same again and again, each begins at a
/// moment of its own.
class PlayableDirectorHelper : public Component {
 public:
    void Created() override;

 private:
    Ref<Timeline> _playableDirector;
    bool _randomizeInitialTime = false;
    BOOST_DESCRIBE_CLASS(PlayableDirectorHelper, (Component), (), (),
                         (_playableDirector, _randomizeInitialTime))
};

}  // namespace game
