#pragma once

#include "core/notifications/NotificationService.h"
#include "core/services/Service.h"
#include "engine/base/Map.h"

namespace game {

/// Calls players back who have left: after some time, when their energy is full again, and when a source on
/// the board is ready. After how many minutes stands in `reminderNotifications` (content/scenes/game.json),
/// by the stem of the two texts in the table "Notifications".
class Reminders : public Service {
 public:
    void CheckContent() const;
    /// The root calls it once, at the end of the start; nothing is scheduled before that.
    void Begin();

 private:
    struct Reminder {
        std::int32_t TriggerMinutes = 0;      // after the player has left
        OrNone<Sprite> SmallIcon, LargeIcon;  // in place of those that all notices have
        BOOST_DESCRIBE_CLASS(Reminder, (), (TriggerMinutes, SmallIcon, LargeIcon), (), ())
        static constexpr std::string_view Needed[] = {"TriggerMinutes"};
    };

    void Schedule();
    void Send(const std::string& name, TimeSpan fromNow, NotificationData notification = {});

    /// "reminder_hello" has the texts "reminder_hello_title" and "reminder_hello_text".
    Map<std::string, Reminder> _reminderNotifications;
    BOOST_DESCRIBE_CLASS(Reminders, (Service), (), (), (_reminderNotifications))
};

}  // namespace game
