#include "ui/screens/TransitionHUD.h"

#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(TransitionHUD);

void TransitionHUD::Started() {
    ServiceCore::Instance->OnAllInitialized.Add(this, &TransitionHUD::AllInitialized);
}

void TransitionHUD::AllInitialized() { _loadingScreen->SetActive(false); }

void TransitionHUD::ShowLoadingScreenLocked() { _loadingScreen->SetActive(true); }

}  // namespace game
