#include "app/screens/LoadingScreen.h"

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/net/NetworkService.h"
#include "core/services/IInitializationProgressService.h"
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

namespace {

/// "1,250.40": with two decimals, by which a slow line is seen to move, too.
std::string InMegabytes(std::int64_t bytes) {
    const std::int64_t hundredths = bytes / 10'000;
    return Loca::Number(hundredths / 100) + Loca::Get(LocaTable::General, "decimal_separator") +
           std::to_string(100 + hundredths % 100).substr(1);
}

}  // namespace

void LoadingScreen::Created() {
    ServiceCore::Instance->OnInitializationProgress.Add(this, &LoadingScreen::ShowProgress);
    ServiceCore::Instance->WhenStarted(this, &LoadingScreen::AllInitialized);
    for (auto& service : ServiceCore::Instance->Services())
        if (auto* loading = dynamic_cast<IInitializationProgressService*>(service.Get()))
            loading->OnDownloadProgressUpdated.Add(this, &LoadingScreen::ShowDownload);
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
    _screen = {this, {.HoldsPopups = true}};  // nobody would see them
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
    _downloads.Clear();
    ShowProgress(0);
}

void LoadingScreen::ShowLocked() {
    _progress->SetActive(false);
    _lockedText->SetActive(true);
}

void LoadingScreen::ShowProgress(float share) {
    _loadingSlider->SetValue(share);
    ShowVersion();  // the server may have told the player's ID by now
}

void LoadingScreen::ShowDownload(std::int64_t bytes, std::int64_t downloaded) {
    if (bytes <= 0) return;
    _downloads[bytes] = downloaded;
    std::int64_t all = 0, here = 0;
    for (auto& [size, part] : _downloads) all += size, here += part;
    _downloadingText->SetText(here < all ? InMegabytes(here) + "/" + InMegabytes(all) +
                                               Loca::Get(LocaTable::General, "megabytes")
                                         : "");
}

void LoadingScreen::ShowVersion() {
    if (!GetService<LocalizationService>().IsInitialized()) return;
    _versionText->SetText(
        Loca::Filled(Loca::Get(LocaTable::General, "version"), "$version$", App::Settings().Version));
    _userId->SetText(Loca::Filled(Loca::Get(LocaTable::General, "user_id"), "$id$",
                                  GetService<NetworkService>().SupportId()));
}

}  // namespace game
