#include "trials/OpensMessage.h"

#include "core/items/Coin.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/adverts/PopupVideoAd.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupServerInfo.h"

namespace game {

REGISTER(OpensMessage);

void OpensMessage::Created() { Need<Button>().OnClicked.Add(this, &OpensMessage::Open); }

void OpensMessage::Open() {
    auto& popups = GetService<PopupService>();
    if (_popup == "PopupVideoAd") {
        popups.OpenPopup<PopupVideoAd>({.Placement = AdPlacement("DefaultRewardedVideo"),
                                        .AdReward = MakeShared<Coin>(50),
                                        .Title = _title,
                                        .Description = _text,
                                        .AdditionalImageSprite = _picture});
        return;
    }
    StandardPopupData message{.TextTitle = _title,
                              .TextDescription = _text,
                              .TextButton = _button,
                              .AdditionalImageSprite = _picture,
                              .OnButtonClicked = {this, ClosePopup}};
    if (_popup == "PopupServerInfo") {
        popups.OpenPopup<PopupServerInfo>(message, PopupLayer::Notice);
    } else {
        popups.OpenPopup<PopupStandard>(message);
    }
}

}  // namespace game
