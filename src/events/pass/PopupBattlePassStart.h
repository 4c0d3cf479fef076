#pragma once

#include "events/pass/BattlePassTemplate.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

struct PopupDataBattlePassStart {
    PopupType Type = PopupType::NonStackable;
    Shared<const BattlePassTemplate> Pass;
};

/// Offers a new pass, with the words of who hosts it. Both buttons close it, and then the pass begins.
class PopupBattlePassStart : public Popup<PopupDataBattlePassStart> {
 private:
    void Fill() override;

    Ref<Text> _titleText, _subTitleText;
    Ref<SceneObject> _landscape, _character;
    Ref<Button> _continueButton;
    BOOST_DESCRIBE_CLASS(PopupBattlePassStart, (BasePopup), (), (),
                         (_titleText, _subTitleText, _landscape, _character, _continueButton))
};

}  // namespace game
