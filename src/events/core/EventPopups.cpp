#include "events/core/EventPopups.h"

#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "ui/popup/PopupGate.h"

namespace game {

REGISTER(EventPopups);

void EventPopups::AllRegistered() {
    auto& events = GetService<EventService>();
    events.OnEventCanStart.Add(this, &EventPopups::OnEventCanStart);
    events.OnEventStarted.Add(this, &EventPopups::OnEventStarted);
    events.OnEventCanEnd.Add(this, &EventPopups::OnEventCanEnd);
    events.OnEventEnded.Add(this, &EventPopups::OnEventEnded);
    GetService<ProcessService>().OnTimePassed.Add(this, [this] {
        if (!std::exchange(_givenUp, {}).empty()) LetNextStart();
    });
    GetService<SaveService>().Keep(this, "EventPopupsSaveData", &EventPopups::_save);
    ServiceCore::Instance->OnAllInitialized.Add(this, &EventPopups::ResumeGoodbyes);
}

void EventPopups::OnEventCanStart(IEvent& event) {
    auto* offered = dynamic_cast<IEventPopups*>(&event);
    if (!offered || _startingEvent || !_endingEvents.empty()) return;
    if (Contains(_givenUp, offered) || !offered->CanBeOffered()) return;
    GetService<EventService>().SetIsAnyEventStartingOrEnding(true);
    _startingEvent = offered;
    GetService<PopupGate>().Open({this, [this, offered = _startingEvent] { StartRoutine(Offer(offered)); }});
}

Routine EventPopups::Offer(Ref<IEventPopups> event) {
    Ref<BasePopup> popup;
    if (!Try(*event, [&] { popup = event->OpenStartPopup(); })) co_return;
    co_await Until{[&] { return !popup; }};
    constexpr double LongestLoading = 10;  // some load what they show before they start
    const double latest = App::Clock().GameSeconds() + LongestLoading;
    co_await Until{[&] { return _startingEvent != event || App::Clock().GameSeconds() > latest; }};
    if (_startingEvent == event) GiveUp(*event);
}

void EventPopups::OnEventStarted(IEvent& event) {
    // An event may start another one of its category in its place.
    if (!_startingEvent || _startingEvent->EventSettings().Category() != event.EventSettings().Category()) {
        return;
    }
    _startingEvent = nullptr;
    if (Ref<IEventPopups> started = dynamic_cast<IEventPopups*>(&event)) {
        Guarded(*this, [&] {
            GetService<PopupGate>().Open({this, [started] { started->OpenEventPopup(); }});
        });
    }
    LetNextStart();
}

void EventPopups::OnEventCanEnd(IEvent& event) {
    auto* ending = dynamic_cast<IEventPopups*>(&event);
    if (!ending || Contains(_endingEvents, ending) || Contains(_givenUp, ending)) return;
    GetService<EventService>().SetIsAnyEventStartingOrEnding(true);
    _endingEvents.push_back(ending);
    if (!ending->EndsWithPopup()) {
        if (!Try(*ending, [&] { ending->EndEvent(); })) return;
        _save.UnsaidGoodbyes.push_back(event.EventSettings().Identifier());
    }
    WaitForGoodbye(ending);
}

void EventPopups::ResumeGoodbyes() {
    auto& events = GetService<EventService>();
    for (auto& identifier : std::exchange(_save.UnsaidGoodbyes, {})) {
        auto* found = events.Events().Find(identifier);
        auto* ended = found ? dynamic_cast<IEventPopups*>(found->Get()) : nullptr;
        if (!ended || events.IsActive(*ended)) continue;
        _save.UnsaidGoodbyes.push_back(identifier);
        if (Contains(_endingEvents, ended)) continue;  // it has ended in this moment
        events.SetIsAnyEventStartingOrEnding(true);
        _endingEvents.push_back(ended);
        WaitForGoodbye(ended);
    }
}

void EventPopups::WaitForGoodbye(Ref<IEventPopups> event) {
    GetService<PopupGate>().Open({this, [this, event] { StartRoutine(SayGoodbye(event)); }});
}

Routine EventPopups::SayGoodbye(Ref<IEventPopups> event) {
    Ref<BasePopup> popup;
    if (!Try(*event, [&] { popup = event->OpenEndPopup(); })) co_return;
    if (!popup && event->EndsWithPopup()) {
        co_await Seconds(1);  // the player is still busy in it
        if (Contains(_endingEvents, event)) WaitForGoodbye(event);
        co_return;
    }
    co_await Until{[&] { return !popup; }};
    if (event->EndsWithPopup() && Contains(_endingEvents, event)) co_return GiveUp(*event);
    Finish(*event);
}

void EventPopups::OnEventEnded(IEvent& event) {
    auto* ended = dynamic_cast<IEventPopups*>(&event);
    if (ended && ended->EndsWithPopup()) Finish(*ended);
}

bool EventPopups::Try(IEventPopups& event, const std::function<void()>& part) {
    try {
        part();
        return true;
    } catch (...) {
        LogCurrentException(ClassName(*this));
        GiveUp(event);
        return false;
    }
}

void EventPopups::GiveUp(IEventPopups& event) {
    _givenUp.push_back(event);
    if (_startingEvent == &event) _startingEvent = nullptr;
    std::erase(_endingEvents, &event);
    LetNextStart();
}

void EventPopups::Finish(IEventPopups& event) {
    std::erase(_save.UnsaidGoodbyes, event.EventSettings().Identifier());
    if (std::erase(_endingEvents, &event)) LetNextStart();
}

/// Has the EventService offer what it could not offer until now.
void EventPopups::LetNextStart() {
    if (!_startingEvent && _endingEvents.empty()) {
        GetService<EventService>().SetIsAnyEventStartingOrEnding(false);
    }
}

}  // namespace game
