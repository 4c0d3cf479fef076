#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Slider;
class Timeline;
}  // namespace engine

namespace game {

/// A button of a test scene that plays a timeline from the moment that a slider shows, with somebody in its
/// leading part. Moving the slider poses that moment.
class PlaysTimeline : public Component {
 public:
    void Created() override;

 private:
    void Play();
    void Pose(float share);

    Ref<Timeline> _timeline;
    std::string _part;
    Ref<SceneObject> _player;
    Ref<Slider> _moment;
    BOOST_DESCRIBE_CLASS(PlaysTimeline, (Component), (), (), (_timeline, _part, _player, _moment))
};

}  // namespace game
