#pragma once

#include <vector>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "park/data/BiomeData.h"
#include "ui/ScreenClaim.h"

namespace game {

/// The biomes: the parts of the park's world, of which one is there at a time. The road of a journey:
///
/// 1. Somebody calls `StartBiomeChange`, and the loading screen covers the game at `OnBiomeStart`.
/// 2. It calls `ChangeBiome`. `OnBiomeStartedLoading` is the last moment of the old place: the game is saved,
///    and all that stood there is destroyed.
/// 3. The new place is made and `OnBiomeLoaded` raised. `BeautifyService` then makes its objects what they
///    were when the player left, and the loading screen goes.
class BiomeService : public Service {
 public:
    /// Somebody wants to go there.
    Signal<const game::BiomeData&, game::BiomeType> OnBiomeStart;
    Signal<const game::BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeStartedLoading;
    Signal<float /*share*/> OnBiomeLoading;
    /// It is there, and none was before it when the game has just started.
    Signal<const game::BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeLoaded;

    /// The one that is there. During the start, the one that will be.
    game::BiomeType BiomeType() const { return _save.ActiveBiome; }
    /// Every one that authors have made.
    const Map<game::BiomeType, Shared<const game::BiomeData>>& BiomeData() const { return _biomeData; }
    /// The player may go there.
    bool IsUnlocked(const game::BiomeData& biome) const;

    /// What stands in the park lies below it, so places in the park are counted from there.
    const SceneObject& ParkWorld() const { return *_parkWorld; }
    /// The ground of the biome that is there, and all that stands on it.
    const SceneObject& BiomeScene() const { return *_biome; }

    /// From the moment somebody wants to leave until `OnBiomeLoaded` has been raised.
    bool IsLoading() const { return static_cast<bool>(_journey); }
    /// Asks for a change, which begins as soon as the screen has been covered. Nothing happens during another
    /// one.
    void StartBiomeChange(game::BiomeType biome);
    /// Changes at once. Throws before the first biome is there.
    void ChangeBiome(game::BiomeType biome);

    /// Makes the place in which the player was last. The park waits for it as it starts.
    Routine LoadFirstBiome();

    void Register() override;
    void AllRegistered() override;
    void CheckContent() const;

 private:
    struct BiomeSaveData {
        game::BiomeType ActiveBiome = game::BiomeType::Starter;
        BOOST_DESCRIBE_CLASS(BiomeSaveData, (), (ActiveBiome), (), ())
    };

    Routine Load(game::BiomeType oldBiome);

    Ref<SceneObject> _parkWorld;
    std::vector<game::BiomeType> _allowedBiomesForStartLoad;
    BiomeSaveData _save;  // scenes may say where a new player begins
    BOOST_DESCRIBE_CLASS(BiomeService, (Service), (), (), (_parkWorld, _allowedBiomesForStartLoad, _save))

    Map<game::BiomeType, Shared<const game::BiomeData>> _biomeData;
    Ref<SceneObject> _biome;
    ScreenClaim _journey;
};

}  // namespace game
