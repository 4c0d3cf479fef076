#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"

namespace engine {

struct Notification {
    std::string Title, Text;
    DateTime TriggerTime;
    std::int32_t Identifier = 0;  // given when it is scheduled
};

/// Notices that the player's system shows at their time, outside of the game. A desktop has nobody to keep
/// them, so they appear only while the game runs, minimised or behind other windows; closing it drops them. A
/// game without a window just logs them.
class Notifications {
 public:
    std::int32_t Schedule(Notification notification);
    void Cancel(std::int32_t identifier);
    void CancelAll() { _scheduled.clear(); }
    const std::vector<Notification>& Scheduled() const { return _scheduled; }

    /// Shows those whose time has come. Called by the application, also in a pause.
    void EveryFrame(DateTime utcNow);

 private:
    std::vector<Notification> _scheduled;
    std::int32_t _lastIdentifier = 0;
};

}  // namespace engine
