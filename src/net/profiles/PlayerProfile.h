#pragma once

#include "core/services/Service.h"

namespace game {

/// Keeps the player's public profile on the server up to date: makes one for a new player, and tells it the
/// level of the park.
class PlayerProfile : public Service {
 public:
    void AllRegistered() override;

 private:
    BOOST_DESCRIBE_CLASS(PlayerProfile, (Service), (), (), ())
};

}  // namespace game
