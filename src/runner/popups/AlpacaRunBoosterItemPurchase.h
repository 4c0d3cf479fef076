#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "runner/event/BoosterItem.h"

namespace engine {
class Text;
}

namespace game {

class AlpacaRunStartBoosterItem;
class CostButton;

/// A booster that can be bought, up to ten of it.
class AlpacaRunBoosterItemPurchase : public Component {
 public:
    void Setup(BoosterItem booster);

 private:
    void Refresh();
    void Buy();

    Ref<AlpacaRunStartBoosterItem> _item;
    Ref<Text> _boosterName, _boosterInfo;
    Ref<CostButton> _purchaseButton;
    std::int32_t _maxItemPurchase = 10;
    BOOST_DESCRIBE_CLASS(AlpacaRunBoosterItemPurchase, (Component), (), (),
                         (_item, _boosterName, _boosterInfo, _purchaseButton, _maxItemPurchase))

    BoosterItem _booster = BoosterItem::Scanner;
};

}  // namespace game
