#pragma once

#include "core/Engine.h"
#include "core/GameState.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "ui/popup/PopupManner.h"
#include "ui/popup/PopupType.h"

namespace engine {
class Animation;
}  // namespace engine

namespace game {

/// What all popups have in common; they derive from `Popup` and sit on a prefab made of "PopupFrame". One
/// that only shows what its prefab says needs no class of its own: the prefab has this one.
///
/// A popup fills itself, opens with a clip, answers touches as soon as that is over, and closes once, whoever
/// asks for it and how often: then its clip plays, `OnClose` is raised, and its object is gone. Only the
/// reward of an advert may keep that a little longer, unseen.
class BasePopup : public Component {
 public:
    Signal<BasePopup&> OnClose;

    virtual PopupType Type() const { return PopupType::Default; }
    virtual PopupManner Manner() const { return {}; }
    /// Only PopupService calls it, once.
    void Open();
    virtual void Close();
    /// As a finger on its close button does, if one could reach that.
    void PressCloseButton();
    /// Without a clip, and whatever runs.
    void CloseAtOnce();
    /// Leads to that place. The popup melts away with the picture of the one that the player leaves.
    void LeaveFor(GameState place);
    bool IsClosing() const { return _isClosing; }

    void Destroyed() override { TellClosed(); }  // however it goes, others may wait for it

 protected:
    /// Shows the data that it was opened with. An exception means that there will be no such popup.
    virtual void Fill() {}
    /// Comes and goes; by default with the manner's clips. Whatever goes wrong here, the popup takes touches
    /// after the first, and is gone after the second.
    virtual Routine Opening();
    virtual Routine Closing();

    Animation& PopupAnimation() const;
    void SetInput(bool on);

 private:
    Routine RunOpening();
    Routine RunClosing();
    void TellClosed();
    void MeltScreen() const;
    bool IsWatchingAdvert() const;

    Optional<Button> _closeButton;
    BOOST_DESCRIBE_CLASS(BasePopup, (Component), (), (), (_closeButton))

    RoutineHandle _opening;
    ScreenClaim _screen;
    bool _isClosing = false, _isClosed = false;
};

}  // namespace game
