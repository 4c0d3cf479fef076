#pragma once

#include "core/services/Service.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"

namespace game {

/// Calls players back who have left: after some time, when their energy is full again, and when a source on
/// the board is ready. After how many minutes stands in `reminderMinutes` (content/scenes/game.json), by the
/// stem of the two texts in the table "Notifications".
class Reminders : public Service {
 public:
    void CheckContent() const;
    /// The root calls it once, at the end of the start; nothing is scheduled before that.
    void Begin();

 private:
    void Schedule();
    void Send(const std::string& name, TimeSpan fromNow, const std::string& subject = "");

    /// How many minutes after the player has left. "reminder_hello" has the texts "reminder_hello_title" and
    /// "reminder_hello_text".
    Map<std::string, std::int32_t> _reminderMinutes;
    BOOST_DESCRIBE_CLASS(Reminders, (Service), (), (), (_reminderMinutes))
};

}  // namespace game
