#pragma once

#include <cstdint>

#include "core/services/PreloadingService.h"

namespace game {

/// The faces and frames that players show to each other.
class AvatarService : public PreloadingService {
 public:
    Signal<std::int32_t /*identifier*/, bool /*success*/> OnChangeAvatar, OnChangeFrame;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(AvatarService, (PreloadingService), (), (), ())
};

}  // namespace game
