#include "merge/rewards/RewardEntry.h"

#include "core/items/AmountText.h"
#include "core/items/Icons.h"
#include "core/items/ItemCatalogue.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "merge/popups/PopupMergeInfo.h"
#include "merge/rewards/GridObjectReward.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(RewardEntry);

void RewardEntry::Created() { _infoButton->OnClicked.Add(this, &RewardEntry::ShowInfo); }

void RewardEntry::Setup(const CountedItem& item) {
    _imageIcon->SetSprite(Icons::GetSpriteForItem(item));
    _textAmount->SetText(AmountText(item.ItemIdentifier, item.ItemAmount));

    auto stack = ItemCatalogue::NewStack(item.ItemIdentifier);
    auto reward = stack ? stack.As<GridObjectReward>() : nullptr;
    _thing = nullptr;
    if (reward)
        _thing = GetService<MergeGridService>().Lines().GetMergeObjectTemplate(reward->MergeObjectTemplateId);
    _infoButton->SetActive(static_cast<bool>(_thing));
}

void RewardEntry::ShowInfo() {
    GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = _thing}, PopupLayer::Detail,
                                                         true);
}

}  // namespace game
