#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/paint/Picture.h"

namespace engine {

struct Notification {
    std::string Title, Text;
    Sprite SmallIcon, LargeIcon;  // some desktops show only the large one
    DateTime TriggerTime;
    std::int32_t Identifier = 0;  // given when it is scheduled
};

/// Notices that the player's system shows at their time, outside of the game. While the game runs, minimised
/// or behind other windows, it keeps them itself. At its end it leaves the rest to systemd, until the player
/// logs out or plays again; a desktop without that drops them. Those that it still shows when the player is
/// back go, too. A game without a window just logs them.
class Notifications {
 public:
    std::int32_t Schedule(Notification notification);
    void Cancel(std::int32_t identifier);
    /// Also those that have been shown.
    void CancelAll();
    const std::vector<Notification>& Scheduled() const { return _scheduled; }

    /// Shows those whose time has come. Called by the application, also in a pause.
    void EveryFrame(DateTime utcNow);
    /// Called by the application at its end, and at its next start.
    void LeaveToSystem(DateTime utcNow);
    void TakeFromSystem();

 private:
    std::vector<Notification> _scheduled;
    std::int32_t _lastIdentifier = 0;
};

}  // namespace engine
