#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// An animal in the park that can be dressed: a tap on it leads it to its stage. While it is away it stays
/// where it stands, but nobody sees it.
class CustomizationTrigger : public Component, public virtual IClickable {
 public:
    void Click() override;

    void Created() override;
    void Activated() override { ShowUnlessAway(); }

 private:
    void ShowUnlessAway();

    std::string _customizationObjectIdentifier;
    BOOST_DESCRIBE_CLASS(CustomizationTrigger, (Component), (), (), (_customizationObjectIdentifier))

    bool _isHidden = false;
};

}  // namespace game
