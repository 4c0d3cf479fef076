#pragma once

#include "events/pass/PopupBattlePass.h"

namespace game {

class BattlePassGifts;

/// The pass is over. It lists what the player still gets, which comes when it closes.
class PopupBattlePassEnd : public Popup<PopupDataBattlePass> {
 private:
    void Fill() override;

    Ref<Text> _subTitleText;
    Ref<SceneObject> _landscape, _character;
    Ref<BattlePassGifts> _rewards;
    Ref<Button> _collectButton;
    BOOST_DESCRIBE_CLASS(PopupBattlePassEnd, (BasePopup), (), (),
                         (_subTitleText, _landscape, _character, _rewards, _collectButton))
};

}  // namespace game
