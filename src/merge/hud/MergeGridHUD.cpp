#include "merge/hud/MergeGridHUD.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "merge/board/MergeGridService.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridInfoWidget.h"
#include "merge/popups/PopupMergeInventory.h"
#include "ui/effects/EffectService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(MergeGridHUD);

namespace {

/// It lies above and below the board, beyond the frame. On the board the thing itself is seen: with its
/// marks, and pale while it rests.
bool ReachesInterface(Vector3 thing) {
    constexpr float HalfItsHeight = 0.5f, Frame = 0.35f, TopEdge = -0.5f;
    const float bottomEdge = TopEdge - static_cast<float>(GetService<MergeGridService>().Grid().Size().y);
    return thing.y + HalfItsHeight > TopEdge + Frame || thing.y - HalfItsHeight < bottomEdge - Frame;
}

}  // namespace

void MergeGridHUD::Created() {
    _buttonBeautify->OnClicked.Add(this, [this] { Leave(*_buttonBeautify, GameState::Beautify); });
    _mergeInventoryButton->OnClicked.Add(this,
                                         [] { GetService<PopupService>().OpenPopup<PopupMergeInventory>(); });
}

void MergeGridHUD::FollowCarried(SpriteRenderer& thing) { _carried = thing; }

void MergeGridHUD::LateInFrame() {
    if (_carried && !ReachesInterface(_carried->Position())) _carried = nullptr;
    const auto place = _carried ? App::Stage().PlaceOnScreen(_carried->Object()) : std::nullopt;
    _carriedThing->SetActive(place.has_value());
    if (!place) return;
    _carriedThing->SetSprite(_carried->Sprite());
    _carriedThing->SetNativeSize();
    _carriedThing->Object().SetLocalScale(_carried->Object().Scale());
    _carriedThing->Object().SetPosition(GetService<EffectService>().OnCanvas(*place));
}

}  // namespace game
