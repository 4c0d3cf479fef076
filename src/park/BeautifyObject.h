#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Something in the park that is built in stages.
class BeautifyObject : public Component {
 public:
    /// The player pays for the stage that it is in, or is being built.
    bool HasCosts() const { return _hasCosts; }
    /// All its stages stand, and the player chooses how it looks.
    bool OffersSkins() const { return _offersSkins; }

 private:
    bool _hasCosts = false, _offersSkins = false;
    BOOST_DESCRIBE_CLASS(BeautifyObject, (Component), (), (), (_hasCosts, _offersSkins))
};

}  // namespace game
