#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The camera of the park. It is there once the park is loaded.
class BeautifyCamera : public Component {
 public:
    static Ref<BeautifyCamera> Instance;

    /// Ignored while it moves already. With `offset` it looks a little past the place, as from a path.
    void MoveTo(Vector3 /*position*/, bool /*immediate*/, float /*seconds*/, float /*multiplier*/,
                bool /*offset*/) {}
    /// To where one enters the part of the world that is loaded.
    void MoveToBiomeCameraPosition(bool /*immediate*/) {}
    void RestoreDefaultZoom() {}
    /// At once, and exactly there.
    void SetPosition(Vector3 /*position*/) {}
    void SetZoom(float /*zoom*/) {}

 private:
    BOOST_DESCRIBE_CLASS(BeautifyCamera, (Component), (), (), ())
};

}  // namespace game
