#pragma once

#include "core/services/Service.h"
#include "park/BiomeType.h"

namespace game {

struct BiomeData;

/// The parts of the park's world, of which one is loaded at a time.
class BiomeService : public Service {
 public:
    Signal<const BiomeData&, game::BiomeType> OnBiomeStart;
    Signal<const BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeStartedLoading;
    Signal<float> OnBiomeLoading;
    Signal<const BiomeData& /*newBiome*/, game::BiomeType /*oldBiome*/> OnBiomeLoaded;

    game::BiomeType BiomeType() const { return game::BiomeType::None; }
    bool IsLoading() const { return false; }

 private:
    BOOST_DESCRIBE_CLASS(BiomeService, (Service), (), (), ())
};

}  // namespace game
