#include "core/app/Reminders.h"

#include "core/app/EnergyRegeneration.h"
#include "core/notifications/NotificationService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(Reminders);

void Reminders::Begin() { GetService<NotificationService>().OnNotification.Add(this, &Reminders::Schedule); }

void Reminders::Schedule() {
    for (auto& [name, minutes] : _reminderMinutes) Send(name, TimeSpan::FromMinutes(minutes));
    TimeSpan untilFull = GetService<EnergyRegeneration>().TimeUntilFull();
    if (untilFull > TimeSpan()) Send("energy_refilled_notification", untilFull);
}

void Reminders::Send(const std::string& name, TimeSpan fromNow) {
    GetService<NotificationService>().SendNotification({.TitleLocalizationKey = name + "_title",
                                                        .TextLocalizationKey = name + "_text",
                                                        .TriggerTime = App::Clock().UtcNow() + fromNow});
}

}  // namespace game
