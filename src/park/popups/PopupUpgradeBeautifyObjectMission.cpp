#include "park/popups/PopupUpgradeBeautifyObjectMission.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/popups/PopupMergeInfo.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PopupUpgradeBeautifyObjectMission);

void PopupUpgradeBeautifyObjectMission::Setup(const QuestObjective& objective) {
    const auto& thing = objective.NeededItem;
    _itemIcon->SetSprite(thing->Sprite);
    _nameText->SetText(Loca::Get(LocaTable::MergeObjectNames, thing->Identifier()));
    _levelText->SetText(Loca::Get(LocaTable::MergeGrid, "level") + std::to_string(thing->Level));
    _amountText->SetText(Loca::OutOf(objective.ActualAmount, objective.NeededAmount));
    _fulfilled->SetActive(objective.IsFulfilled());
    if (objective.IsFulfilled()) _amountText->SetColor(Color::White());
    _infoButton->OnClicked.Add(this, [thing] {
        GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = thing});
    });
}

}  // namespace game
