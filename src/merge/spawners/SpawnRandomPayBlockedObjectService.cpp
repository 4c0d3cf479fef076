#include "merge/spawners/SpawnRandomPayBlockedObjectService.h"

#include <algorithm>
#include <stdexcept>

#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "merge/locked/Locks.h"

namespace game {

REGISTER(SpawnRandomPayBlockedObjectService);

static const DateTime Never{9999, 12, 31};

void SpawnRandomPayBlockedObjectService::AllRegistered() {
    GetService<SaveService>().Keep(this, "SpawnRandomPayBlockedObjectServiceData",
                                   &SpawnRandomPayBlockedObjectService::_saveData);
}

void SpawnRandomPayBlockedObjectService::AllInitialized() {
    // Not earlier: the board's first report would begin a wait, too.
    GetService<MergeGridService>().OnMergeGridUpdated.Add(this,
                                                          &SpawnRandomPayBlockedObjectService::BoardUpdated);
    if (!IsUnlocked()) return;
    if (IsOfferThere()) {
        _saveData.SpawnRandomTime = Never;  // also for one that the board began with
        return;
    }
    if (_saveData.SpawnRandomTime == Never) return StartSpawnProcess();
    if (!GetService<MergeGridService>().Grid().IsGridFull()) Wait();
}

bool SpawnRandomPayBlockedObjectService::IsOfferThere() {
    const auto things = GetService<MergeGridService>().Grid().All<BaseMergeObject>();
    return std::any_of(things.begin(), things.end(),
                       [](auto& thing) { return thing->State == MergeObjectState::SpecialPayBlocked; });
}

/// The player has freed the offer, or its whole line has left the game.
void SpawnRandomPayBlockedObjectService::BoardUpdated() {
    if (_saveData.SpawnRandomTime == Never && !IsOfferThere()) StartSpawnProcess();
}

void SpawnRandomPayBlockedObjectService::StartSpawnProcess() {
    GetService<StatisticService>().SetStatistic(Locks::UpgradedStat, 0);
    _saveData.SpawnRandomTime = App::Clock().UtcNow() + TimeSpan::FromHours(_respawnDuration);
    Wait();
}

void SpawnRandomPayBlockedObjectService::Wait() {
    GetService<ProcessService>().CreateProcess(
        {.OnProcessEnded = {this, &SpawnRandomPayBlockedObjectService::SpawnPayBlocked}},
        _saveData.SpawnRandomTime, TimeSpan::FromHours(_respawnDuration));
}

/// Where there is no room, the next start of the game tries again.
void SpawnRandomPayBlockedObjectService::SpawnPayBlocked() {
    auto kind = Choose();
    if (!kind || !GetService<MergeGridService>().SpawnMergeObject(kind, MergeObjectState::SpecialPayBlocked))
        return;
    _saveData.SpawnRandomTime = Never;
    GetService<StatisticService>().IncreaseStatistic("spawned_random_payblocked", 1);
}

/// Not the best of a line: there must be something to make better. None for who has no source yet.
Shared<const MergeObjectTemplate> SpawnRandomPayBlockedObjectService::Choose() const {
    auto& board = GetService<MergeGridService>();
    auto types = _randomObjectType;
    std::erase_if(types, [&](ItemType type) { return !board.HasSourceForMergeObject(type, true); });
    if (types.empty()) return nullptr;
    auto kinds = board.Lines().Find(GetRandom(types))->Objects;
    std::erase_if(kinds, [&](auto& kind) {
        return kind->Level < _minimumObjectLevel || board.Lines().IsHighestLevel(*kind);
    });
    return kinds.empty() ? nullptr : GetRandom(kinds);
}

void SpawnRandomPayBlockedObjectService::CheckContent() const {
    auto lines = App::Content().All<MergeLineTemplate>();
    auto hasOffers = [&](auto& line) {
        return Contains(_randomObjectType, line->Type) && std::ssize(line->Objects) > _minimumObjectLevel;
    };
    if (!_randomObjectType.empty() && std::ranges::none_of(lines, hasOffers))
        throw std::runtime_error("minimumObjectLevel: none of these lines goes beyond it");
}

}  // namespace game
