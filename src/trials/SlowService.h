#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// A service with nothing to do that takes its time, as if it downloaded something, and may fail in the end:
/// test scenes show with it how a long start looks, and tests how a bad one ends.
class SlowService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return _priority; }

 private:
    Routine Load() override;

    InitializePriority _priority = InitializePriority::Init;
    float _seconds = 1;
    std::int32_t _megabytes = 0;
    bool _fails = false;
    BOOST_DESCRIBE_CLASS(SlowService, (InitializableService), (), (),
                         (_priority, _seconds, _megabytes, _fails))
};

}  // namespace game
