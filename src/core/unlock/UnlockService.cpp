#include "core/unlock/UnlockService.h"

#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(UnlockService);

void UnlockService::AllRegistered() {
    for (auto& service : ServiceCore::Instance->Services()) {
        if (auto* feature = dynamic_cast<UnlockAble*>(service.Get())) Register(*feature);
    }
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &UnlockService::StatisticsUpdate);
}

void UnlockService::Register(UnlockAble& feature) {
    bool known = Contains(_unlockAbles, &feature);
    if (!known) _unlockAbles.emplace_back(feature);
}

Routine UnlockService::Load() {
    auto& statistics = GetService<StatisticService>();
    for (auto& feature : _unlockAbles) {
        if (feature && statistics.HasReached(feature->UnlockedBy(), feature->UnlockAmount()))
            feature->SetIsUnlocked(true);
    }
    return {};
}

void UnlockService::StatisticsUpdate(const std::string& name, std::int32_t count) {
    // A copy, because a feature that opens may register others.
    for (auto& feature : std::vector(_unlockAbles)) {
        if (!feature || feature->IsUnlocked() || feature->UnlockedBy() != name) continue;
        if (count < feature->UnlockAmount()) continue;
        feature->SetIsUnlocked(true);
        Guarded(*feature, [&] { feature->Unlock(); });
        if (feature) OnUnlock.RaiseGuarded(*feature);
    }
}

}  // namespace game
