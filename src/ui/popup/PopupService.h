#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Opens popups in layers, and lets those wait that may not lie on others.
class PopupService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(PopupService, (InitializableService), (), (), ())
};

}  // namespace game
