#include "ui/screens/LoadingScreen.h"

#include "core/services/ServiceCore.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "net/NetworkService.h"

namespace game {

REGISTER(LoadingScreen);

void LoadingScreen::Created() {
    _versionText->SetText("Version: " + App::Settings().Version);
    _userId->SetText("User ID: " + GetService<NetworkService>().SupportId());
}

void LoadingScreen::Started() {
    ServiceCore::Instance->OnInitializationProgress.Add(this, &LoadingScreen::InitializationProgress);
}

void LoadingScreen::InitializationProgress(float progress) { _loadingSlider->SetValue(progress); }

}  // namespace game
