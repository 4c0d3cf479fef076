#include "core/app/GameManager.h"

#include "core/save/SaveService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(GameManager);

Ref<GameManager> GameManager::Instance;

void GameManager::Created() {
    Instance = this;
    for (IService* service : Object().AllInChildren<IService>()) _serviceCore->RegisterService(*service);
    _serviceCore->AllRegistered();
    _serviceCore->OnAllInitialized.Add(this, &GameManager::OnAllServicesInitialized);
    _serviceCore->Initialize();
}

void GameManager::OpenShopPopup(const std::string& target) { Log::Info("Opens the shop at " + target); }

void GameManager::OnAllServicesInitialized() {
    _serviceCore->OnAllInitialized.Remove(this, &GameManager::OnAllServicesInitialized);
    GetService<SaveService>().AllowSaving();
    if (_loadingScreen) _loadingScreen->Destroy();
}

}  // namespace game
