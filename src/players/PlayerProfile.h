#pragma once

#include "core/services/Service.h"

namespace game {

struct UserData;

/// Keeps the player's public profile on the server up to date: makes one for a new player, and tells it the
/// level of the park. Without a connection it does nothing, and the next start makes up for that.
class PlayerProfile : public Service {
 public:
    void AllRegistered() override;

 private:
    void ReadProfile();
    void CreateProfile();
    void Send(UserData profile, std::int32_t level);

    BOOST_DESCRIBE_CLASS(PlayerProfile, (Service), (), (), ())
};

}  // namespace game
