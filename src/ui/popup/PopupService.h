#pragma once

#include "core/services/PreloadingService.h"

namespace game {

/// Opens popups in layers, and lets those wait that may not lie on others.
class PopupService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(PopupService, (PreloadingService), (), (), ())
};

}  // namespace game
