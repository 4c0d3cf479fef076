#include "runner/window/PopupAlpacaRun.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunTutorial.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(PopupAlpacaRun);

void PopupAlpacaRun::Fill() {
    auto& events = GetService<EventService>();
    auto* event = events.Events().Find(Data().EventIdentifier);
    if (!event || !events.IsActive(**event)) return CloseAtOnce();
    events.OnEventUpdated.Add(this, &PopupAlpacaRun::ShowMarks);
    GetService<ProcessService>().OnTick.Add(this, &PopupAlpacaRun::Tick);
    ShowMarks();
}

/// A new day brings a present, or the end.
void PopupAlpacaRun::Tick() { TheRace().IsRunning() ? ShowMarks() : Close(); }

void PopupAlpacaRun::ShowMarks() {
    _itemRewardIndicator->SetActive(TheRace().IsAnyItemRewardClaimable());
    _freeRewardIndicator->SetActive(TheRace().IsFreeRewardClaimable());
}

Routine PopupAlpacaRun::Opening() {
    co_await Popup::Opening();
    auto& statistics = GetService<StatisticService>();
    if (statistics.GetStatisticAmount("AlpacaRun_FirstStart") > 0) co_return;
    GetService<PopupService>().OpenPopup<PopupAlpacaRunTutorial>({.EnableTestRun = true});
    statistics.IncreaseStatistic("AlpacaRun_FirstStart", 1);
}

/// What lies over it goes along, but not what begins as it closes, such as a dialogue.
void PopupAlpacaRun::Close() {
    if (!std::exchange(_leaves, true)) GetService<PopupService>().CloseAllPopup();
    Popup::Close();
}

}  // namespace game
