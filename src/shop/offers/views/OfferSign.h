#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

class IOffer;

/// Says which offer this is, and how long it is still there, wherever one is shown. One without an end shows
/// no time.
class OfferSign : public Component {
 public:
    void Show(Shared<IOffer> offer);

    void Created() override;

 private:
    void ShowTime();

    Optional<Text> _title;
    Ref<SceneObject> _time;
    Ref<Text> _timeText;
    BOOST_DESCRIBE_CLASS(OfferSign, (Component), (), (), (_title, _time, _timeText))

    Shared<IOffer> _offer;
};

}  // namespace game
