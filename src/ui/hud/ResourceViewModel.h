#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows how much the player has of a currency, and leads to where there is more.
class ResourceViewModel : public Component {
 public:
    /// "Coin", "Energy" or "Diamond".
    const std::string& Identifier() const { return _identifier; }

 private:
    BOOST_DESCRIBE_CLASS(ResourceViewModel, (Component), (), (), ())

    std::string _identifier;
};

}  // namespace game
