#include "app/screens/TransitionHUD.h"

#include "animals/dressing/CustomizationService.h"
#include "app/screens/LoadingScreen.h"
#include "core/GameManager.h"
#include "core/localization/Loca.h"
#include "core/net/NetworkService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "story/scenes/CutsceneService.h"

namespace game {

REGISTER(TransitionHUD);

void TransitionHUD::Created() {
    ServiceCore::Instance->WhenStarted(_listener.get(), [this] { AllInitialized(); });
    GetService<NetworkService>().OnNoNetworkConnection.Add(_listener.get(), [this] {
        // Who started offline goes on playing offline.
        if (GetService<NetworkService>().IsConnectedToServer()) ShowLoadingScreenLocked();
    });
}

void TransitionHUD::AllInitialized() {
    Owner* listener = _listener.get();
    auto& biomes = GetService<BiomeService>();
    biomes.OnBiomeStart.Add(listener, [this](const BiomeData& biome, BiomeType) {
        _loadingScreen->ShowBiome(biome);
        Run(_loading, StartBiomeLoading(biome.BiomeType));
    });
    biomes.OnBiomeStartedLoading.Add(listener, [this](const BiomeData& biome, BiomeType oldBiome) {
        if (oldBiome != BiomeType::None) return;
        // The first one: nobody had to ask for it, and there is nothing yet to fade away from.
        _loading.Stop();
        _loadingScreen->ShowBiome(biome);
        _loadingScreen->Cover();
    });
    GetService<BeautifyService>().OnBiomeObjectsLoaded.Add(listener,
                                                           [this] { Run(_loading, FadeOutLoadingScreen()); });

    GetService<CutsceneService>().OnWaitForCutscene.Add(listener, [this](const CutsceneData& cutscene) {
        WaitForScene(cutscene.NewDay ? std::optional(cutscene.NewDayNumber) : std::nullopt);
    });
    GetService<CustomizationService>().OnWaitForCustomization.Add(listener, [this] { WaitForScene({}); });

    // Else the player is let in once it has loaded.
    if (!biomes.IsLoading()) Run(_loading, FadeOutLoadingScreen());
}

Routine TransitionHUD::FadeOutLoadingScreen() {
    co_await Seconds(_loadingScreen->FadeOut());
    App::Stage().Melt(0.3);
    _loadingScreen->SetActive(false);
    App::Stage().BlurAnew();  // a notice may have come before the park
}

Routine TransitionHUD::StartBiomeLoading(BiomeType biome) {
    co_await Seconds(_loadingScreen->FadeIn());
    GetService<BiomeService>().ChangeBiome(biome);
}

void TransitionHUD::WaitForScene(std::optional<std::int32_t> newDay) {
    App::Stage().Melt(0.3);  // the interface goes
    Run(_transition, StartTransition(newDay));
}

Routine TransitionHUD::StartTransition(std::optional<std::int32_t> newDay) {
    // When it replaces an earlier one, it goes on from the darkness that there is.
    _transitionImage->SetActive(true);
    if (_loadingScreen->Object().Active()) _transitionImage->SetAlpha(1);  // no glimpse of the place
    auto black = Tween(_transitionImage).Alpha(1, 1, Ease::InOutSine);
    auto text = WriteNewDay(newDay);
    co_await black;
    if (GameManager::Instance->GameState() != GameState::Beautify) {
        Guarded(*this, [] { GameManager::Instance->StartGameState(GameState::Beautify); });
    }
    co_await Seconds(1);
    co_await Tween(_transitionImage).Alpha(0, 1, Ease::InOutSine);
    _transitionImage->SetActive(false);
    co_await text;
    _transitionText->SetActive(false);
}

/// The text stays a second longer than the black, so that everybody can read it.
Tween TransitionHUD::WriteNewDay(std::optional<std::int32_t> day) {
    StopTweens(_transitionText);
    _transitionText->SetActive(day.has_value());
    if (!day) return {};
    _transitionText->SetText(
        Loca::Filled(Loca::Get(LocaTable::General, "transition_new_day"), "$day$", std::to_string(*day)));
    _transitionText->SetAlpha(1);
    return Tween(_transitionText).Wait(0.5).Type(2).Wait(1).Alpha(0, 0.5);
}

void TransitionHUD::ShowLoadingScreenLocked() {
    _listener.reset();
    StopRoutines();
    _transitionImage->SetActive(false);
    _transitionText->SetActive(false);
    _loadingScreen->ShowLocked();
    _loadingScreen->FadeIn();
    // Only a popup can say why, whatever goes on behind it.
    _locked = {this,
               {.Shows = Canvases{CanvasName::Popup}, .LocksWorld = true, .HoldsAll = true, .Final = true}};
}

void TransitionHUD::Run(RoutineHandle& place, Routine routine) {
    place.Stop();
    place = StartRoutine(std::move(routine));
}

}  // namespace game
