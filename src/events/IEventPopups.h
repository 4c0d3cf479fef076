#pragma once

namespace game {

/// An event that shows itself to the player in popups: when it could start, when it has started, and when it
/// is over. `EventPopups` says when each may open; they are opened with `PopupService`, as any other.
class IEventPopups {
 public:
    virtual ~IEventPopups() = default;

    /// Not while its start popup is open, nor when the player has done all there is to do in it.
    virtual bool CanBeOffered() const = 0;
    /// Offers the event; the popup's button starts it.
    virtual void OpenStartPopup() = 0;
    /// The event itself. One without such a popup does nothing.
    virtual void OpenEventPopup() = 0;
    /// Its time is up. Most end here and now; one that ends when the player closes its end popup waits.
    virtual void EndForPopup() = 0;
    /// False when there is nothing to show.
    virtual bool OpenEndPopup() = 0;
};

}  // namespace game
