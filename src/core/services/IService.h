#pragma once

#include "core/Engine.h"
#include "engine/base/Signal.h"

namespace game {

/// A part of the game that others find with `GetService`: a component, registered with the ServiceCore when
/// the game starts. Derive from Service or InitializableService, which have the answers that most of them
/// give.
class IService {
 public:
    virtual ~IService() = default;

    Signal<IService&> OnRegistrationSuccess;
    Signal<IService&> OnRegistrationFailed;

    /// Prepares itself and reports one of the two above. Others need not be registered yet.
    virtual void Register() = 0;
    virtual void Deregister() = 0;
    /// All services are registered and none has started: the place to subscribe to others.
    virtual void AllRegistered() = 0;
};

}  // namespace game
