#include "merge/view/MergeObjectViewModel.h"

#include "core/IParkLevel.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/input/TouchShape.h"
#include "engine/motion/Tween.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/MergeGridHUD.h"
#include "merge/input/DragComponent.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/INeededObjects.h"
#include "merge/spawners/RandomMergeBubbleSpawnService.h"
#include "ui/effects/EffectService.h"
#include "ui/input/InputService.h"
#include "ui/sound/SoundService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(MergeObjectViewModel);

void MergeObjectViewModel::Created() {
    auto& drag = Need<DragComponent>();
    drag.OnDragStart.Add(this, &MergeObjectViewModel::StartDrag);
    drag.OnDrag.Add(this, &MergeObjectViewModel::Drag);
    drag.OnDragEnd.Add(this, &MergeObjectViewModel::EndDrag);
    GetService<INeededObjects>().OnNeedsUpdated.Add(this, &MergeObjectViewModel::ShowMark);
}

void MergeObjectViewModel::Refresh() {
    if (!_isHeld) GlideToCell();
    auto object = MergeObject();
    auto& board = GetService<MergeGridService>();
    const MergeObjectState state = object->State;
    const bool isStuck = IsStuck(state);
    const bool isHidden = isStuck && !board.HasNonStaticNeighbourCell(*object->GridPosition());
    const bool isMovable = state == MergeObjectState::Free || state == MergeObjectState::BubbleTrapped;

    if (_bush->Active() && !isHidden) {
        GetService<EffectService>().StartWorldEffect("Effect_Puff", {.StartPosition = Position()});
        GetService<SoundService>().PlaySound("Effects", "Bush_Open");
        Play("Item_Emerge");
    }
    _sprite->SetSprite(object->Template->Sprite);
    _sprite->SetEnabled(!isHidden);
    _sprite->SetAlpha(isStuck ? 0.78f : 1);
    _bush->SetActive(isHidden);
    _web->SetActive(isStuck && !isHidden);
    _webShade->SetActive(isStuck && !isHidden);
    const bool isTrapped = state == MergeObjectState::BubbleTrapped;
    const bool isRandom =
        isTrapped && GetService<RandomMergeBubbleSpawnService>().IsRandomBubbleType(object->Template->Type);
    _bubble->SetActive(isTrapped && !isRandom);
    _randomBubble->SetActive(isRandom);
    _sprite->Object().SetLocalScale(isTrapped ? 0.74f : 1);

    const bool isLocked = state == MergeObjectState::PayBlocked && !isHidden;
    const bool opensByVideo = state == MergeObjectState::SpecialPayBlocked ||
                              (isLocked && board.MayWatchVideoForMergeObject(*object->Template));
    _videoLock->SetActive(opensByVideo);
    _payLock->SetActive(isLocked && !opensByVideo);
    _topLevel->SetActive(isMovable && board.Lines().IsHighestLevel(*object->Template));

    Need<TouchShape>().SetEnabled(!isHidden);
    Need<DragComponent>().SetEnabled(isMovable);
    ShowMark();
}

/// A tick says that somebody wants it, and a green cell that all is there that they want. The cell stays
/// behind while the thing is carried. With each of the two the thing jumps.
void MergeObjectViewModel::ShowMark() {
    const BaseMergeObject& object = *MergeObject();
    const Demand demand = object.State == MergeObjectState::Free
                              ? GetService<INeededObjects>().DemandFor(*object.Template)
                              : Demand::None;
    _check->SetActive(demand != Demand::None);
    _underlay->SetActive(demand == Demand::Ready && !_isHeld);
    if (std::exchange(_demand, demand) < demand) Picture().Need<Animation>().Play("Item_Jump");
}

void MergeObjectViewModel::Play(std::string_view clip) {
    _motion->Rest();  // or it would keep what the last one did and this one does not
    _motion->Play(clip);
}

void MergeObjectViewModel::Withdraw() {
    Need<TouchShape>().SetEnabled(false);
    Need<DragComponent>().SetEnabled(false);
    OnForceDeselect.Raise(*this);
}

void MergeObjectViewModel::Refuse() {
    Play("Item_Refuse");
    GridObjectViewModel::Refuse();
}

void MergeObjectViewModel::LandFrom(Vector3 finger) {
    Need<DragComponent>().HoldAt(finger);
    GlideToCell();
    Play("Item_Land");
}

void MergeObjectViewModel::Select() { _selected->SetActive(Need<TouchShape>().Enabled()); }

void MergeObjectViewModel::Deselect() { _selected->SetActive(false); }

void MergeObjectViewModel::DoubleClick() {
    if (IsSelected()) GetService<MergeGridService>().Collect(MergeObject());
}

void MergeObjectViewModel::StartDrag() {
    if (GetService<MergeGridService>().FinishMerge(*GridObject())) ShowPartner();
}

void MergeObjectViewModel::Drag() {
    if (!std::exchange(_isHeld, true)) PickUp();
    GetService<InputService>().ForceDeselect();

    auto& board = GetService<MergeGridService>();
    const Vector2Int cell = MergeGridService::CellAt(DragComponent::PlaceUnderFinger());
    GetService<UIService>().Hud<MergeGridHUD>().FollowCarried(*_sprite);
    auto below = board.Grid().Get<BaseMergeObject>(cell);
    const bool matches = below && board.MayMerge(*below, *MergeObject());
    ShowMatch(matches ? below->View()->Get<MergeObjectViewModel>() : nullptr);
}

void MergeObjectViewModel::PickUp() {
    StopTweens(*this);
    ShowMark();
    Play("Item_Lift");
    GetService<SoundService>().PlaySound("Effects", "Board_Lift");
    // The finger may have taken it by its edge. It slips into the hand instead of jumping there.
    const Vector3 cell = MergeGridService::GetCellWorldPosition(*GridObject()->GridPosition());
    Picture().SetLocalPosition(Vector3((cell - Position()).xy()));
    Tween(Picture()).LocalMove({}, 0.08);
}

void MergeObjectViewModel::EndDrag(bool hasMoved) {
    _isHeld = false;
    HidePartner();
    ShowMatch(nullptr);
    ShowMark();
    if (!hasMoved) return;
    Play("Item_Land");
    GetService<SoundService>().PlaySound("Effects", "Board_Land");
    auto& storage = GetService<MergeInventoryService>();
    if (storage.DraggedOnMergeInventory() && storage.TryInsertObjectInInventory(MergeObject())) return;
    GetService<MergeGridService>().Drop(MergeObject(),
                                        MergeGridService::CellAt(DragComponent::PlaceUnderFinger()));
}

/// New players see where the thing could go.
void MergeObjectViewModel::ShowPartner() {
    constexpr int LastLevelWithHelp = 2;
    auto object = MergeObject();
    if (!object->IsPlain() || GetService<IParkLevel>().BeautifyLevel() > LastLevelWithHelp) return;
    auto& board = GetService<MergeGridService>();
    for (auto& other : board.Grid().All<BaseMergeObject>()) {
        if (!other->IsPlain() || !board.MayMerge(*other, *object)) continue;
        _partner = other->View()->Get<MergeObjectViewModel>();
        _partner->Picture().SetLocalPosition({0, 0, -0.3f});  // before its neighbours: it grows into them
        return _partner->Play("Item_Beckon");
    }
}

void MergeObjectViewModel::HidePartner() {
    auto partner = std::exchange(_partner, nullptr);
    if (!partner) return;
    // It may be at its largest, and calms down from there.
    const Vector3 size = partner->_motion->Object().LocalScale();
    partner->_motion->Rest();
    partner->Picture().SetLocalPosition({});
    partner->Picture().SetLocalScale(size);
    Tween(partner->Picture()).Scale(1, 0.15);
}

void MergeObjectViewModel::ShowMatch(const Ref<MergeObjectViewModel>& match) {
    _glow->SetActive(bool(match));
    if (match == _match) return;
    if (_match) _match->_glow->SetActive(false);
    if (match) match->_glow->SetActive(true);
    _match = match;
}

}  // namespace game
