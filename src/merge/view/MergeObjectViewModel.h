#pragma once

#include <string_view>

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animation.h"
#include "merge/objects/BaseMergeObject.h"
#include "merge/objects/INeededObjects.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/ObjectCallbacks.h"

namespace game {

/// A thing on the board that merges. It shows what holds the thing back, if anything, and lets the player
/// carry and select it. How it answers a touch is up to the clips "Item_…", which authors make.
class MergeObjectViewModel : public GridObjectViewModel,
                             public virtual ITouchable,
                             public virtual ISelectable,
                             public virtual IDoubleClickable {
 public:
    void Created() override;
    void Withdraw() override;
    void Refuse() override;
    void LandFrom(Vector3 finger) override;

    void Touch() override { Play("Item_Touch"); }
    void Select() override;
    void Deselect() override;
    /// Collects it.
    void DoubleClick() override;

 protected:
    void Refresh() override;
    bool IsSelected() const { return _selected->Active(); }
    void Play(std::string_view clip);
    SpriteRenderer& Sprite() const { return *_sprite; }
    Shared<BaseMergeObject> MergeObject() const { return GridObject().As<BaseMergeObject>(); }

 private:
    void ShowMark();
    void StartDrag();
    void Drag();
    void PickUp();
    void EndDrag(bool hasMoved);
    void ShowPartner();
    void HidePartner();
    void ShowMatch(const Ref<MergeObjectViewModel>& match);

    Ref<SpriteRenderer> _sprite;
    Ref<Animation> _motion;
    Ref<SceneObject> _bush, _web, _webShade, _bubble, _randomBubble;  // over and below the picture
    Ref<SceneObject> _topLevel, _videoLock, _payLock;                 // in its corners
    Ref<SceneObject> _check, _underlay;                               // somebody wishes for it
    Ref<SceneObject> _glow, _selected;
    BOOST_DESCRIBE_CLASS(MergeObjectViewModel, (GridObjectViewModel), (), (),
                         (_sprite, _motion, _bush, _web, _webShade, _bubble, _randomBubble, _topLevel,
                          _videoLock, _payLock, _check, _underlay, _glow, _selected))

    Demand _demand = Demand::None;  // as its mark says

    // While it is being carried
    bool _isHeld = false;
    Ref<MergeObjectViewModel> _match;    // under the finger; letting go merges them
    Ref<MergeObjectViewModel> _partner;  // shown to new players
};

}  // namespace game
