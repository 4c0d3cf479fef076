#include "trials/TrialEvent.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "events/EventService.h"
#include "trials/TrialPopup.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(TrialEvent);

void TrialEvent::Enter(Stage stage, float seconds) {
    _stage = stage;
    _until = App::Clock().UtcNow() + TimeSpan::FromSeconds(seconds);
}

bool TrialEvent::WakesUp() {
    if (_stage != Stage::Resting || App::Clock().UtcNow() < _until) return false;
    _stage = Stage::Possible;
    return true;
}

bool TrialEvent::MustEnd() const { return _stage == Stage::Active && App::Clock().UtcNow() >= _until; }

Routine TrialEvent::StartEvent() {
    if (LoadSeconds > 0) co_await Seconds(LoadSeconds);
    Enter(Stage::Active, _seconds);
    GetService<EventService>().OnEventStarted.Raise(*this);
}

void TrialEvent::EndEvent() {
    Enter(Stage::Resting, _rest);
    GetService<EventService>().OnEventEnded.Raise(*this);
}

Ref<BasePopup> TrialEvent::OpenStartPopup() {
    BasePopup& popup = Open("start", "Would you like to come?");
    if (Fails != "start") popup.OnClose.Add(this, [this] { StartRoutine(StartEvent()); });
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
                                                        .TextTitle = Settings.EventIdentifier,
                                                        .TextDescription = text,
                                                        .TextButton = "OK",
                                                        .OnButtonClicked = {this, ClosePopup}});
    popup.Object().SetName(Name() + " " + what);
    return popup;
}

}  // namespace game
