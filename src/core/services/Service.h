#pragma once

#include "core/services/IService.h"
#include "engine/scene/Component.h"

namespace game {

/// The base of services that are ready as soon as they are registered. A service overrides what it has
/// something to do in, which is mostly `AllRegistered`.
class Service : public Component, public virtual IService {
 public:
    void Register() override { OnRegistrationSuccess.Raise(*this); }
    void Deregister() override {}
    void AllRegistered() override {}

 private:
    BOOST_DESCRIBE_CLASS(Service, (Component), (), (), ())
};

}  // namespace game
