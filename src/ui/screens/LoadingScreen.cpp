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
    ShowUserId();
}

void LoadingScreen::Started() {
    ServiceCore::Instance->OnInitializationProgress.Add(this, &LoadingScreen::InitializationProgress);
}

void LoadingScreen::InitializationProgress(float progress) {
    _loadingSlider->SetValue(progress);
    ShowUserId();  // the server may have told it by now
}

void LoadingScreen::ShowUserId() { _userId->SetText("User ID: " + GetService<NetworkService>().SupportId()); }

}  // namespace game
