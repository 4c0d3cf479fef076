#include "merge/rewards/GridObjectRewardViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Canvas.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "merge/rewards/GridObjectReward.h"
#include "merge/rewards/WaitingRewards.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(GridObjectRewardViewModel);

namespace {

/// In the hand it is as large as what is lifted from the board, and hovers likewise.
constexpr float HeldScale = 1.58f, Hover = 0.22f;

bool IsBoardInReach() {
    return GetService<InputService>().InputAllowed() && !GetService<PopupService>().IsAnyPopupOpen();
}

}  // namespace

void GridObjectRewardViewModel::Created() {
    Need<Button>().OnClicked.Add(
        this, [this] { GetService<WaitingRewards>().Place(_reward, std::nullopt, _icon->Position()); });
}

void GridObjectRewardViewModel::Show(const Shared<GridObjectReward>& reward, const Sprite& sprite,
                                     std::int32_t waiting) {
    _reward = reward;
    _icon->SetSprite(sprite);
    _badge->SetActive(waiting > 1);
    _count->SetText(Loca::Number(waiting));
}

void GridObjectRewardViewModel::StartDrag(const Touch& touch) {
    _isHeld = true;
    StopTweens(_icon);
    Tween(_icon).Scale(HeldScale, 0.12, Ease::OutBack);
    _icon->Need<Canvas>().SetOverrideSorting(true);  // over the other entries
    GetService<SoundService>().PlaySound("Effects", "Board_Lift");
    Drag(touch);
}

void GridObjectRewardViewModel::Drag(const Touch& touch) {
    if (!_isHeld) return;
    if (!IsBoardInReach()) return PutBack();
    _icon->Object().SetPosition(touch.World + Vector3{0, Hover});
}

void GridObjectRewardViewModel::EndDrag(const Touch& touch) {
    Drag(touch);
    if (!_isHeld) return;
    const Vector3 hand = _icon->Position();
    PutBack();
    if (GetService<WaitingRewards>().Place(_reward, MergeGridService::CellAt(touch.World), touch.World))
        return GetService<SoundService>().PlaySound("Effects", "Board_Land");
    // It goes home as it was carried, also over the other entries.
    _icon->Object().SetPosition(hand);
    _icon->Object().SetLocalScale(HeldScale);
    _icon->Need<Canvas>().SetOverrideSorting(true);
    Tween(_icon).LocalMove({}, 0.2).And().Scale(1, 0.2).OnComplete(
        {this, [this] { _icon->Need<Canvas>().SetOverrideSorting(false); }});
}

void GridObjectRewardViewModel::PutBack() {
    if (!std::exchange(_isHeld, false)) return;
    StopTweens(_icon);
    _icon->Object().SetLocalPosition({});
    _icon->Object().SetLocalScale(1);
    _icon->Need<Canvas>().SetOverrideSorting(false);
}

}  // namespace game
