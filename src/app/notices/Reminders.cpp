#include "app/notices/Reminders.h"

#include <stdexcept>

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "merge/objects/SourceMergeObject.h"
#include "ui/energy/EnergyRegeneration.h"

namespace game {

REGISTER(Reminders);

namespace {

constexpr const char *EnergyRefilled = "energy_refilled_notification",
                     *SourceRecharged = "source_recharged_notification";

}  // namespace

void Reminders::CheckContent() const {
    auto check = [](const std::string& name) {
        for (const char* part : {"_title", "_text"}) CheckText("Notifications", name + part);
    };
    for (auto& [name, reminder] : _reminderNotifications) {
        check(name);
        if (reminder.TriggerMinutes < 1) throw std::runtime_error(name + " needs its TriggerMinutes");
    }
    for (const char* name : {EnergyRefilled, SourceRecharged}) check(name);
}

void Reminders::Begin() { GetService<NotificationService>().OnNotification.Add(this, &Reminders::Schedule); }

void Reminders::Schedule() {
    for (auto& [name, reminder] : _reminderNotifications) {
        Send(name, TimeSpan::FromMinutes(reminder.TriggerMinutes),
             {.SmallIcon = reminder.SmallIcon, .LargeIcon = reminder.LargeIcon});
    }
    TimeSpan untilFull = GetService<EnergyRegeneration>().TimeUntilFull();
    if (untilFull > TimeSpan()) Send(EnergyRefilled, untilFull);
    for (auto& source : GetService<MergeGridService>().Grid().All<SourceMergeObject>()) {
        constexpr double shortest = 30;  // nobody is called back for less
        if (source->CurrentSpawnObjectCooldown < shortest) continue;
        const std::string ownText = source->TemplateId + "_recharged_notification_text";
        const bool hasOwn = GetService<LocalizationService>().FindText("Notifications", ownText);
        Send(SourceRecharged, TimeSpan::FromSeconds(source->CurrentSpawnObjectCooldown),
             {.TextLocalizationKey = hasOwn ? ownText : "",
              .Subject = Loca::Get(LocaTable::MergeObjectNames, source->TemplateId)});
    }
}

void Reminders::Send(const std::string& name, TimeSpan fromNow, NotificationData notification) {
    notification.TitleLocalizationKey = name + "_title";
    if (notification.TextLocalizationKey.empty()) notification.TextLocalizationKey = name + "_text";
    notification.TriggerTime = App::Clock().UtcNow() + fromNow;
    GetService<NotificationService>().SendNotification(notification);
}

}  // namespace game
