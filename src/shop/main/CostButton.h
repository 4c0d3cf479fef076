#pragma once

#include "core/Engine.h"
#include "core/items/Price.h"
#include "engine/scene/Component.h"

namespace game {

class PriceDisplay;

/// Shows what something costs, and can be pressed only while the player has that. What it does then is up to
/// its owner; the prefab "CostButton" is one.
class CostButton : public Component {
 public:
    void SetPrice(const Price& price);
    /// There is no more of it, whatever the player has.
    void SetSoldOut(bool isSoldOut);

    void Created() override;

 private:
    void Refresh();

    Ref<PriceDisplay> _face;
    BOOST_DESCRIBE_CLASS(CostButton, (Component), (), (), (_face))

    Price _price;
    bool _isSoldOut = false;
};

}  // namespace game
