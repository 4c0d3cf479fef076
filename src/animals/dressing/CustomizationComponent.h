#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Dresses the model on its object as the player has dressed that animal, and follows every change, also
/// while it is not seen.
class CustomizationComponent : public Component {
 public:
    /// It wears what it wears now from here on, as a copy of the animal may.
    void Clear();

    void Activated() override;

 private:
    void Dress(const std::string& animal);

    std::string _customizationObjectIdentifier;
    BOOST_DESCRIBE_CLASS(CustomizationComponent, (Component), (), (), (_customizationObjectIdentifier))

    bool _follows = false;
};

}  // namespace game
