#pragma once

#include <vector>

#include "core/items/ItemType.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/base/DateTime.h"

namespace game {

struct MergeObjectTemplate;

/// Lays an offer on the board every few hours: something good, of a line for which the player has a source,
/// that an advert frees. The next one comes so many hours after the last has left the board.
class SpawnRandomPayBlockedObjectService : public InitializableService, public UnlockAble {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    void Unlock() override { StartSpawnProcess(); }
    void AllRegistered() override;
    void AllInitialized() override;
    void CheckContent() const;

 private:
    struct SpawnRandomPayBlockedObjectSave {
        DateTime SpawnRandomTime;  // of the next one; `Never` while one lies there
        BOOST_DESCRIBE_CLASS(SpawnRandomPayBlockedObjectSave, (), (SpawnRandomTime), (), ())
    };

    static bool IsOfferThere();
    void BoardUpdated();
    void StartSpawnProcess();
    void Wait();
    void SpawnPayBlocked();
    Shared<const MergeObjectTemplate> Choose() const;

    std::vector<ItemType> _randomObjectType;  // the lines of which it is
    std::int32_t _minimumObjectLevel = 1;
    std::int32_t _respawnDuration = 8;  // in hours
    BOOST_DESCRIBE_CLASS(SpawnRandomPayBlockedObjectService, (InitializableService, UnlockAble), (), (),
                         (_randomObjectType, _minimumObjectLevel, _respawnDuration))

    SpawnRandomPayBlockedObjectSave _saveData;
};

}  // namespace game
