#pragma once

#include "core/services/InitializableService.h"
#include "engine/base/DateTime.h"
#include "engine/paint/Picture.h"

namespace game {

/// The keys are those of texts in the table "Notifications".
struct NotificationData {
    std::string TitleLocalizationKey, TextLocalizationKey;
    std::string Subject;  // takes the place of "$subject$" in the text
    DateTime TriggerTime;
    Sprite SmallIcon, LargeIcon;  // in place of those that all notices have
};

/// Reminds players who are away of what waits for them. Whoever has something to say subscribes to
/// `OnNotification` and sends it then; once the player is back, all of it is cancelled:
///
///     notifications.SendNotification({.TitleLocalizationKey = "offer_ending_soon_notification_title",
///                                     .TextLocalizationKey = "offer_ending_soon_notification_text",
///                                     .TriggerTime = offer.EndDate - TimeSpan::FromHours(1)});
///
/// One that only depends on the time away needs no code: see `Reminders`.
class NotificationService : public InitializableService {
 public:
    /// The player leaves the game, or quits. It comes once for each time away, and never while the player has
    /// switched notices off.
    Signal<> OnNotification;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    bool AllowNotifications() const { return _allowNotifications; }
    void SetAllowNotifications(bool allow) { _allowNotifications = allow; }

    /// The texts are in the language of this moment. Returns the notice's identifier.
    std::int32_t SendNotification(const NotificationData& notification);
    void DeleteNotification(std::int32_t identifier);

    void AppFocused(bool focused) override;
    void AppQuitting() override { AskForNotifications(); }

 private:
    void AskForNotifications();

    Sprite _smallIcon, _largeIcon;
    BOOST_DESCRIBE_CLASS(NotificationService, (InitializableService), (), (), (_smallIcon, _largeIcon))

    bool _allowNotifications = false;  // until the start has read what the player chose
    bool _notificationSet = false;     // since the player left
};

}  // namespace game
