#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "park/care/GarbageObject.h"

namespace game {

/// Where garbage may lie in a place, what kinds there are, and how quickly they gather. A place without it
/// stays clean. Its children are the spots; each has room for one piece, which is made below it.
class GarbageSpots : public Component {
 public:
    /// Pieces that people drop in a day.
    std::int32_t MaxSpawnAmountPerBiome() const { return _maxSpawnAmountPerBiome; }
    /// From one piece to the next while the player is there, and while they are away.
    TimeSpan SpawnRateOnline() const { return TimeSpan::FromMinutes(_garbageSpawnRateInMinutesOnline); }
    TimeSpan SpawnRateOffline() const { return TimeSpan::FromMinutes(_garbageSpawnRateInMinutesOffline); }

    /// Any piece, on any free spot; none when all are taken.
    GarbageObject* DropPiece();

    /// Throws when there are fewer spots than pieces in a day.
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"garbageSpawnRateInMinutesOnline",
                                                  "garbageSpawnRateInMinutesOffline", "garbagePrefabs"};

 private:
    std::int32_t _maxSpawnAmountPerBiome = 60;
    std::int32_t _garbageSpawnRateInMinutesOnline = 2, _garbageSpawnRateInMinutesOffline = 30;
    std::vector<Template<GarbageObject>> _garbagePrefabs;
    BOOST_DESCRIBE_CLASS(GarbageSpots, (Component), (), (),
                         (_maxSpawnAmountPerBiome, _garbageSpawnRateInMinutesOnline,
                          _garbageSpawnRateInMinutesOffline, _garbagePrefabs))
};

}  // namespace game
