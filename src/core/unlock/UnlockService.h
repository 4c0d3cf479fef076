#pragma once

#include <vector>

#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"

namespace game {

/// Opens features when the player has come far enough. It saves nothing: what was reached before is found
/// open again when the game starts.
class UnlockService : public InitializableService {
 public:
    /// The player has just opened a feature.
    Signal<UnlockAble&> OnUnlock;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    using InitializableService::Register;
    /// For features that are no services.
    void Register(UnlockAble& feature);
    void AllRegistered() override;
    void Deregister() override { _unlockAbles.clear(); }

 private:
    Routine Load() override;
    void StatisticsUpdate(const std::string& name, std::int32_t count);

    std::vector<Ref<UnlockAble>> _unlockAbles;

    BOOST_DESCRIBE_CLASS(UnlockService, (InitializableService), (), (), ())
};

}  // namespace game
