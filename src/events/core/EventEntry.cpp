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

/// In two parts, or only the larger one where both are too long to be read on a card, as some languages' are.
void BaseEventEntry::ShowTimeLeft() {
    constexpr float Readable = 24;
    if (!_event) return;
    const std::string larger = TimerText(1);
    if (_timerText->Content() == larger) return;
    _timerText->SetText(TimerText(2));
    const auto& letters = _timerText->Layout().Letters;
    if (!letters.empty() && letters[0].Size < Readable) _timerText->SetText(larger);
}

std::string BaseEventEntry::TimerText(int maximumParts) const {
    return CountdownTo(_event->EndDate(), maximumParts);
}

}  // namespace game
