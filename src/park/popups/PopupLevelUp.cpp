#include "park/popups/PopupLevelUp.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "park/popups/LevelRewards.h"
#include "park/popups/LevelUpRewardEntry.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(PopupLevelUp);

void PopupLevelUp::Fill() {
    _headerText->SetText(Loca::Number(Data().BeautifyLevel));
    _rewards->ShowNextLevel(GetService<BeautifyService>().ActualBeautifyLevelData()->VisitorSprite);
    for (auto& entry : _rewards->Entries()) entry->Hide();
    _collectButton->SetLocalScale(0);
}

/// The button comes when it can be pressed, and not before.
Routine PopupLevelUp::Opening() {
    Finally offerRewards = [this] { Tween(_collectButton).Scale(1, 0.3, Ease::OutBack); };
    co_await Popup::Opening();
    for (auto& entry : _rewards->Entries()) {
        entry->PopIn();
        co_await Seconds(0.35);
    }
}

void PopupLevelUp::Close() {
    if (!IsClosing()) GetService<BeautifyService>().LevelUp();
    Popup::Close();
}

}  // namespace game
