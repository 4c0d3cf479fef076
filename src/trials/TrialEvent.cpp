#include "trials/TrialEvent.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "trials/TrialPopup.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(TrialEvent);
REGISTER(TrialEventEntry);

void TrialEvent::Listen() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(&DuringEvent(), [this] { TellUpdated(); });
}

Routine TrialEvent::LoadAndStart() {
    if (LoadSeconds > 0) co_await Seconds(LoadSeconds);
    GetService<EventService>().StartEvent(EventSettings().Identifier());
}

std::optional<AnnounceAbleData> TrialEvent::AnnouncementData() const {
    const DateTime now = App::Clock().UtcNow();
    if (_announced <= now) return std::nullopt;
    return AnnounceAbleData{now, _announced};
}

Ref<BasePopup> TrialEvent::OpenStartPopup() {
    BasePopup& popup = Open("start", "Would you like to come?");
    if (Fails != "start") popup.OnClose.Add(this, [this] { StartRoutine(LoadAndStart()); });
    return popup;
}

Ref<BasePopup> TrialEvent::OpenEndPopup() {
    if (!SaysGoodbye) return {};
    BasePopup& popup = Open("end", "It was nice to see you there. Come again!");
    if (_endsWithPopup && Fails != "end") popup.OnClose.Add(this, &TrialEvent::EndEvent);
    return popup;
}

BasePopup& TrialEvent::Open(const std::string& what, const std::string& text) {
    auto& popups = GetService<PopupService>();
    if (Fails == what) {
        return popups.OpenPopup<TrialPopup>(
            {.Type = PopupType::NonStackable,
             .OnFill = {this, [] { throw std::runtime_error("It can't be shown"); }}});
    }
    BasePopup& popup = popups.OpenPopup<PopupStandard>({.Type = PopupType::NonStackable,
                                                        .TextTitle = EventSettings().Identifier(),
                                                        .TextDescription = text,
                                                        .TextButton = "OK",
                                                        .OnButtonClicked = {this, ClosePopup}});
    popup.Object().SetName(Name() + " " + what);
    return popup;
}

std::string TrialEventEntry::Progress() const { return Loca::Number(CountWaiting()) + "/5"; }

std::int32_t TrialEventEntry::CountWaiting() const {
    return GetService<InventoryService>().GetInventoryItemStackableAmount("Ticket");
}

}  // namespace game
