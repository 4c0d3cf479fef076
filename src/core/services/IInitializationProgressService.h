#pragma once

#include <cstdint>

#include "core/services/IInitializableService.h"

namespace game {

/// A service that downloads content while it starts, and tells how far it has come.
class IInitializationProgressService : public virtual IInitializableService {
 public:
    Signal<std::int64_t /*totalBytes*/, std::int64_t /*downloadedBytes*/> OnDownloadProgressUpdated;
};

}  // namespace game
