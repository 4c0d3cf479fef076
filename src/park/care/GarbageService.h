#pragma once

#include "core/services/Service.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "park/data/BiomeType.h"

namespace game {

class GarbageSpots;

/// How much garbage people dropped in a place on one day.
struct GarbageSpawnData {
    game::BiomeType BiomeType = game::BiomeType::None;
    std::int32_t SpawnedAmount = 0, RemovedAmount = 0;
    DateTime LastSpawnedTime;
    BOOST_DESCRIBE_CLASS(GarbageSpawnData, (), (BiomeType, SpawnedAmount, RemovedAmount, LastSpawnedTime), (),
                         ())
};

/// Lets garbage gather in the park once it has opened to visitors: a piece now and then while it is open, and
/// some for the time away. What is left of it lies there again when the player comes back on the same day,
/// but elsewhere; a new day begins clean, as soon as the place is loaded. How much of it there is and where,
/// the place says with `GarbageSpots`.
class GarbageService : public Service {
 public:
    /// A piece has been cleaned up there: that brings visitors sooner.
    Signal<Vector3> OnGarbageCleaned;

    void AllRegistered() override;

 private:
    struct GarbageServiceSaveData {
        Map<game::BiomeType, game::GarbageSpawnData> GarbageSpawnData;
        BOOST_DESCRIBE_CLASS(GarbageServiceSaveData, (), (GarbageSpawnData), (), ())
    };

    void BiomeLoaded();
    void Tick();
    void TimePassed(double seconds);
    bool SpawnGarbage();
    bool SpawnGarbageObject();
    game::GarbageSpawnData& Today();

    BOOST_DESCRIBE_CLASS(GarbageService, (Service), (), (), ())

    GarbageServiceSaveData _save;
    Ref<GarbageSpots> _spots;  // none on a journey, and in places that stay clean
};

}  // namespace game
