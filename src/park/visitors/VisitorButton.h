#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

/// Tells beside the park how many visitors are there, and when more will come. Seen once the park has opened;
/// a tap tells more.
class VisitorButton : public Component {
 public:
    void Created() override;

 private:
    void RefreshVisitorAmount();
    void Tick();

    Ref<Text> _visitorAmountText, _visitorTimerText;
    Ref<SceneObject> _visitorTimerLine;
    BOOST_DESCRIBE_CLASS(VisitorButton, (Component), (), (),
                         (_visitorAmountText, _visitorTimerText, _visitorTimerLine))
};

}  // namespace game
