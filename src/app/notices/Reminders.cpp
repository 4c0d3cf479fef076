#include "app/notices/Reminders.h"

#include "core/localization/Loca.h"
#include "core/notifications/NotificationService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/SourceMergeObject.h"
#include "ui/energy/EnergyRegeneration.h"

namespace game {

REGISTER(Reminders);

void Reminders::Begin() { GetService<NotificationService>().OnNotification.Add(this, &Reminders::Schedule); }

void Reminders::Schedule() {
    for (auto& [name, minutes] : _reminderMinutes) Send(name, TimeSpan::FromMinutes(minutes));
    TimeSpan untilFull = GetService<EnergyRegeneration>().TimeUntilFull();
    if (untilFull > TimeSpan()) Send("energy_refilled_notification", untilFull);
    for (auto& source : GetService<MergeGridService>().Grid().All<SourceMergeObject>()) {
        constexpr double shortest = 30;  // nobody is called back for less
        if (source->CurrentSpawnObjectCooldown < shortest) continue;
        Send("source_recharged_notification", TimeSpan::FromSeconds(source->CurrentSpawnObjectCooldown),
             Loca::Get(LocaTable::MergeObjectNames, source->TemplateId));
    }
}

void Reminders::Send(const std::string& name, TimeSpan fromNow, const std::string& subject) {
    GetService<NotificationService>().SendNotification({.TitleLocalizationKey = name + "_title",
                                                        .TextLocalizationKey = name + "_text",
                                                        .Subject = subject,
                                                        .TriggerTime = App::Clock().UtcNow() + fromNow});
}

}  // namespace game
