#pragma once

#include "core/analytics/AnalyticsSdk.h"
#include "core/GameManager.h"
#include "ui/ScreenClaim.h"

namespace game {

class ServiceCore;

/// The root of the game's one scene. The services are components on its object and below it: it registers
/// them in the order in which they stand there, has them started, gives a new player the first coins, and
/// enters the park.
///
/// It registers the services while the scene is being created, so a service gets itself ready in `Register`,
/// not in `Created`, which comes later.
class GameRoot : public GameManager {
 public:
    game::GameState GameState() const override { return _gameState; }
    void StartGameState(game::GameState state) override;
    bool AllInitialized() const override { return _allInitialized; }
    void OpenShopPopup(const std::string& target) override;
    void StartBlur() override { _blurred = {this, {.Blurs = true}}; }
    void EndBlur() override { _blurred = {}; }

    /// Learns only that the game is being played.
    AnalyticsSdk SocialNetwork{"SocialNetwork"};

    void Created() override;
    void AppPaused(bool paused) override;
    void CheckContent() const;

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
    std::int32_t _startCoins = 0, _startDiamonds = 200, _startEnergy = 100;
    BOOST_DESCRIBE_CLASS(GameRoot, (GameManager), (), (),
                         (_serviceCore, _startCoins, _startDiamonds, _startEnergy))

    game::GameState _gameState = game::GameState::MergeGrid;
    ScreenClaim _blurred;
    bool _allInitialized = false;
    bool _firstGamestart = false, _compensateForSaveDeletion = false;
};

}  // namespace game
