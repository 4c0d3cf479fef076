#pragma once

#include "core/services/IInitializableService.h"

namespace game {

/// The start of one service, for as long as its stage waits for it.
class ServiceStart : public Owner {
 public:
    explicit ServiceStart(Ref<IInitializableService> service) : _service(service) {}

    Routine Run();
    /// The stage need not wait any longer: the service is initialised, or will never be.
    bool Over() const { return !_service || _service->IsInitialized() || (_failed && _ended); }

 private:
    void Failed();

    Ref<IInitializableService> _service;
    bool _failed = false, _ended = false;
};

}  // namespace game
