#pragma once

#include "core/Engine.h"
#include "events/core/IEvent.h"
#include "ui/popup/BasePopup.h"

namespace game {

/// An event that shows itself to the player. `EventPopups` says when each of its popups may open, and looks
/// after the turns of the events; the event opens them with `PopupService`, as any other:
///
///     Ref<BasePopup> EventWheel::OpenStartPopup() {
///         return GetService<PopupService>().OpenPopup<PopupWheelStart>({.Event = *this}, PopupLayer::Event);
///     }
class IEventPopups : public virtual IEvent {
 public:
    /// Not when the player has done all there is to do in it.
    virtual bool CanBeOffered() const { return true; }
    /// Offers the event. However the popup is closed, it then has the EventService start the event,
    /// which may take some seconds: mostly with `StartAfterScene`.
    virtual Ref<BasePopup> OpenStartPopup() = 0;
    /// The event itself, which has just started.
    virtual void OpenEventPopup() {}

    /// Most events end as soon as their time is up. One that pays its rewards when the player closes the end
    /// popup ends there, and answers true.
    virtual bool EndsWithPopup() const { return false; }
    /// Says goodbye, which lasts until that popup has closed. None when there is nothing to show. An event
    /// that ends with its popup answers none as long as the player is busy in it, and is asked again.
    virtual Ref<BasePopup> OpenEndPopup() = 0;
};

}  // namespace game
