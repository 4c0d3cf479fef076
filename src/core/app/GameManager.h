#pragma once

#include <string>

#include "core/analytics/AnalyticsSdk.h"
#include "core/app/GameState.h"
#include "core/services/GetService.h"
#include "engine/scene/Component.h"

namespace game {

class BlurHelper;
class ServiceCore;

/// The root of the game's one scene. The services are components on its object and below it: it registers
/// them in the order in which they stand there, has them started, gives a new player the first coins, and
/// enters the park. From then on it says where the player is, and leads from one place to another:
///
///     GameManager::Instance->StartGameState(GameState::MergeGrid);
///
/// It registers the services while the scene is being created, so a service gets itself ready in `Register`,
/// not in `Created`, which comes later.
class GameManager : public Component {
 public:
    static Ref<GameManager> Instance;

    Signal<game::GameState> OnChangeGameState;

    game::GameState GameState() const { return _gameState; }
    /// Enters the place, also when the player is there already.
    void StartGameState(game::GameState state);
    /// The start is over, and the player has been let in.
    bool AllInitialized() const { return _allInitialized; }

    /// Blurs all that lies below the popups, and makes it sharp again. Popups do so by themselves; this is
    /// for what covers the screen without being one.
    void StartBlur();
    void EndBlur();
    /// Opens the shop at one of its offers, such as "DiamondBundles" where the player lacks diamonds.
    void OpenShopPopup(const std::string& target);

    /// Learns only that the game is being played.
    AnalyticsSdk SocialNetwork{"SocialNetwork"};

    void Created() override;
    void AppPaused(bool paused) override;

 private:
    void OnInputInitialized();
    void OnAllServicesInitialized();
    void CountStart();
    void GiveStartCurrencies();
    void ApplySettings();
    void BeginEnergyRegeneration();
    void CompensateForSaveDeletion();
    void CompensateOldVersions();
    void Enter(game::GameState state);
    void EnterPark();

    Ref<ServiceCore> _serviceCore;
    Ref<BlurHelper> _blur;
    std::int32_t _startCoins = 0, _startDiamonds = 200, _startEnergy = 100;
    BOOST_DESCRIBE_CLASS(GameManager, (Component), (), (),
                         (_serviceCore, _blur, _startCoins, _startDiamonds, _startEnergy))

    game::GameState _gameState = game::GameState::MergeGrid;
    bool _allInitialized = false;
    bool _firstGamestart = false, _compensateForSaveDeletion = false;
};

}  // namespace game
