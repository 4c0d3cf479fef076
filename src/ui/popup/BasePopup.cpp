#include "ui/popup/BasePopup.h"

#include <algorithm>

#include "core/GameManager.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "ui/adverts/VideoButton.h"

namespace game {

REGISTER(BasePopup);

void BasePopup::Open() {
    if (Manner().Melts) MeltScreen();
    _screen = {this, Manner().Screen};
    if (_closeButton) _closeButton->OnClicked.Add(this, &BasePopup::Close);
    SetInput(false);
    Fill();
    if (!_isClosing) _opening = StartRoutine(RunOpening());
}

Routine BasePopup::RunOpening() {
    Finally allowInput = [this] {
        if (!_isClosing) SetInput(true);
    };
    co_await Opening();
}

Routine BasePopup::Opening() {
    PopupManner manner = Manner();
    PopupAnimation().Play(manner.OpenClip);
    co_await Seconds(manner.OpenSeconds);
}

void BasePopup::Close() {
    if (_isClosing) return;
    if (!Object().ActiveInHierarchy()) return CloseAtOnce();  // it still waits for others to close
    _isClosing = true;
    _opening.Stop();
    StartRoutine(RunClosing());
}

Routine BasePopup::RunClosing() {
    SetInput(false);
    if (Manner().ClosedBeforeClip) TellClosed();
    try {
        co_await Closing();
    } catch (...) {
        LogCurrentException(ClassName(*this));
    }
    TellClosed();
    Need<Group>().SetAlpha(0);  // and lets touches through
    co_await Until{[this] { return !IsWatchingAdvert(); }};
    Object().Destroy();
}

Routine BasePopup::Closing() {
    PopupManner manner = Manner();
    PopupAnimation().Play(manner.CloseClip);
    co_await Seconds(manner.CloseSeconds);
}

void BasePopup::CloseAtOnce() {
    _isClosing = true;
    SetActive(false);  // it stays until the end of the frame, and nobody shall see it
    TellClosed();
    Object().Destroy();
}

void BasePopup::LeaveFor(GameState place) {
    if (GameManager::Instance->GameState() == place) return Close();
    GameManager::Instance->StartGameState(place);
    CloseAtOnce();
}

void BasePopup::TellClosed() {
    if (_isClosed) return;
    _isClosed = true;
    _screen = {};
    OnClose.Raise(*this);
}

/// What was seen until now, without the popup.
void BasePopup::MeltScreen() const {
    Need<Group>().SetAlpha(0);
    App::Stage().Melt(0.2);
    Need<Group>().SetAlpha(1);
}

void BasePopup::PressCloseButton() {
    auto place = _closeButton ? App::Stage().PlaceOnScreen(_closeButton->Object()) : std::nullopt;
    if (!place) return;
    auto hits = App::Interface().HitsAt(*place);
    if (hits.empty() || !hits[0].Interactable || !(_closeButton == hits[0].Object->GetInParents<Button>()))
        return;
    _closeButton->Press({});
    _closeButton->Release({}, true);
}

bool BasePopup::IsWatchingAdvert() const {
    auto buttons = Object().AllInChildren<VideoButton>();
    return std::any_of(buttons.begin(), buttons.end(), [](auto* button) { return button->IsWatching(); });
}

Animation& BasePopup::PopupAnimation() const { return Need<Animation>(); }

void BasePopup::SetInput(bool on) { Need<Group>().SetInteractable(on); }

}  // namespace game
