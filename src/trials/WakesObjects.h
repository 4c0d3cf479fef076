#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// A button of a test scene that wakes the premium objects of the place, one after another, as their markers
/// do.
class WakesObjects : public Component {
 public:
    void Created() override;

 private:
    void WakeNext();

    BOOST_DESCRIBE_CLASS(WakesObjects, (Component), (), (), ())

    std::size_t _woken = 0;
};

}  // namespace game
