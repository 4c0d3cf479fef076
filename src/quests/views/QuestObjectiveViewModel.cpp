#include "quests/views/QuestObjectiveViewModel.h"

#include "core/ITutorial.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/popups/PopupMergeInfo.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(QuestObjectiveViewModel);

void QuestObjectiveViewModel::Created() {
    Need<Button>().OnClicked.Add(this, &QuestObjectiveViewModel::ShowInfo);
}

void QuestObjectiveViewModel::SetData(const QuestObjective& objective) {
    _thing = objective.NeededItem;
    _item->SetSprite(_thing->Sprite);
}

bool QuestObjectiveViewModel::Refresh(const QuestObjective& objective) {
    const bool wasFulfilled = _tick->Active(), isFulfilled = objective.IsFulfilled();
    _tick->SetActive(isFulfilled);
    _readyGround->SetActive(isFulfilled);
    _amount->SetActive(objective.NeededAmount > 1 && !isFulfilled);
    _amount->SetText(Loca::OutOf(objective.ActualAmount, objective.NeededAmount));
    if (!isFulfilled || wasFulfilled) return false;
    Pop();
    return true;
}

void QuestObjectiveViewModel::Arrive(double after) {
    FinishTweens(*this);
    Object().SetLocalScale(0);
    Tween(*this).Wait(after).Scale(1.2f, 0.25).Scale(0.8f, 0.2).Scale(1, 0.15);
}

void QuestObjectiveViewModel::Leave() {
    FinishTweens(*this);
    Tween(*this).Scale(1.2f, 0.1).Scale(0, 0.15);
}

void QuestObjectiveViewModel::Receive() { Pop(); }

void QuestObjectiveViewModel::Pop() {
    FinishTweens(*this);
    Tween(*this).PunchScale({0.2f, 0.2f, 0.2f}, 0.5, 4);
}

void QuestObjectiveViewModel::ShowInfo() {
    if (GetService<ITutorial>().TutorialCurrentlyActive()) return;
    GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = _thing});
}

}  // namespace game
