#include "merge/popups/PopupSelectableReward.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PopupSelectableReward);

void PopupSelectableReward::OpenFor(const Shared<SelectableRewardObject>& gift) {
    auto& popups = GetService<PopupService>();
    if (!popups.CheckPopupOpen<PopupSelectableReward>()) popups.OpenPopup<PopupSelectableReward>({gift});
}

void PopupSelectableReward::Fill() {
    const MergeObjectTemplate& gift = *Data().Gift->Template;
    _title->SetText(Loca::Get(LocaTable::MergeObjectNames, gift.Identifier()));
    _itemIcon->SetSprite(gift.Sprite);
    for (auto& kind : Data().Gift->SelectabelRewards()) Offer(kind);
}

void PopupSelectableReward::Offer(const Shared<const MergeObjectTemplate>& kind) {
    auto& choice = Instantiate(_choicePrefab, *_choices);
    choice.Object().Find("icon")->Need<Image>().SetSprite(kind->Sprite);
    choice.OnClicked.Add(this, [this, kind] {
        GetService<MergeGridService>().SelectReward(Data().Gift, kind);
        Close();
    });
}

}  // namespace game
