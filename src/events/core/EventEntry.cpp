#include "events/core/EventEntry.h"

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "events/core/EventService.h"
#include "events/core/IEventPopups.h"

namespace game {

REGISTER(BaseEventEntry);

void BaseEventEntry::Created() {
    Need<Button>().OnClicked.Add(this, &BaseEventEntry::OpenEvent);
    GetService<ProcessService>().OnTick.Add(this, &BaseEventEntry::ShowTimeLeft);
    GetService<EventService>().OnEventUpdated.Add(this, [this](IEvent& event) {
        if (_event == dynamic_cast<BaseEvent*>(&event)) Refresh();
    });
}

void BaseEventEntry::Setup(BaseEvent& event) {
    _event = event;
    ShowPictures();
    Refresh();
    ShowTimeLeft();
}

void BaseEventEntry::OpenEvent() { dynamic_cast<IEventPopups&>(*_event).OpenEventPopup(); }

void BaseEventEntry::Refresh() {
    if (_progressText) _progressText->SetText(Progress());
    ShowWaiting(CountWaiting());
}

std::string BaseEventEntry::MarkText(std::int32_t waiting) const { return Loca::Number(waiting); }

/// It pops in when something begins to wait.
void BaseEventEntry::ShowWaiting(std::int32_t waiting) {
    if (!_mark) return;
    if (_markText) _markText->SetText(MarkText(waiting));
    if (_mark->Active() == (waiting > 0)) return;
    _mark->SetActive(waiting > 0);
    _mark->SetLocalScale(0);
    Tween(*_mark).Scale(1.1f, 0.25).Scale(1, 0.15);
}

void BaseEventEntry::ShowTimeLeft() {
    if (_event) _timerText->SetText(TimerText());
}

std::string BaseEventEntry::TimerText() const { return CountdownTo(_event->EndDate()); }

}  // namespace game
