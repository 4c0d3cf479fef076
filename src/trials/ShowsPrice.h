#pragma once

#include "core/Engine.h"
#include "core/items/Price.h"
#include "engine/scene/Component.h"

namespace game {

/// Tries out a price in a test scene, on whatever it sits on: a `PriceDisplay` shows it, a `PriceButton`
/// sells 50 coins for it, and any other button opens the popup that does.
class ShowsPrice : public Component {
 public:
    void Created() override;

 private:
    void Show();
    void OpenPopup();

    Price _price;
    BOOST_DESCRIBE_CLASS(ShowsPrice, (Component), (), (), (_price))
};

}  // namespace game
