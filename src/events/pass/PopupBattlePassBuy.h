#pragma once

#include "events/pass/PopupBattlePass.h"

namespace game {

class BattlePassGifts;
class ProductButton;

/// Sells the golden row, and shows what of it the player gets at once. It closes as soon as the row is open,
/// or can't be had any more.
class PopupBattlePassBuy : public Popup<PopupDataBattlePass> {
 private:
    void Fill() override;

    Ref<Text> _subTitleText;
    Ref<BattlePassGifts> _rewards;
    Ref<ProductButton> _buyButton;
    BOOST_DESCRIBE_CLASS(PopupBattlePassBuy, (BasePopup), (), (), (_subTitleText, _rewards, _buyButton))
};

}  // namespace game
