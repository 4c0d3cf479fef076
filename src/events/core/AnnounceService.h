#pragma once

#include <vector>

#include "core/services/InitializableService.h"
#include "events/core/IAnnounceAble.h"

namespace game {

/// Knows which events players are to be told of some time before they start. It asks them once, when the game
/// has started; what is announced then stays so until the next start.
class AnnounceService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    const std::vector<Ref<IAnnounceAble>>& AnnouncedAnnounceAbles() const { return _announced; }

    void AllInitialized() override;

 private:
    BOOST_DESCRIBE_CLASS(AnnounceService, (InitializableService), (), (), ())

    std::vector<Ref<IAnnounceAble>> _announced;
};

}  // namespace game
