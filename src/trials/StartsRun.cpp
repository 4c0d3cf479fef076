#include "trials/StartsRun.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunFinished.h"
#include "runner/popups/PopupAlpacaRunNewItems.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(StartsRun);

void StartsRun::Created() {
    _again->OnClicked.Add(this, &StartsRun::Begin);
    _again->SetActive(false);
    ServiceCore::Instance->WhenStarted(this, &StartsRun::Begin);
}

Routine StartsRun::BeginAnew() {
    _again->SetActive(false);
    if (_run) _run->Object().Destroy();
    co_await Until{[this] { return !_run; }};
    GetService<UIService>().ShowHUDs(GameState::AlpacaRun);
    _screen = {this, {.HoldsAll = true, .InputMode = EventAlpacaRun::InputModeId}};
    _run = Instantiate(_place, Object());
    _run->ResultDue.Add(this, &StartsRun::ShowResult);
    if (Seed != 0) App::Random().Seed(Seed);
    _run->Begin(Conditions());
}

RunConditions StartsRun::Conditions() const {
    RunConditions conditions{.Animal = App::Content().Get<SelectableAnimal>(Animal),
                             .Boosters = Boosters,
                             .TrackerItem = TrackerItem,
                             .Tracks = Tracks,
                             .FirstMetre = FirstMetre};
    for (auto ability : AbilityTypes) conditions.Levels[ability] = Level;
    for (auto& item : App::Content().All<CollectibleItem>()) {
        const bool isHere = item->Tracks.empty() || std::ranges::any_of(item->Tracks, [&](TrackType track) {
                                return Contains(Tracks, track);
                            });
        if (isHere && item->Events.empty()) conditions.Items[item->Category].push_back(item);
    }
    return conditions;
}

/// As if there had never been a run before.
void StartsRun::ShowResult() {
    RunHaul haul{.Collected = _run->Player().PlayerInventory(), .Counts = true};
    for (auto& [item, count] : haul.Collected) {
        haul.Score += item->GetScore() * count;
        haul.UpgradeCurrency += item->GetUpgradeCurrency() * count;
        haul.NewItems.push_back(item);
    }
    _result->SetText(std::to_string(_run->Player().PlayerDistance()) + "m, " + std::to_string(haul.Score));
    const auto addUp = [this, haul] {
        if (!TakesPart()) return;  // the game ends
        _again->SetActive(true);
        auto& runner = _run->Player();
        GetService<PopupService>().OpenPopup<PopupAlpacaRunFinished>(
            {haul, runner.PlayerDistance(), runner.PlayerDistanceMax()});
    };
    if (haul.NewItems.empty()) return addUp();
    GetService<PopupService>().OpenPopup<PopupAlpacaRunNewItems>({haul.NewItems}).OnClose.Add(this, addUp);
}

}  // namespace game
