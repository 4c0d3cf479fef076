#include "runner/run/RunOfEvent.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(RunOfEvent);

void RunOfEvent::Started() {
    _event = GetService<EventService>().GetEventOfType<EventAlpacaRun>();
    if (!_event || !_event->IsInRun()) return;
    auto& run = Need<AlpacaRunHelper>();
    run.GameOver.Add(this, [this] { _event->FinishRun(Need<AlpacaRunHelper>().Player().PlayerInventory()); });
    run.ResultDue.Add(this, [this] {
        auto& runner = Need<AlpacaRunHelper>().Player();
        _event->ShowHaul(runner.PlayerDistance(), runner.PlayerDistanceMax());
    });
    const auto& choice = _event->Choice();
    run.Begin({.Animal = _event->RunAnimalData(),
               .Levels = _event->RunAnimalSaveData(),
               .Boosters = choice.IsTestRun ? std::vector<BoosterItem>() : choice.Boosters,
               .TrackerItem = choice.TrackerItem,
               .Tracks = _event->CurrentEventTemplate().RunTracks,
               .Events = _event->CurrentEventTemplate().RunEvents,
               .Items = _event->GetActiveCollectibleItems()});
}

}  // namespace game
