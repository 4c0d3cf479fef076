#include "trials/StartsRun.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunFinished.h"
#include "runner/popups/PopupAlpacaRunNewItems.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/CollectibleScript.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunTheme.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(StartsRun);

namespace {

template <class T>
std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto& asset : App::Content().All<T>()) names.push_back(asset->Name());
    return names;
}

/// The one that follows in the list, and after the last one the first.
template <class T>
T After(const T& value, const std::vector<T>& all) {
    const auto found = std::ranges::find(all, value);
    return found == all.end() || found + 1 == all.end() ? all.front() : *(found + 1);
}

}  // namespace

void StartsRun::Created() {
    const auto offer = [this](Button& button, auto change) {
        button.OnClicked.Add(this, [this, change] {
            change();
            ShowChoices();
        });
    };
    offer(*_animal, [this] { Animal = After(Animal, Names<SelectableAnimal>()); });
    offer(*_level, [this] { Level = Level % 6 + 1; });
    offer(*_track, [this] {
        std::vector<std::vector<TrackType>> all;
        for (auto& theme : App::Content().All<RunTheme>()) all.push_back({theme->Track});
        all.push_back({TrackType::Winter, TrackType::Starter});  // one after another
        Tracks = After(Tracks, all);
    });
    offer(*_occasion, [this] {
        using Events = std::vector<EventType>;
        this->Events = After(this->Events, {Events(), {EventType::Halloween}, {EventType::Christmas}});
    });
    offer(*_metre, [this] { FirstMetre = After(FirstMetre, std::vector{0, 70, 190}); });
    offer(*_boosters, [this] {
        Boosters = Boosters.empty() ? std::vector(std::begin(BoosterItems), std::end(BoosterItems))
                                    : std::vector<BoosterItem>();
    });
    _again->OnClicked.Add(this, &StartsRun::Begin);
    _choices->SetActive(false);
    ServiceCore::Instance->WhenStarted(this, &StartsRun::Begin);
}

Routine StartsRun::BeginAnew() {
    _choices->SetActive(false);
    if (_run) _run->Object().Destroy();
    co_await Until{[this] { return !_run; }};
    GetService<UIService>().ShowHUDs(GameState::AlpacaRun);
    _screen = {this, {.HoldsAll = true, .InputMode = EventAlpacaRun::InputModeId}};
    _run = Instantiate(_place, Object());
    _run->ResultDue.Add(this, &StartsRun::ShowResult);
    if (Seed != 0) App::Random().Seed(Seed);
    _run->Begin(Conditions());
}

void StartsRun::Stop() {
    StopRoutines();
    _choices->SetActive(false);
    if (_run) {
        _run->SetActive(false);  // it would go on until the end of the frame
        _run->Object().Destroy();
    }
    _screen = {};
    GetService<UIService>().ShowHUDs(GameState::Beautify);
}

RunConditions StartsRun::Conditions() const {
    RunConditions conditions{.Animal = App::Content().Get<SelectableAnimal>(Animal),
                             .Boosters = Boosters,
                             .TrackerItem = TrackerItem,
                             .Tracks = Tracks,
                             .Events = Events,
                             .FirstMetre = FirstMetre};
    for (auto ability : AbilityTypes) {
        const auto* trained = Trained.Find(ability);
        conditions.Levels[ability] = trained ? *trained : Level;
    }
    const std::int32_t metres =
        conditions.Animal->GetAbilityValue(AbilityType::Shoe, conditions.Levels[AbilityType::Shoe]);
    conditions.FirstMetre = std::min(FirstMetre, metres - 50);  // a shorter run would be none
    for (auto& item : App::Content().All<CollectibleItem>()) {
        if (item->LiesIn(Tracks, Events)) conditions.Items[item->Category].push_back(item);
    }
    return conditions;
}

/// As if there had never been a run before.
void StartsRun::ShowResult() {
    RunHaul haul = RunHaul::Of(_run->Player().PlayerInventory());
    haul.Counts = true;
    for (auto& [item, count] : haul.Collected) haul.NewItems.push_back(item);
    _result->SetText(std::to_string(_run->Player().PlayerDistance()) + "m, " + std::to_string(haul.Score));
    const auto addUp = [this, haul] {
        if (!TakesPart()) return;  // the game ends
        _choices->SetActive(true);
        ShowChoices();
        auto& runner = _run->Player();
        GetService<PopupService>().OpenPopup<PopupAlpacaRunFinished>(
            {haul, runner.PlayerDistance(), runner.PlayerDistanceMax()});
    };
    if (haul.NewItems.empty()) return addUp();
    GetService<PopupService>().OpenPopup<PopupAlpacaRunNewItems>({haul.NewItems}).OnClose.Add(this, addUp);
}

void StartsRun::ShowChoices() {
    const auto show = [](Button& button, const std::string& text) {
        button.Object().Find("label")->Need<Text>().SetText(text);
    };
    show(*_animal, Animal);
    show(*_level, "Level " + std::to_string(Level));
    show(*_track, Tracks.size() > 1 ? "Thaw" : NameOf(Tracks.front()));
    show(*_occasion, Events.empty() ? "No feast" : NameOf(Events.front()));
    show(*_metre, "From " + std::to_string(FirstMetre) + "m");
    show(*_boosters, Boosters.empty() ? "Alone" : "Boosters");
}

}  // namespace game
