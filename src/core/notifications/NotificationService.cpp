#include "core/notifications/NotificationService.h"

#include "core/localization/Loca.h"
#include "engine/app/App.h"
#include "engine/app/Notifications.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(NotificationService);

std::int32_t NotificationService::SendNotification(const NotificationData& notification) {
    return App::Notifications().Schedule(
        {.Title = Loca::Get(LocaTable::Notifications, notification.TitleLocalizationKey),
         .Text = Loca::Filled(Loca::Get(LocaTable::Notifications, notification.TextLocalizationKey),
                              "$subject$", notification.Subject),
         .SmallIcon = notification.SmallIcon ? notification.SmallIcon : _smallIcon,
         .LargeIcon = notification.LargeIcon ? notification.LargeIcon : _largeIcon,
         .TriggerTime = notification.TriggerTime});
}

void NotificationService::DeleteNotification(std::int32_t identifier) {
    App::Notifications().Cancel(identifier);
}

void NotificationService::AppFocused(bool focused) {
    if (!focused) return AskForNotifications();
    App::Notifications().CancelAll();
    _notificationSet = false;
}

void NotificationService::AskForNotifications() {
    if (_allowNotifications && !std::exchange(_notificationSet, true)) OnNotification.Raise();
}

}  // namespace game
