#include "ui/adverts/PopupVideoAd.h"

#include "core/items/CreditItem.h"
#include "core/items/IBasicItem.h"
#include "core/items/InventoryItem.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/adverts/VideoButton.h"
#include "ui/popups/PopupPicture.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupVideoAd);

void PopupVideoAd::Fill() {
    if (!Data().Title.empty()) _title->SetText(Data().Title);
    if (!Data().Description.empty()) _text->SetText(Data().Description);
    ShowPopupPicture(*_picture, Data().AdditionalImageSprite);
    _videoButton->SetData(Data().Placement, Data().AdReward);
    _videoButton->OnAdRewarded.Add(this, &PopupVideoAd::Reward);
}

void PopupVideoAd::Reward() {
    auto& reward = Data().AdReward;
    if (auto item = reward.As<InventoryItem>(); item && reward.As<IBasicItem>()) CreditItem(item);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    OnVideoRewarded.Raise(reward);
}

}  // namespace game
