#pragma once

#include "core/services/IInitializableService.h"
#include "core/services/Service.h"

namespace game {

/// The base of services that start in one of the stages; one that has nothing to load derives from `Service`.
/// Say which stage, subscribe to others in `AllRegistered`, and load in `Load`; the rest is done here:
///
///     class StoryService : public InitializableService {
///      public:
///         InitializePriority Priority() const override { return InitializePriority::Init; }
///
///      private:
///         Routine Load() override;
///         BOOST_DESCRIBE_CLASS(StoryService, (InitializableService), (), (), ())
///     };
///
/// `REGISTER` it as every component, name it below "gameManager" in content/scenes/game.json, and
/// `GetService<StoryService>()` finds it, by its class or an interface.
///
/// An exception that leaves `Load` is a failed start: it is logged, and the game goes on with a service that
/// is not initialised. One that can do its work all the same raises `OnInitializeFailed` itself and goes on.
class InitializableService : public Service, public virtual IInitializableService {
 public:
    bool IsInitialized() const override { return _isInitialized; }
    Routine Initialize() override;
    Routine DeInitialize() override;
    void AllInitialized() override {}

 protected:
    /// The service is initialised in the frame after this has ended.
    virtual Routine Load() { return {}; }

 private:
    BOOST_DESCRIBE_CLASS(InitializableService, (Service), (), (), ())

    bool _isInitialized = false;
};

}  // namespace game
