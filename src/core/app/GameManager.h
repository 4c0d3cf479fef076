#pragma once

#include <string>

#include "core/process/Process.h"
#include "engine/scene/Component.h"

namespace game {

class ServiceCore;

/// The root of the game's one scene. The services are components on its object and below it: it registers
/// them in the order in which they stand there, has them started, and takes the loading screen away when all
/// of them have.
///
/// It does so while the scene is being created, so a service gets itself ready in `Register`, not in
/// `Created`, which comes later.
class GameManager : public Component {
 public:
    static Ref<GameManager> Instance;

    Signal<> OnAppQuit;

    /// Opens the shop at one of its offers, such as "DiamondBundles" where the player lacks diamonds.
    void OpenShopPopup(const std::string& target);
    /// What brings the next energy, or none.
    Shared<Process> CurrentEnergyRefillProcess() const { return {}; }

    void Created() override;
    void AppQuitting() override { OnAppQuit.RaiseGuarded(); }

 private:
    void OnAllServicesInitialized();

    Ref<ServiceCore> _serviceCore;
    Optional<SceneObject> _loadingScreen;
    BOOST_DESCRIBE_CLASS(GameManager, (Component), (), (), (_serviceCore, _loadingScreen))
};

}  // namespace game
