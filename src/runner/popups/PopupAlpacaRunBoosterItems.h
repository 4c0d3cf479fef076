#pragma once

#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace game {

class AlpacaRunBoosterItemPurchase;

/// Sells boosters for diamonds.
class PopupAlpacaRunBoosterItems : public Popup<> {
 private:
    void Fill() override;

    Ref<SceneObject> _boosterItemsContainer;
    Template<AlpacaRunBoosterItemPurchase> _boosterItemPrefab;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunBoosterItems, (BasePopup), (), (),
                         (_boosterItemsContainer, _boosterItemPrefab))
};

}  // namespace game
