#pragma once

#include "core/services/Service.h"
#include "park/data/BiomeData.h"
#include "ui/ScreenClaim.h"

namespace game {

/// The parts of the park's world, of which one is loaded at a time.
class BiomeService : public Service {
 public:
    /// Somebody wants to go there.
    Signal<const BiomeData&, game::BiomeType> OnBiomeStart;
    Signal<const BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeStartedLoading;
    Signal<float /*share*/> OnBiomeLoading;
    Signal<const BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeLoaded;

    /// The one that is loaded.
    game::BiomeType BiomeType() const { return game::BiomeType::Starter; }
    bool IsLoading() const { return bool(_journey); }
    void SetIsLoading(bool is);
    /// Asks for a change, which begins as soon as the screen has been covered.
    void StartBiomeChange(game::BiomeType) {}
    /// Changes at once.
    void ChangeBiome(game::BiomeType biome) {
        OnBiomeStartedLoading.Raise({.BiomeType = biome}, game::BiomeType::Starter);
    }

 private:
    BOOST_DESCRIBE_CLASS(BiomeService, (Service), (), (), ())

    ScreenClaim _journey;
};

}  // namespace game
