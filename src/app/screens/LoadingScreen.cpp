#include "app/screens/LoadingScreen.h"

#include "core/net/NetworkService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(LoadingScreen);

void LoadingScreen::Created() {
    _versionText->SetText("Version: " + App::Settings().Version);
    ShowUserId();
    ServiceCore::Instance->OnInitializationProgress.Add(this, &LoadingScreen::ShowProgress);
    ServiceCore::Instance->WhenStarted(this, &LoadingScreen::AllInitialized);
}

/// Another part of the world is loaded in two steps, and each gets half of the bar.
void LoadingScreen::AllInitialized() {
    GetService<BiomeService>().OnBiomeLoading.Add(this, [this](float share) { ShowProgress(share / 2); });
    auto& park = GetService<BeautifyService>();
    park.OnBiomeObjectsLoading.Add(this, [this](float share) { ShowProgress(0.5f + share / 2); });
    park.OnBiomeObjectsLoaded.Add(this, [this] { ShowProgress(1); });
}

void LoadingScreen::Cover() {
    SetActive(true);
    auto& wayIn = Need<Animation>();
    wayIn.PoseAt(wayIn.Length());
}

float LoadingScreen::FadeIn() {
    const bool covers = Object().Active();
    if (!covers) App::Stage().Melt(0.3);
    Cover();
    return covers ? 0 : Need<Animation>().Play();
}

float LoadingScreen::FadeOut() { return Need<Animation>().Play("LoadingScreen_FadeOut"); }

void LoadingScreen::ShowBiome(const BiomeData& biome) {
    _logo->SetActive(!biome.LogoSprite);
    _biomeLogo->SetActive(static_cast<bool>(biome.LogoSprite));
    _biomeLogo->SetSprite(biome.LogoSprite);
    ShowProgress(0);
}

void LoadingScreen::ShowLocked() {
    _progress->SetActive(false);
    _lockedText->SetActive(true);
}

void LoadingScreen::ShowProgress(float share) {
    _loadingSlider->SetValue(share);
    ShowUserId();  // the server may have told it by now
}

void LoadingScreen::ShowUserId() { _userId->SetText("User ID: " + GetService<NetworkService>().SupportId()); }

}  // namespace game
