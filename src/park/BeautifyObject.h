#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Something in the park that is built in stages.
class BeautifyObject : public Component {
 public:
    /// The player pays for the stage that it is in, or is being built.
    bool HasCosts() const { return _hasCosts; }

 private:
    bool _hasCosts = false;
    BOOST_DESCRIBE_CLASS(BeautifyObject, (Component), (), (), (_hasCosts))
};

}  // namespace game
