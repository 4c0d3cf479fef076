#pragma once

#include <cstdint>

#include "core/services/IService.h"
#include "engine/routine/Routine.h"

namespace game {

/// The stages of the game's start. Each begins when all services of the one before have started; a service
/// with any other priority is never started, but still learns that all others have.
enum class InitializePriority : std::int32_t { PreInit = -100, Init = 0, PostInit = 100 };

/// A service that has something to load before the game begins.
class IInitializableService : public virtual IService {
 public:
    Signal<IInitializableService&> OnInitializeSuccess;
    Signal<IInitializableService&> OnInitializeFailed;

    virtual InitializePriority Priority() const = 0;
    virtual bool IsInitialized() const = 0;
    /// Loads, then says that it is initialised and reports one of the two above.
    virtual Routine Initialize() = 0;
    virtual Routine DeInitialize() = 0;
    /// All stages are over.
    virtual void AllInitialized() = 0;
};

}  // namespace game
