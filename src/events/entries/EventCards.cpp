#include "events/entries/EventCards.h"

#include <utility>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "events/core/EventService.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "ui/UIService.h"

namespace game {

REGISTER(EventCards);

void EventCards::AllRegistered() {
    auto& events = GetService<EventService>();
    events.OnEventEnded.Add(this, [this](IEvent& event) {
        if (auto card = std::exchange(_cards[event.EventSettings().Identifier()], nullptr))
            card->Object().Destroy();
    });
    for (auto* change : {&events.OnEventStarted, &events.OnEventEnded})
        change->Add(this, [] { GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget().NewRefresh(); });
}

std::vector<HeaderEntry> EventCards::HeaderEntries(SceneObject& row) {
    std::vector<HeaderEntry> entries;
    auto& events = GetService<EventService>();
    for (auto& identifier : events.ActiveEvents()) {
        BaseEvent& event = *events.Events().At(identifier);
        if (!event.HeaderEntry) continue;
        auto& card = _cards[identifier];
        if (!card) card = Instantiate(event.HeaderEntry, row);
        card->Setup(event);
        entries.push_back({.Place = HeaderPlace::Event, .Object = card->Object()});
    }
    return entries;
}

}  // namespace game
